using Backend;
using Game.Currency;
using Game.Rewards;
using Game.Store;
using Play.Tests.Hud;

namespace Play.Tests.Market;

/// <summary>A player in the middle of the game, on the way to the market.</summary>
public sealed class MarketGame(HeadStart start) : HudGame(start)
{
    public static ShopPanel Shop => Panels.FindPanelIfExists<ShopPanel>()!;

    public static int Sunstones => Balance(CurrencySymbols.Hard);

    /// <summary>The card of the listing with that id, if it is on the shelves.</summary>
    public static T? Card<T>(string id) where T : AbstractListingDisplay =>
        Shop.Owner.GetAllInChildren<T>().FirstOrDefault(card => card.Listing?.symbol.Split('.')[2] == id);

    public void EnterShop(string? picture = null)
    {
        Click(Display.storeToggle);
        Settled<ShopPanel>(picture);
    }

    public void ScrollTo(AbstractListingDisplay card)
    {
        var section = Shop.stores.Single(each => card.Store == StoreService.Current.GetStore(each.storeKey));
        Shop.FocusOnStore(section.storeKey, null);
        Host.Run(seconds: 1, step: 0.1);
    }

    /// <summary>Taps through the opening of a parcel, and answers what each card said.</summary>
    public List<string> Unpack()
    {
        var (parcel, cards) = (Await<RewardMomentPanel>(), new List<string>());
        while (parcel.IsOpen)
        {
            if (parcel.CurrentState == MomentPanel.State.ShowingReward)
                cards.Add(string.Join(' ', Read(parcel.rewardItem)));
            Click(parcel.nextButton);
            Host.Run(seconds: 0.6, step: 0.1);
            if (cards.Count == 1)
                Look("parcel");
        }
        return cards;
    }
}
