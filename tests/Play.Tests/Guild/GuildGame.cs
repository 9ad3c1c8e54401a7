using Game.Collection;
using Game.Online.GameServer;
using Game.Online.Resources;

namespace Play.Tests.Guild;

/// <summary>A player in the middle of the game, and the ways to the screens of the guild.</summary>
public abstract class GuildGame : PlayedGame
{
    protected const string Brass = "currency.soft_currency", Sunstone = "currency.hard_currency";

    protected static T Held<T>(string symbol) where T : RootObject =>
        RootObjectStore.Held<T>(ResourceCache.Current.GetCached(symbol)!.id)!;

    /// <summary>Starts in a building where every machine runs by itself.</summary>
    protected void StartIn(string building, string owning = "")
    {
        Start(new(building, owning) { IsAutomated = true });
        Host.Run(1, 0.25);
        Cover?.Close();
        Host.Run(0.5, 0.25);
    }

    protected AgentDetailsPanel OpenMember(string key)
    {
        AgentDetailsPanel.OpenWith(Held<Agent>($"agent.{key}"), backAction: null);
        return Settled<AgentDetailsPanel>();
    }

    protected GeneratorUpgradeUI[] OpenMachines()
    {
        GeneratorUpgradesPanel.OpenWith(backAction: null);
        var list = Settled<GeneratorUpgradesPanel>().upgradeList;
        return [.. Enumerable.Range(0, list.EndIndex).Select(index => list.GetCell(index)!.Get<GeneratorUpgradeUI>()!)];
    }

    /// <summary>Lets the machines run until a batch of commands has been checked by the backend.</summary>
    protected void LetBatchesPass() => Host.Run(40, 0.25);
}
