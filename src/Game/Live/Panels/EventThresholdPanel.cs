using Game.Ui;

namespace Game.Live;

/// <summary>Stand-in: the rewards on the way through an event.</summary>
public sealed class EventThresholdPanel : UnfinishedPanel
{
    public static void OpenWith(Action? next, bool onEventEnd) =>
        UIMgr.Current.GotoPanel<EventThresholdPanel>();
}
