using Game.Audio;
using Game.Idle;
using Game.Store;
using Game.Ui;

namespace Game.Collection;

/// <summary>The collection screen: the agents and collectors of the current operation, and those still to be found.</summary>
public sealed class AgentsListPanel : UIPanel, IShopReturn
{
    [Authored(Required = true)] public WalletUI walletUI = null!;
    [Authored(Required = true)] public AbstractVirtualList peopleList = null!;
    [Authored(Required = true)] public SceneObject lockedRowTemplate = null!;
    [Authored] public SoundFX? bgMusic;

    private LockedAgentListSource _source = null!;
    private Comparison<ICollectionMember> _comparison = MemberOrders.RarityAlphabetical;
    private ICollectionMember? _centerOnAgent;

    /// <summary>The owned members, in the order shown.</summary>
    public IReadOnlyList<ICollectionMember> Members => _source.Members;

    /// <param name="centerOnAgent">The member to scroll to.</param>
    public static void OpenWith(ICollectionMember? centerOnAgent) =>
        UIMgr.Current.GotoPanel<AgentsListPanel>(panel => panel._centerOnAgent = centerOnAgent);

    /// <summary>Sets the order of the owned members. It lasts until the player picks another.</summary>
    public void SetComparison(Comparison<ICollectionMember> comparison) => _comparison = comparison;

    /// <summary>Sorts in the order that has this index in the <see cref="AgentsListDropdown"/>.</summary>
    public void SortCollection(int selection)
    {
        Comparison<ICollectionMember>? chosen = selection switch
        {
            0 => MemberOrders.RarityAlphabetical,
            1 => MemberOrders.Alphabetical,
            2 => MemberOrders.ReadyToUpgrade,
            3 => MemberOrders.UsedInCurrent,
            _ => null,
        };
        if (chosen is null)
            Log.Error("AgentsListPannel passed invalid sort", this);

        _comparison = chosen ?? _comparison;
        SortAgents(centerOn: null);
    }

    public Action GetReturnFromShopAction()
    {
        var member = _centerOnAgent;
        return () => OpenWith(member);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _source = new LockedAgentListSource(lockedRowTemplate);
    }

    protected override void OnOpen()
    {
        walletUI.ShowDefaultCurrencies(this, onStoreOpened: null);
        SortAgents(_centerOnAgent);
        bgMusic?.PlayOnce();
    }

    protected override void OnClose()
    {
        bgMusic?.Stop();
        _centerOnAgent = null;
    }

    protected override void OnExitComplete() => peopleList.RemoveSource();

    private void SortAgents(ICollectionMember? centerOn)
    {
        var character = Account.Character.GetFirst()!;
        var operation = TickworkService.Current.ServerContent;
        var allCollectors = operation.Archetype?.eventOverride?.collectorsSet?.Archetype?.member_ids;
        _source.Set(character.collection, operation.relevantAgentIds, character.collectors, allCollectors, _comparison);
        peopleList.SetSourceAndCenterOn(_source, Math.Max(0, _source.Members.IndexOf(centerOn!)));
    }
}
