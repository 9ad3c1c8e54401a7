using Game.Online.GameServer;
using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <param name="visuals">Of the first loot box among the rewards, if there was one.</param>
/// <param name="rewards">With every loot box replaced by what it held.</param>
public readonly record struct CollatedRewards(IRewardRevealVisuals? visuals, IList<Reward> rewards);

/// <summary>Unpacks the loot boxes of a grant. That uses up their results, so a grant is collated once.</summary>
public static class RewardCollator
{
    public static CollatedRewards Collate(GrantableReward[]? input)
    {
        input ??= [];
        if (FindFirstLootBox(input) is not { } lootBox)
            return new CollatedRewards(null, input);

        var rewards = new List<Reward>();
        CollateInto(input, rewards);
        return new CollatedRewards(lootBox, rewards);
    }

    public static LootBoxArchetype? FindFirstLootBox(Reward[] input) =>
        input.Select(reward => reward.Resource).OfType<LootBoxArchetype>().FirstOrDefault();

    public static void CollateInto(GrantableReward[] input, IList<Reward> output)
    {
        foreach (var reward in input)
        {
            if (reward.Resource is LootBoxArchetype && TakeResult(reward.id) is { } result)
                CollateInto(result.rewards, output);
            else
                output.Add(reward);
        }
    }

    public static double Quantity(Reward[] list) => list.Sum(reward => (double)reward.quantity);

    public static double Quantity(CurrencyGrantReward[] list) => list.Sum(grant => grant.Quantity);

    /// <summary>Takes the result out before it is unpacked, so that a loot box that holds itself comes to an end.</summary>
    private static LootBoxResult? TakeResult(long grantId)
    {
        var store = ServiceManager.Resolve<RootObjectStore>();
        var result = store.Get<LootBoxResult>(grantId);
        if (result is null)
            Log.Error($"Expected a result beside the loot box of grant {grantId}. It is shown unopened.");
        else
            store.OnDeleted(result);
        return result;
    }
}
