using Backend;
using Engine.Widgets;
using Game.Idle;
using Game.Store;
using Game.Ui;
using static Play.Tests.Hud.HudGame;
using static Play.Tests.Market.MarketGame;
using static Play.Tests.PlayedGame;

namespace Play.Tests.Market;

/// <summary>Questions that are left open for hours before they are answered.</summary>
public sealed class LateAnswerTests
{
    /// <summary>The sum halves when the boost ends.</summary>
    [Fact]
    public void A_nap_pays_what_its_question_says_although_the_boost_has_ended_meanwhile()
    {
        using var game = new MarketGame(new("glasshouse_again", "30 sunstone") { IsAutomated = true });
        Simulation.ServerContent.boostAd!.Advance();
        game.EnterShop();
        var card = Card<TimeSkipListingDisplay>("proper_sleep")!;
        game.ScrollTo(card);
        game.Click(card.purchaseButton);
        var question = game.Settled<ConfirmationPopupPanel>("nap-boosted");
        var asked = question.messageTxt.Value;

        game.Host.Clock.Sleep(TimeSpan.FromHours(3));
        game.Host.Run(seconds: 2, step: 0.1);
        game.Look("nap-unboosted");
        Assert.NotEqual(asked, question.messageTxt.Value);

        var before = Simulation.ServerContent.amount;
        var estimate = TimeSkipListingDisplay.CalculateCurrencyGained(seconds: 12 * 3600);
        Assert.Contains(Util.ToIdleCurrencyString(estimate).Replace(' ', '\u00A0'), question.messageTxt.Value);
        game.Click("Buy");
        game.Host.Run(seconds: 5, step: 0.1);
        Assert.Equal((5, 1), (Sunstones, Math.Round((Simulation.ServerContent.amount - before) / estimate, 2)));
    }

    [Fact]
    public void A_question_about_an_offer_closes_when_that_runs_out()
    {
        using var game = new MarketGame(new("glasshouse", "30 sunstone, dravella level 9") { Goals = "1.7" });
        var vault = Stage.generators[^1];
        for (var gift = 0.0; gift < vault.costToBuy; gift += int.MaxValue)
            game.GiveGlim(int.MaxValue);
        game.ReturnToTheBuilding();
        vault.Buy();
        AskAndSleep(game.Settled<OfferPanel>().purchaseButton, TimeSpan.FromMinutes(31));

        // The hamper takes the place of the chit.
        game.EnterShop();
        var offer = Shop.Owner.GetInChildren<SingleOfferStoreDisplay>()!;
        game.Click(offer.purchaseButton);
        game.Unpack();
        game.Settled<ShopPanel>();
        AskAndSleep(offer.purchaseButton, TimeSpan.FromHours(24));

        void AskAndSleep(Button button, TimeSpan time)
        {
            game.Click(button);
            var question = game.Settled<ConfirmationPopupPanel>("offer-question");
            game.Host.Clock.Sleep(time);
            game.Host.RunUntil(() => question.IsClosed, withinSeconds: 10, step: 0.1);
            game.ReturnToTheBuilding();
        }
    }
}
