namespace Game.Live;

/// <summary>Stand-in: leads into a live event and out of it. It never shows.</summary>
public sealed class EventNotifierButton : Component
{
    [Authored(Required = true)] public Button button = null!;

    public void Subscribe() { }

    public void CheckStageGate() { }
}
