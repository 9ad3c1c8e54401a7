using Tickwork;

namespace Game.Idle;

/// <summary>Tells the server, and then the goals that wait for it, how long the player has stayed away.</summary>
public sealed class ForcedIdleAction : IAction
{
    public Type[] dispatchAs { get; } = [typeof(ForcedIdleAction)];

    public double secondsAway { get; private set; }

    public void SetSecondsAway(double seconds) => secondsAway = seconds;

    /// <summary>Long enough for any goal.</summary>
    public void SetCompleted() => secondsAway = double.MaxValue;

    public void Do()
    {
        if (secondsAway > 0)
            IdleControllerQueue.Current.OnForcedIdleProgression(secondsAway);
    }

    public void OnReturnToPool() => secondsAway = 0;
}
