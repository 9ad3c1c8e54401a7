/*
 * Turns form fields into catalog items and passes them on to the level rules, or changes the
 * player's holdings itself for dressing and collecting. For each kind of item MapLevels adds a
 * purchase, a price query and a purchase with hard currency. Levels and Shortfall work out cost
 * and payment. The client sends the price it has shown back as "price", which caps what the last
 * of these may charge.
 */
using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.Rules;
using Backend.Http;

namespace Backend.GameServer.Collection;

/// <summary>Raising agents, costumes, collectors and generator upgrades, dressing agents, and emptying collectors.</summary>
internal static class CollectionRequests
{
    public static void Map(GameRoutes routes)
    {
        MapLevels<AgentDefinition>(routes, "agent/purchase_level", "agent/hard_currencies_to_purchase_agent_level");
        MapLevels<CostumeDefinition>(routes, "agent/purchase_costume_level", "agent/hard_currencies_to_purchase_costume_level");
        MapLevels<CollectorDefinition>(
            routes, "agent/purchase_collector_level", "agent/hard_currencies_to_purchase_collector_level");
        MapLevels<GeneratorDefinition>(
            routes, "idle/purchase_generator_level", "idle/hard_currencies_to_purchase_generator_level");
        routes.Post("agent/equip_costume", Equip);
        routes.Post("agent/claim_collector_rewards", Collect);
    }

    private static void MapLevels<T>(GameRoutes routes, string purchasePath, string pricePath) where T : Upgradable
    {
        routes.PostIfCurrent(purchasePath, call => call.Turn.BuyLevel(Find<T>(call, "id")));
        // Only a query, yet it is refused like a purchase for an item that is not owned or is at
        // its top level.
        routes.Get(pricePath, call => call.AnswerPlainly(Shortfall.Of(call.Turn, Find<T>(call, "id")).Record()));
        routes.PostIfCurrent($"{purchasePath}_for_hard_currency", call =>
            call.Turn.BuyLevelWithHardCurrency(Find<T>(call, "id"), shownPrice: call.Form.Id("price")));
    }

    private static void Equip(GameCall call)
    {
        var player = call.Turn.Player;
        var agent = player.Owned(Find<AgentDefinition>(call, "id"));
        // An id of 0 undresses the agent: nothing is looked up, and 0 is stored below.
        var costume = call.Form.Id("costume_id") == 0 ? null : player.Owned(Find<CostumeDefinition>(call, "costume_id"));
        if (costume is not null && costume.Agent != agent)
            throw Refusal.Conflict($"{costume.Symbol} does not fit {agent.Symbol}.");

        player[agent] = player[agent] with { EquippedCostume = costume?.Id ?? 0 };
    }

    private static void Collect(GameCall call)
    {
        var (turn, player) = (call.Turn, call.Turn.Player);
        var collector = player.Owned(Find<CollectorDefinition>(call, "id"));
        var operation = player.OperationOf(collector);
        operation.RequireRunning(turn.Now);
        if (!Countdown.HasEnded(player[collector].FullAt, turn.Now))
            throw Refusal.Conflict($"{collector.Symbol} is not full yet.");

        // Counts from now, not from the old FullAt, so time spent full earns nothing: emptied at
        // 1000 with Seconds at 600, it is full again at 1600.
        player[collector] = player[collector] with { FullAt = turn.Now + collector.Seconds };
        var reward = collector.RewardAt(player[collector].Level);
        call.TellRewards("collector_rewards", turn.Grant([reward], operation));
    }

    /// <summary>
    /// Checks the kind but not ownership, which is left to Owned and CostOfNextLevel. An id of
    /// another kind fails the cast and is refused like an unknown one.
    /// </summary>
    private static T Find<T>(GameCall call, string field) where T : Grantable =>
        call.Realm.Catalog.Find(call.Form.Id(field)) as T
            ?? throw Refusal.NotFound($"\"{field}\" names nothing of the right kind.");
}
