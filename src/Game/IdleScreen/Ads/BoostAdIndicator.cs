using Engine;

namespace Game.IdleScreen;

/// <summary>Stand-in: the office's button for the boost that ads keep running. It shows nothing.</summary>
public sealed class BoostAdIndicator : Component
{
    public void SetContent(Idle.Content content) { }

    public void RegisterInterestTargets(Component set) { }
}
