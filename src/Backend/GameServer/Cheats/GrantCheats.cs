using System.Globalization;
using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.Errands;
using Backend.GameServer.Rules;
using Backend.GameServer.Sharing;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Cheats;

/// <summary>Cheats that give a player things and levels.</summary>
internal static class GrantCheats
{
    private const int MostCounted = 1_000_000_000;

    /// <summary>The most of what is rolled one by one, such as a loot box.</summary>
    private const int MostRolled = 100;

    /// <summary>Gives a quantity of something, or raises it to a level.</summary>
    public static void Grant(GameCall call)
    {
        var turn = call.Turn;
        var current = call.Form.Optional("content_id") is null ? turn.Player.Main : call.Operation;
        var item = Find(turn, call.Form.Text("type"), call.Form.Text("symbol"), current);
        var operation = HomeOf(turn, item) ?? current;
        if (call.Form.Optional("level") is not null)
        {
            RaiseTo(call, item as Upgradable ?? throw Refusal.Conflict($"{item.Symbol} has no levels."), operation);
            return;
        }

        var quantity = call.Form.Integer("quantity", 1, item is Holdable or OperationDefinition ? MostCounted : MostRolled);
        call.TellRewardList("rewards", turn.Grant([new Reward(item, quantity)], operation));
    }

    public static void GrantSeveral(GameCall call)
    {
        foreach (var id in call.Form.All("ids[]").Select(text => Form.ParseId("ids[]", text)))
            Own(call.Turn, call.Turn.Catalog.Find(id) as Upgradable ?? throw Refusal.NotFound($"There is no member {id}."));
    }

    /// <summary>Gives every agent, costume and generator upgrade of an operation. No definition is ever disabled.</summary>
    public static void GrantEverything(GameCall call)
    {
        var definition = call.Operation.Definition;
        foreach (var item in call.Turn.Catalog.All<Upgradable>().Where(item => item.Operation == definition))
            Own(call.Turn, item);
    }

    /// <summary>Pays the reward for following a network, also if it has been paid before.</summary>
    public static void GrantFollowReward(GameCall call)
    {
        call.Turn.Player.State<SharingState>().Followed.Remove(call.Form.Text("reward_type"));
        SharingRequests.CollectFollowReward(call);
    }

    /// <summary>Sends the reward of the first errand, as if that had been handed in.</summary>
    public static void GrantErrandReward(GameCall call)
    {
        var errand = call.Turn.Catalog.All<ErrandBoard>().SelectMany(board => board.Errands).FirstOrDefault()
            ?? throw Refusal.NotFound("There are no errands.");
        call.Turn.SendGift(ErrandFeature.GiftContext, call.Turn.Player.NewId(), [errand.Reward]);
    }

    public static void RevealSet(GameCall call) =>
        throw Refusal.Conflict("Every set is on the wall from the start. SET fill gives a set's members.");

    private static void Own(Turn turn, Upgradable item)
    {
        if (turn.Player[item].Level == 0)
            RaiseTo(turn, item, 1, HomeOf(turn, item)!);
    }

    private static void RaiseTo(GameCall call, Upgradable item, Operation operation)
    {
        // A lower level would make the client's unsent collections look too large.
        var level = call.Form.Integer("level", Math.Max(1, call.Turn.Player[item].Level), item.TopLevel);
        RaiseTo(call.Turn, item, level, operation);
    }

    private static void RaiseTo(Turn turn, Upgradable item, int level, Operation operation)
    {
        if (item is CostumeDefinition costume)
            Own(turn, costume.Agent);
        if (turn.Player[item].Level == 0)
            turn.Grant([new Reward(item, 1)], operation);
        turn.Player[item] = turn.Player[item] with { Level = level };
    }

    /// <summary>The player's operation that the item belongs to; null for an item that belongs to none.</summary>
    private static Operation? HomeOf(Turn turn, Grantable item) =>
        (item as OperationDefinition ?? (item as Upgradable)?.Operation) is { } home
            ? turn.Player.Find(home)
                ?? throw Refusal.Conflict($"{item.Symbol} belongs to {home.Symbol}, which you are not playing.")
            : null;

    /// <summary>The type is a full symbol up to its dot. The symbol is the rest of it, or the authored id.</summary>
    private static Grantable Find(Turn turn, string type, string symbol, Operation current)
    {
        var ofType = turn.Catalog.All<Grantable>().Where(item => item.Symbol.StartsWith($"{type}.", StringComparison.Ordinal));
        var found = (type, symbol) switch
        {
            ("idle_currency_grant", "default") => turn.Player.Main.Definition,
            ("idle_currency_grant", "event_rare") => turn.Player.Operations.ElementAtOrDefault(1)?.Definition
                ?? throw Refusal.Conflict("You are not playing an event."),
            ("time_skip", "default") => ofType.FirstOrDefault(),
            ("idle_generator", _) when NumberOf(symbol) is { } number =>
                current.Stage.Rooms.ElementAtOrDefault(number - 1)?.Generator,
            _ => ofType.FirstOrDefault(item =>
                item.Symbol == $"{type}.{symbol}" || item == turn.Catalog.Named<Grantable>(symbol)),
        };

        var choices = ofType.Any()
            ? ofType.Select(item => item.Symbol.Split('.', 2)[1])
            : turn.Catalog.All<Grantable>().Select(item => item.Symbol.Split('.')[0]).Distinct();
        return found ?? throw Refusal.NotFound($"There is no {type} {symbol}. There are: {string.Join(", ", choices)}.");
    }

    /// <summary>"generator_2" stands for the second generator of the current stage.</summary>
    private static int? NumberOf(string symbol) =>
        symbol.Split('_') is ["generator", var digits] && int.TryParse(digits, CultureInfo.InvariantCulture, out var number)
            ? number
            : null;
}
