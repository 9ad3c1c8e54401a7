using Game.Idle;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Collection;

/// <summary>The rows of the collection screen: the owned members of the current operation, then the locked ones.</summary>
public sealed class LockedAgentListSource(SceneObject lockedTemplate) : IListSource, ITemplateSource
{
    private List<ICollectionMemberArchetype?> _lockedArchetypes = [];
    private ContentArchetype.EventOverride? _eventOverride;

    /// <summary>The owned rows, in the order shown.</summary>
    public List<ICollectionMember> Members { get; private set; } = [];

    public int Count => Members.Count + _lockedArchetypes.Count;

    public void Set(
        IEnumerable<Agent> agents, long[] archetypeIds, IEnumerable<Collector> collectors, long[]? collectorArchetypeIds,
        Comparison<ICollectionMember>? memberComparison)
    {
        var operation = TickworkService.Current.ServerContent;
        _eventOverride = operation.Archetype?.eventOverride;
        var all = agents.Concat<ICollectionMember>(collectors);
        Members = [.. all.Where(member => member.ContentArchetypeId == operation.ArchetypeId)];
        if (memberComparison is not null)
            Members.Sort(memberComparison);

        _lockedArchetypes =
        [
            .. archetypeIds.Concat(collectorArchetypeIds ?? [])
                .Where(id => !CollectionUtils.IsOwned(id))
                .Select(id => ResourceCache.Current.GetCached(id) as ICollectionMemberArchetype)
                .OrderBy(archetype => archetype is { UnlockStage: >= 0 } ? archetype.UnlockStage : int.MaxValue),
        ];
    }

    public SceneObject? TemplateAt(int index) => index < Members.Count ? null : lockedTemplate;

    public void SetItem(SceneObject view, int index)
    {
        if (index < Members.Count)
            view.Get<AgentListItem>()?.Set(Members[index], ShowAgentDetails, _eventOverride);
        else
            view.Get<LockedAgentListItem>()?.Set(_lockedArchetypes[index - Members.Count]);
    }

    private void ShowAgentDetails(ICollectionMember member) =>
        AgentDetailsPanel.OpenWith(member, AgentsListPanel.OpenWith, Members);
}
