using System.Globalization;
using Tickwork;

namespace Game.Idle;

/// <summary>Stay away from the game for a while. The device measures the absence, and the server adds it up.</summary>
public sealed partial class ForcedIdleGoal : ServerAuthoritativeGoal
{
    private const int Minute = 60;
    private const int Hour = 3600;

    public ForcedIdleGoal(ForcedIdleGoalData data, Goal serverGoal, IDifficultyManager difficulty, IEventManager bus)
        : base(data, serverGoal, difficulty, bus)
    {
        secondsAway = serverGoal.progression;
        if (data.amount <= 0)
            bus.Report(this, new InvalidGoalDataException(this, "the amount from the goal data must be greater than 0"));
    }

    public double secondsAway { get; private set; }

    /// <summary>Marks a goal as met until it is claimed, in case the command that says so never reaches the server.</summary>
    private string CompletedKey => $"forced_idle_completed__{serverGoal.id}";

    private bool IsMarkedCompleted => Runtime.Preferences.Has(CompletedKey);

    /// <summary>Whole seconds, minutes or hours, whichever suits <paramref name="progressionBase"/>.</summary>
    public static string GetProgression(double progression, double progressionBase, bool addUnits)
    {
        var (length, unit) = progressionBase switch
        {
            < Minute => (1, "s"),
            < Hour => (Minute, "m"),
            _ => (Hour, "h"),
        };
        return ((long)(progression / length)).ToString(CultureInfo.InvariantCulture) + (addUnits ? unit : "");
    }

    public override void Activate()
    {
        eventManager.SubscribeEventListener<ForcedIdleAction>(OnUpdateForcedIdle);
        eventManager.SubscribeEventListener<GoalClaimedEvent>(OnGoalClaimed);
        eventManager.SubscribeEventListener<AscendAction>(OnAscension);
    }

    /// <summary>Stops counting. The goal still has to hear of its claim, which is announced afterwards.</summary>
    public override void Deactivate() => eventManager.UnsubscribeEventListener<ForcedIdleAction>(OnUpdateForcedIdle);

    private void OnUpdateForcedIdle(ForcedIdleAction action)
    {
        secondsAway = IsMarkedCompleted ? targetProgression : secondsAway + action.secondsAway;
        serverGoal.SetProgression(Math.Truncate(secondsAway));
        SendOnProgress(serverGoal.progression, targetProgression, normalizedProgress);
        if (!canClaim)
            return;

        AddToLastLogsPreferences("Goal Completed");
        Runtime.Preferences.SetInt(CompletedKey, 1);
        Deactivate();
    }

    private void OnGoalClaimed(GoalClaimedEvent claimed)
    {
        if (claimed.goal != this)
            return;
        Runtime.Preferences.Delete(LastLogsKey);
        Retire();
    }

    private void OnAscension(AscendAction action) => Retire();

    private void Retire()
    {
        Runtime.Preferences.Delete(CompletedKey);
        eventManager.UnsubscribeEventListener<GoalClaimedEvent>(OnGoalClaimed);
        eventManager.UnsubscribeEventListener<AscendAction>(OnAscension);
    }
}
