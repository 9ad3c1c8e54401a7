using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Explains the collectors of an event. All that it says is in its scene.</summary>
public sealed class CollectorsInfoPopupPanel : UIPanel
{
    public static void OpenWith() => UIMgr.Current.GotoPanel<CollectorsInfoPopupPanel>();
}
