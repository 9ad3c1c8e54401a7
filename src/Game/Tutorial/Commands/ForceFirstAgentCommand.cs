using Game.Collection;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>Sorts the list of agents so that one of them comes first.</summary>
[RegisterTutorialCommand("force_first_agent")]
public sealed class ForceFirstAgentCommand : InstantCommand
{
    private string? _agent;

    public override bool SupportsImmediateExecution => true;

    public override void Serialize(IStreamSerializer s) => s.Serialize("agent", ref _agent);

    protected override void Perform() => UIMgr.Current.LoadPanel<AgentsListPanel>(list => list.SetComparison(CompareAgent));

    /// <summary>The expected agent, then the others by their operation, then whatever is no agent.</summary>
    private int CompareAgent(ICollectionMember left, ICollectionMember right) => RankOf(left).CompareTo(RankOf(right));

    private (int Group, long Operation) RankOf(ICollectionMember member) =>
        member is Agent agent ? (IsExpectedAgent(agent) ? 0 : 1, member.ContentArchetypeId) : (2, 0);

    private bool IsExpectedAgent(Agent agent) => agent.Archetype?.full_resource_symbol == _agent;
}
