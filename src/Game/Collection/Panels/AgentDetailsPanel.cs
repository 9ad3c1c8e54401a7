using Game.Ui;

namespace Game.Collection;

/// <summary>Stand-in: one member of the guild.</summary>
public sealed class AgentDetailsPanel : UnfinishedPanel
{
    public static void OpenWith(ICollectionMember member, Action<ICollectionMember>? backAction) =>
        UIMgr.Current.GotoPanel<AgentDetailsPanel>();
}
