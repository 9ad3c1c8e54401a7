using Game.Currency;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;

namespace Game.Ads;

/// <summary>Made-up rewards, for panels that are opened by a tool or a cheat.</summary>
public static class SampleAdRewards
{
    public static CurrencyGrantReward Brass(int quantity) =>
        Named(CurrencySymbols.Soft, new CurrencyGrantReward { quantity = quantity });

    public static GrantableReward Sunstones(int quantity) =>
        Named(CurrencySymbols.Hard, new GrantableReward { id = -1, quantity = quantity });

    private static T Named<T>(string symbol, T reward) where T : Reward
    {
        ResourceCache.Current.FetchBySymbol(symbol, reward);
        return reward;
    }
}
