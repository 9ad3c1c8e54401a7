using System.Globalization;
using Tickwork;

namespace Game.Idle;

// Measures an absence, which may span two runs of the program: the time of leaving waits in the preferences.
public sealed partial class ForcedIdleGoal
{
    public const string LastPlayedKey = "forced_idle_last_played";
    public const string LastSavedKey = "forced_idle_last_saved";
    public const string LastLogsKey = "forced_idle_last_logs";

    /// <summary>The shortest absence that counts, in seconds. The server takes a shorter one for a pause in play.</summary>
    public const double LeastAbsence = 10;

    /// <summary>The seconds of absences that ended inside an event. The main operation's goal has still to count them.</summary>
    private const string RestInEventKey = "forced_idle_rest_in_event";

    private const string TimeFormat = "yyyy-MM-ddTHH:mm:ss.fffK";
    private const int LongestLog = 100;

    private static bool _processing;

    /// <summary>Whether an event is played. That has no such goal, but whoever leaves the game from it rests as well.</summary>
    private static bool IsInEvent => ServiceManager.Find<TickworkService>() is { IsInEvent: true };

    public enum ActiveGoalState
    {
        NotReady = 0,
        NoActiveGoals = 1,
        CompletedGoals = 2,
        ActiveGoals = 3,
    }

    public static ActiveGoalState AnyActiveGoals()
    {
        if (ServiceManager.Find<TickworkService>()?.CurrentStage is not { } stage)
            return ActiveGoalState.NotReady;
        if (stage.activeGoals.OfType<ForcedIdleGoal>().FirstOrDefault() is { } goal)
            return goal.IsMarkedCompleted ? ActiveGoalState.CompletedGoals : ActiveGoalState.ActiveGoals;

        Runtime.Preferences.Delete(LastLogsKey);
        return ActiveGoalState.NoActiveGoals;
    }

    /// <summary>Notes that the player leaves, unless an earlier leaving has not been counted yet.</summary>
    public static void SaveLastPlayedPreference(bool onQuit, DateTime? leftAt = null)
    {
        var state = AnyActiveGoals();
        if (!IsInEvent && state is (ActiveGoalState.NoActiveGoals or ActiveGoalState.CompletedGoals))
        {
            ClearLastPlayedPreferences();
            return;
        }

        // Minimising while the game loads changes nothing: the absence before this start is still to be counted.
        if (Runtime.Preferences.Has(LastPlayedKey) || (state == ActiveGoalState.NotReady && !onQuit))
            return;

        SetLastPlayed(leftAt ?? Time.UtcNow);
    }

    /// <summary>Notes when the player left, in place of any other leaving.</summary>
    public static void SetLastPlayed(DateTime leftAt)
    {
        var time = leftAt.ToString(TimeFormat, CultureInfo.InvariantCulture);
        Runtime.Preferences.SetString(LastPlayedKey, time);
        Runtime.Preferences.SetString(LastSavedKey, time);
    }

    public static void ClearLastPlayedPreferences()
    {
        Runtime.Preferences.Delete(LastPlayedKey);
        Runtime.Preferences.Delete(RestInEventKey);
    }

    /// <summary>Counts the absence that has just ended.</summary>
    public static void UpdateTimeAwayAction(IActionManager? actionManager)
    {
        if (_processing || actionManager is null)
            return;

        _processing = true;
        try
        {
            CountAbsence(actionManager);
        }
        finally
        {
            _processing = false;
        }
    }

    private static void CountAbsence(IActionManager bus)
    {
        var restInEvent = Runtime.Preferences.GetFloat(RestInEventKey);
        if (IsInEvent)
        {
            Runtime.Preferences.SetFloat(RestInEventKey, restInEvent + (float)GetSecondsAway());
            Runtime.Preferences.Delete(LastPlayedKey);
            return;
        }

        switch (AnyActiveGoals())
        {
            case ActiveGoalState.CompletedGoals:
                Report(action => action.SetCompleted());
                break;
            case ActiveGoalState.ActiveGoals when restInEvent + GetSecondsAway() is > 0 and var seconds:
                Report(action => action.SetSecondsAway(seconds));
                break;
        }

        // Quitting leaves a time behind whether or not a goal runs. Kept, it would pay for a goal that comes up days later.
        ClearLastPlayedPreferences();

        void Report(Action<ForcedIdleAction> fill)
        {
            var action = bus.RequireAction<ForcedIdleAction>();
            fill(action);
            bus.QueueAction(action);
        }
    }

    private static double GetSecondsAway()
    {
        var seconds = Math.Max(0, (Time.UtcNow - GetLastPlayedFromPreferences()).TotalSeconds);
        AddToLastLogsPreferences(FormattableString.Invariant($"Seconds away: {seconds}"));
        return seconds < LeastAbsence ? 0 : seconds;
    }

    private static DateTime GetLastPlayedFromPreferences()
    {
        var text = Runtime.Preferences.GetString(LastPlayedKey);
        if (text.Length == 0)
            AddToLastLogsPreferences(FormattableString.Invariant($"Get Last {DateTime.MaxValue}"));
        return DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : DateTime.MaxValue;
    }

    private static void AddToLastLogsPreferences(string log)
    {
        var old = Runtime.Preferences.GetString(LastLogsKey);
        Runtime.Preferences.SetString(LastLogsKey, $"{(old.Length > LongestLog ? "" : old)};{log}");
    }
}
