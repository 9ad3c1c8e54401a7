using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Collection;

/// <summary>Raising agents, costumes and generator upgrades by a level, and dressing agents.</summary>
internal static class CollectionRequests
{
    public static void Map(GameRoutes routes)
    {
        routes.Post("agent/purchase_level", call => RaiseWithShards<AgentDefinition>(call, agent => agent.LevelCosts));
        routes.Post("idle/purchase_generator_level", call =>
            RaiseWithShards<GeneratorDefinition>(call, generator => generator.Upgrades));
        routes.Post("agent/purchase_costume_level", RaiseCostume);
        routes.Post("agent/equip_costume", Equip);
    }

    private static void RaiseWithShards<T>(GameCall call, Func<T, LevelCosts> costsOf) where T : Grantable
    {
        var player = call.Turn.Player;
        var item = Owned(player, Find<T>(call, "id"));
        var cost = costsOf(item).After(player[item].Level) ?? throw AtTheTop(item);
        Raise(player, item, [new Reward(item, cost.Shards), cost.Currency]);
    }

    /// <summary>Sewing a costume is buying its first level.</summary>
    private static void RaiseCostume(GameCall call)
    {
        var player = call.Turn.Player;
        var costume = Find<CostumeDefinition>(call, "id");
        Owned(player, costume.Agent);
        var cost = costume.CostAfter(player[costume].Level) ?? throw AtTheTop(costume);
        Raise(player, costume, [cost.Currency, .. cost.Materials]);
    }

    private static void Equip(GameCall call)
    {
        var player = call.Turn.Player;
        var agent = Owned(player, Find<AgentDefinition>(call, "id"));
        var costume = call.Form.Id("costume_id") == 0 ? null : Owned(player, Find<CostumeDefinition>(call, "costume_id"));
        if (costume is not null && costume.Agent != agent)
            throw Refusal.Conflict($"{costume.Symbol} does not fit {agent.Symbol}.");

        player[agent] = player[agent] with { EquippedCostume = costume?.Id ?? 0 };
    }

    private static void Raise(Player player, Grantable item, Reward[] price)
    {
        player.Pay(price);
        player[item] = player[item] with { Level = player[item].Level + 1 };
    }

    private static T Find<T>(GameCall call, string field) where T : Grantable =>
        call.Realm.Catalog.Find(call.Form.Id(field)) as T
            ?? throw Refusal.NotFound($"\"{field}\" names nothing of the right kind.");

    private static T Owned<T>(Player player, T item) where T : Grantable =>
        player[item].Level > 0 ? item : throw Refusal.Conflict($"You do not have {item.Symbol}.");

    private static Refusal AtTheTop(Grantable item) => Refusal.Conflict($"{item.Symbol} is at its top level.");
}
