using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Rules;

/// <summary>Giving things to a player, and taking them.</summary>
internal static class Inventory
{
    /// <summary>Idle currency and time skips go to <paramref name="operation"/>, and its goals count the rest.</summary>
    public static List<IssuedReward> Grant(this Turn turn, IEnumerable<Reward> rewards, Operation operation) =>
        [.. rewards.Select(reward => turn.Grant(reward, operation))];

    public static void SendGift(this Turn turn, string context, long contextId, IEnumerable<Reward> rewards) =>
        turn.Player.UnannouncedGifts.Add(new Gift(context, contextId, turn.Grant(rewards, turn.Player.Main)));

    public static void Pay(this Player player, params IEnumerable<Reward> price)
    {
        foreach (var (resource, quantity) in price)
        {
            var holding = player[resource];
            if (holding.Quantity < quantity)
                throw Refusal.Conflict($"This takes {quantity} of {resource.Symbol}, but you have {holding.Quantity}.");
            player[resource] = holding with { Quantity = holding.Quantity - quantity };
        }
    }

    private static IssuedReward Grant(this Turn turn, Reward reward, Operation operation)
    {
        var player = turn.Player;
        var (resource, quantity) = reward;
        var isNew = resource is AgentDefinition or CostumeDefinition && player[resource].Level == 0;
        var issued = new IssuedReward(player.NewId(), resource.Id, quantity, isNew, resource is OperationDefinition);
        switch (resource)
        {
            case OperationDefinition:
                player.IdleGrants.Add(new IdleGrant(issued.Id, operation.Id, quantity, Seconds: null));
                break;
            case TimeSkipDefinition skip:
                var seconds = int.CreateSaturating((long)skip.Seconds * quantity);
                var amount = Math.Floor(Production.Current(turn, operation).AutomatedPerSecond * seconds);
                player.IdleGrants.Add(new IdleGrant(issued.Id, operation.Id, amount, seconds));
                break;
            case CurrencyDefinition or MaterialDefinition:
                Add(player, resource, quantity, leastLevel: 0);
                operation.Count(GoalType.CollectVirtualCurrency, quantity, resource);
                break;
            default:
                Add(player, resource, isNew ? quantity - 1 : quantity, leastLevel: 1);
                operation.Count(GoalType.CollectAnyUpgradeable, quantity);
                break;
        }

        return issued;
    }

    private static void Add(Player player, Grantable item, int quantity, int leastLevel) => player[item] = player[item] with
    {
        Quantity = int.CreateSaturating((long)player[item].Quantity + quantity),
        Level = Math.Max(player[item].Level, leastLevel),
    };
}
