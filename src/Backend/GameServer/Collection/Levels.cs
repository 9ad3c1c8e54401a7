using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Collection;

/// <summary>The rules for buying a level, with its own price or with hard currency for what is missing.</summary>
internal static class Levels
{
    public static void BuyLevel(this Turn turn, Upgradable item) => turn.Raise(item, turn.Player.CostOfNextLevel(item));

    /// <summary>Takes what the player has of the price, and hard currency for the rest, but never more than was shown.</summary>
    public static void BuyLevelWithHardCurrency(this Turn turn, Upgradable item, long shownPrice)
    {
        var shortfall = Shortfall.Of(turn, item);
        if (shortfall.Price.Quantity > shownPrice)
            throw Refusal.Conflict($"The price has risen from {shownPrice} to {shortfall.Price.Quantity}.");

        turn.Raise(item, [.. shortfall.Held, shortfall.Price]);
    }

    /// <summary>A costume needs only its agent to be owned: its first level unlocks it.</summary>
    public static Reward[] CostOfNextLevel(this Player player, Upgradable item)
    {
        player.Owned(item is CostumeDefinition costume ? costume.Agent : item);
        return item.CostAfter(player[item].Level) ?? throw Refusal.Conflict($"{item.Symbol} is at its top level.");
    }

    public static T Owned<T>(this Player player, T item) where T : Upgradable =>
        player[item].Level > 0 ? item : throw Refusal.Conflict($"You do not have {item.Symbol}.");

    public static Operation OperationOf(this Player player, Upgradable item) =>
        player.Find(item.Operation) ?? throw Refusal.Conflict($"You are not playing {item.Operation.Symbol}.");

    private static void Raise(this Turn turn, Upgradable item, Reward[] price)
    {
        var player = turn.Player;
        var operation = player.OperationOf(item);
        operation.RequireRunning(turn.Now);

        turn.Pay(price);
        player[item] = player[item] with { Level = player[item].Level + 1 };

        operation.Count(GoalType.UpgradeSpecificUpgradeable, 1, item);
        operation.Count(GoalType.UpgradeAnyUpgradeable, 1, item);
    }
}
