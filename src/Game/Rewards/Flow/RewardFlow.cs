using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

/// <summary>
/// The way from a grant to the player's eyes: first the rewards, then whoever is new among them, then the caller's continuation.
/// A flow is made before its request, so that what it needs can load while the server thinks.
/// </summary>
public static partial class RewardFlow
{
    private static UIMgr Panels => UIMgr.Current;

    public static IRewardFlow Create() => new BasicRewardFlow();

    public static IRewardFlow Create(Reward[] expectedRewards)
    {
        if (RewardCollator.FindFirstLootBox(expectedRewards) is { } lootBox)
            return new LootBoxRewardFlow(lootBox);

        Panels.LoadPanel(typeof(RewardPopupPanel));
        return Create();
    }

    public static IRewardFlow CreateForShootOut() => new ShootOutRewardFlow();

    /// <summary>Presents rewards that have already arrived. With none, it goes on at once.</summary>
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

    /// <summary>What these rewards have newly given the player; null if nothing. Each is found only once.</summary>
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
