using Tickwork;

namespace Game.Idle;

/// <summary>Tells the server, and then the goals that wait for it, how long the player has stayed away.</summary>
public sealed class ForcedIdleAction : IAction
{
    public Type[] dispatchAs { get; } = [typeof(ForcedIdleAction)];

    /// <summary>The goal that it is meant for. The actions from the pool name none, and count for whichever is active.</summary>
    public IGoal? goal { get; init; }

    public double secondsAway { get; private set; }

    public void SetSecondsAway(double seconds) => secondsAway = seconds;

    /// <summary>Long enough for its goal; without one, for any goal.</summary>
    public void SetCompleted() => secondsAway = goal?.goalData.amount ?? double.MaxValue;

    public void Do()
    {
        if (secondsAway > 0)
            IdleControllerQueue.Current.OnForcedIdleProgression(secondsAway);
    }

    public void OnReturnToPool() => secondsAway = 0;
}
