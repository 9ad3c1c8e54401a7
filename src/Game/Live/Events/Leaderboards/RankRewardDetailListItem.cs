/*
 * Fills one row of a prize's detail view in two steps. Set keeps the obtain and asks the resource
 * cache for its symbol; OnResourceFetched then fills the card and picks both texts by the type of
 * the definition that came back.
 */
using Game.Collection;
using Game.Idle;
using Game.Online.Platform.Events;
using Game.Online.Resources;
using Game.Rewards;

namespace Game.Live;

/// <summary>One thing of a rank's prize: its card, what kind of thing it is, and how much of it.</summary>
public sealed class RankRewardDetailListItem : Component, IResourceCallback
{
    [Authored(Required = true)] public RewardItem itemCard = null!;
    [Authored(Required = true)] public Text rewardTypeText = null!;
    [Authored(Required = true)] public Text quantityText = null!;

    private EventObtain _obtain = new();

    public void Set(EventObtain obtain)
    {
        // Stored before the fetch, because the callback is handed the resource alone and reads the
        // count from this field.
        _obtain = obtain;
        ResourceCache.Current.FetchBySymbol(obtain.symbol, this);
    }

    public void OnResourceFetched(Resource? resource)
    {
        // The panel may destroy the row while the fetch is pending.
        if (!this.IsAlive())
            return;

        itemCard.Set(_obtain);
        // Agents, materials and generators are displayable resources too, so the general case
        // comes after them. A null resource leaves both texts empty.
        var count = _obtain.count;
        (rewardTypeText.Value, quantityText.Value) = resource switch
        {
            CostumeArchetype costume =>
                (LanguageManager.Get("Alias"), LanguageManager.Get("AliasQuantity", count, costume.Name)),
            AgentArchetype agent => (LanguageManager.Get("AgentCard"), Cards(agent)),
            Account.MaterialArchetype material => (LanguageManager.Get("MaterialReward"), Cards(material)),
            GeneratorArchetype generator => (LanguageManager.Get("DropRateRewardsGenerator"), Cards(generator)),
            IDisplayableResource other => (other.Name, LanguageManager.Get("DropRateCurrencyAmount", count)),
            _ => ("", ""),
        };

        string Cards(IDisplayableResource thing) => LanguageManager.Get("DropRateCardAmount", count, thing.NameFor(count));
    }
}
