using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: everybody in the guild.</summary>
public sealed class AgentsListPanel : UnfinishedPanel
{
    public static void OpenWith(ICollectionMember? centerOnAgent) =>
        UIMgr.Current.GotoPanel<AgentsListPanel>();
}
