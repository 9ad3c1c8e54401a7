using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

/// <summary>
/// Shows granted rewards to the player: first the rewards, then each new agent or costume, then it calls the continuation.
/// Create a flow before sending its request, so that its panel loads while the request is under way.
/// </summary>
public static partial class RewardFlow
{
    private static UIMgr Panels => UIMgr.Current;

    public static IRewardFlow Create() => new BasicRewardFlow();

    public static IRewardFlow Create(Reward[] expectedRewards)
    {
        if (RewardCollator.FindFirstLootBox(expectedRewards) is { } lootBox)
            return new LootBoxRewardFlow(lootBox);

        Panels.LoadPanel<RewardPopupPanel>();
        return Create();
    }

    public static IRewardFlow CreateForShootOut() => new ShootOutRewardFlow();

    /// <summary>Shows rewards that have already arrived. With none, it calls <paramref name="next"/> at once.</summary>
    public static void ShowBasic(GrantableReward[]? actualRewards, Action? next)
    {
        if (actualRewards is null or [])
        {
            next?.Invoke();
            return;
        }

        var (visuals, rewards) = RewardCollator.Collate(actualRewards);
        if (visuals is null)
            RewardPopupPanel.Build().Rewards(rewards).OnConfirm(next).Open();
        else
            RewardMomentPanel.OpenWith(visuals.RevealAssetRef?.Load(), Promise<IList<Reward>>.Successful(rewards), next);
    }

    /// <summary>Finds the objects that these rewards have newly unlocked, or null. Each unlock is reported only once.</summary>
    public static List<RootObject>? FindUnlocks(IList<Reward> rewards)
    {
        List<RootObject>? unlocks = null;
        foreach (var reward in rewards)
        {
            if ((reward.Resource as IUnlockableArchetype)?.TryGetUnlock() is { } unlock)
                (unlocks ??= []).Add(unlock);
        }

        return unlocks;
    }
}
