using Game.Currency;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Resources;

namespace Game.Collection;

/// <summary>What the panels of the collection show when a tool or a test opens them directly. It needs a running game.</summary>
internal static class SampleMembers
{
    public static GeneratorUpgrade Upgrade =>
        RootObjectStore.Held<GeneratorUpgrade>(TickworkService.Current.ServerContent.relevantGeneratorIds[0])!;

    /// <summary>The player's first agent. A new player has none, and gets one that counts in no operation.</summary>
    public static Agent Agent => Account.Character.GetFirst()?.collection.FirstOrDefault() ?? Invent();

    private static Agent Invent()
    {
        var price = new LevelCost { quantity = 20, cost = Upgrade.NextLevelCost?.cost };
        var id = TickworkService.Current.ServerContent.relevantAgentIds[0];
        var agent = new Agent { id = id, level = 2, quantity = 7, next_level_cost = price };
        agent.OnResourceFetched(ResourceCache.Current.GetCached(id));
        return agent;
    }
}
