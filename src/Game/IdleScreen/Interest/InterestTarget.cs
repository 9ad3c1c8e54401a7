namespace Game.IdleScreen;

/// <summary>A place in the idle list that at times wants the player's attention.</summary>
public sealed class InterestTarget(float position, Action changed)
{
    /// <summary>How far below the top of the list it was when it was registered.</summary>
    public float Position => position;

    public bool Interesting { get; private set; }

    public void Set(bool isInteresting)
    {
        if (isInteresting == Interesting)
            return;

        Interesting = isInteresting;
        changed();
    }
}
