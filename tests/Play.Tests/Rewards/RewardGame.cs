using Game.Framework;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Game.Serialization;
using Play.Tests.Hud;

namespace Play.Tests.Rewards;

/// <summary>A new player, and the means to grant them what no goal pays.</summary>
public class RewardGame : HudGame
{
    protected static GrantableReward BrassOf(int quantity) => Grant("currency.soft_currency", quantity);

    /// <summary>Unlike brass, each card of them waits for a tap.</summary>
    protected static GrantableReward SunstonesOf(int quantity) => Grant("currency.hard_currency", quantity);

    protected static GrantableReward Grant(string symbol, int quantity) => new()
    {
        quantity = quantity,
        Resource = (IDisplayableResource)ResourceCache.Current.GetCached(symbol)!,
    };

    /// <summary>The grant of a loot box, whose result is put where an answer of the server would put it.</summary>
    protected static GrantableReward Parcel(long id, GrantableReward[]? contents, string reveal = "parcel")
    {
        var parcel = new LootBoxArchetype();
        JsonSerializable.Deserialize(parcel, new Dictionary<string, object?>
        {
            ["reveal_asset"] = new Dictionary<string, object?> { ["bundle"] = "parcel", ["asset"] = reveal },
        });
        if (contents is not null)
            ServiceManager.Resolve<RootObjectStore>().GetOrCreate<LootBoxResult>(id).rewards = contents;
        return new GrantableReward { id = id, quantity = 1, Resource = parcel };
    }

    /// <summary>Anywhere, as the impatient do.</summary>
    protected void Tap() => Host.Click(Host.ScreenSize / 5);

    protected void LookLater(string name)
    {
        Host.Run(seconds: 0.6);
        Look(name);
    }
}
