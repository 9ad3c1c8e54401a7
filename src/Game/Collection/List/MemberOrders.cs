using Game.Idle;

namespace Game.Collection;

/// <summary>The orders in which the collection screen can list members. One whose definition is missing comes last.</summary>
public static class MemberOrders
{
    public static int Alphabetical(ICollectionMember a, ICollectionMember b) => (a.GetArchetype(), b.GetArchetype()) switch
    {
        ({ } first, { } second) => string.Compare(first.ShortName, second.ShortName, StringComparison.CurrentCulture),
        var (first, second) => (first is null).CompareTo(second is null),
    };

    public static int RarityAlphabetical(ICollectionMember a, ICollectionMember b) =>
        RarityOf(b).CompareTo(RarityOf(a)) is not 0 and var order ? order : Alphabetical(a, b);

    public static int ReadyToUpgrade(ICollectionMember a, ICollectionMember b) =>
        FirstThose(ServiceManager.Resolve<NotificationStateTracker>().IsUpgradable, a, b);

    /// <summary>Puts those first who are in the office or at a generator of the current stage.</summary>
    public static int UsedInCurrent(ICollectionMember a, ICollectionMember b) => FirstThose(IsUsedInCurrentStage, a, b);

    private static int RarityOf(ICollectionMember member) => member.GetArchetype()?.Rarity ?? -1;

    private static int FirstThose(Func<long, bool> isPreferred, ICollectionMember a, ICollectionMember b) =>
        isPreferred(b.Id).CompareTo(isPreferred(a.Id)) is not 0 and var order ? order : RarityAlphabetical(a, b);

    private static bool IsUsedInCurrentStage(long agentId)
    {
        var operation = TickworkService.Current.ServerContent;
        return operation.Archetype?.officeAgentIds.Contains(agentId) is true
            || operation.Generators.Any(generator => generator.Archetype?.associatedAgents.Contains(agentId) is true);
    }
}
