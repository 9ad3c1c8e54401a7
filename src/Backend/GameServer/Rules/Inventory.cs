using Backend.Definitions;
using Backend.Definitions.Idle;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Rules;

/// <summary>Giving things to a player, and taking them.</summary>
internal static class Inventory
{
    /// <summary>Idle currency and time skips go to <paramref name="operation"/>, and its goals count the rest.</summary>
    public static List<IssuedReward> Grant(this Turn turn, IEnumerable<Reward> rewards, Operation operation) =>
        [.. rewards.Select(reward => reward.Resource.Give(turn, operation, reward.Quantity))];

    /// <summary>Grants rewards and announces them over the realtime channel, as soon as the player listens.</summary>
    /// <param name="turn">The player's turn.</param>
    /// <param name="context">The feature of the client that shows the rewards.</param>
    /// <param name="contextId">The transaction that this feature waits for; never 0.</param>
    /// <param name="rewards">What is given.</param>
    /// <param name="operation">Where idle currency goes; by default the main operation.</param>
    public static Gift SendGift(
        this Turn turn, string context, long contextId, IEnumerable<Reward> rewards, Operation? operation = null)
    {
        var gift = turn.Outbox.Wrap(context, contextId, () => turn.Grant(rewards, operation ?? turn.Player.Main));
        turn.Player.UnannouncedGifts.Add(gift);
        return gift;
    }

    /// <summary>Takes the price, or refuses with an error that the client puts into the player's words.</summary>
    public static void Pay(this Turn turn, params IEnumerable<Reward> price)
    {
        if (!turn.MayPay)
        {
            throw new InvalidOperationException(
                "Only a client that is up to date can pay, as others may show an old price. Map the route with PostIfCurrent.");
        }

        var player = turn.Player;
        foreach (var (resource, quantity) in price)
        {
            var holding = player[resource];
            if (holding.Quantity < quantity)
            {
                throw new Refusal(
                    409, "NotEnoughError", $"This takes {quantity} of {resource.Symbol}, but you have {holding.Quantity}.");
            }

            player[resource] = holding with { Quantity = holding.Quantity - quantity };
            foreach (var operation in player.Operations)
                operation.Count(GoalType.SpendVirtualCurrency, quantity, resource);
        }
    }
}
