using Engine;
using Engine.Hosting;
using Game.Framework;
using Game.Online.GameServer;
using Game.Store;
using Game.Ui;
using static Play.Tests.Market.MarketGame;
using static Play.Tests.PlayedGame;

namespace Play.Tests.Market;

/// <summary>What the market says about prices, and where it sends a player who cannot pay one.</summary>
public sealed class FundsTests
{
    [Fact]
    public void A_lack_of_brass_leads_to_the_shelf_that_has_some_and_back()
    {
        using var game = new MarketGame(new("clock_row"));
        game.EnterShop();
        game.Click(Card<ShardListingDisplay>("shelf")!.purchaseButton);
        game.Click(game.Settled<ShardPopupPanel>().btnPurchase);

        game.Settled<ConfirmationPopupPanel>();
        game.Click(LanguageManager.Get("InsufficientFundsShop"));
        game.Settled<ShopPanel>("lack-of-brass");

        var pocketful = Card<AbstractListingDisplay>("pocketful")!;
        Assert.True(new Rect(Vector2.Zero, game.Host.ScreenSize).Contains(pocketful.Transform.WorldRect.Center));
    }

    [Fact]
    public void An_offer_that_is_too_dear_leads_to_the_till_and_back()
    {
        using var game = new MarketGame(new("glasshouse_again") { Goals = "1.7" });
        var offers = StoreService.Current.GetStore(StoreService.SpecialOffersStore)!;
        OfferPanel.OpenWith(new Offer(offers, offers.listings.Find(each => each.symbol.Contains("hamper"))!, generator: null));
        GoToTheTill();
        game.Look("offer-to-till");
        Assert.False(Panels.IsPanelOpen<OfferPanel>());
        game.Host.Tap(Key.Escape);
        Assert.Contains("Hamper", Read(game.Settled<OfferPanel>()));

        // There is no way back to an offer that has run out meanwhile.
        GoToTheTill();
        game.Host.Clock.Sleep(TimeSpan.FromDays(1));
        game.Host.Run(seconds: 3, step: 0.1);
        game.Host.Tap(Key.Escape);
        game.Host.Run(seconds: 1, step: 0.1);
        Assert.False(Panels.IsPanelOpen<OfferPanel>());

        void GoToTheTill()
        {
            game.Click(game.Settled<OfferPanel>().purchaseButton);
            game.Settled<ConfirmationPopupPanel>();
            game.Click("Buy");
            game.Settled<ConfirmationPopupPanel>();
            game.Click(LanguageManager.Get("InsufficientFundsShop"));
            game.Settled<ShopPanel>();
        }
    }

    [Fact]
    public void The_patch_popup_shows_a_price_that_has_risen_behind_its_back_and_closes_at_the_restock()
    {
        using var game = new MarketGame(new("glasshouse_again", "2000 brass"));
        game.EnterShop();
        var card = Card<ShardListingDisplay>("shelf")!;
        game.Click(card.purchaseButton);
        var popup = game.Settled<ShardPopupPanel>();

        // The server makes the sale and the popup does not hear of it, as when a reply is lost.
        NetMsg.Post("resource/purchase_direct").Param("listing", card.Listing!.symbol).Param("store", card.Store!.symbol).Send();
        game.Host.RunUntil(() => card.cost.Value == "960");

        Assert.Equal("960", popup.currencyAmount.Value);

        var now = game.Host.Clock.GetUtcNow().UtcDateTime;
        game.Host.Clock.Advance(now.Date.AddDays(1) - now);
        game.Host.RunUntil(() => popup.IsClosed, withinSeconds: 10);
    }
}
