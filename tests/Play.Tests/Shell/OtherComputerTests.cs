using Game.Collection;
using Game.Framework;
using Game.Shell;
using Game.Store;
using Game.Ui;
using Play.Tests.Guild;

namespace Play.Tests.Shell;

/// <summary>The player goes on at another computer, and then comes back to this one, which still shows how things were.</summary>
public sealed class OtherComputerTests : GuildGame
{
    [Fact]
    public void A_machine_that_was_raised_elsewhere_is_not_raised_again_at_a_price_that_was_not_shown()
    {
        Start(new("clock_row", "200 brass, pendulum level 2, 60 pendulum"));
        var pendulum = Held<GeneratorUpgrade>("idle_generator.pendulum");
        var price = pendulum.NextLevelCost!.cost!.amount;
        OpenElsewhere("idle/purchase_generator_level", pendulum.id);

        Click(OpenMachines()[0].upgradeButton);
        Click(Settled<GeneratorUpgradeConfirmationPopup>().upgradeButton);

        GoOnHere();
        Assert.Equal((3, 200 - price), (Held<GeneratorUpgrade>("idle_generator.pendulum").Level, Balance(Brass)));
    }

    [Fact]
    public void A_parcel_and_a_swap_are_refused_in_the_same_words()
    {
        Start(new("glasshouse", "500 brass, 30 sunstone"));
        OpenElsewhere();
        Click(Display.storeToggle);
        var card = Settled<ShopPanel>().Owner.GetAllInChildren<PurchasableLootBoxListingDisplay>().First();
        new ShopPanel.PurchaseFlow(card, Panels.FindPanelIfExists<ShopPanel>()!).StartPurchase();
        GoOnHere();

        OpenElsewhere("trade/dismiss", Simulation.ServerContent.id);
        TradePanel.OpenWith(Simulation.ServerContent.trade!);
        Click(Settled<TradePanel>().confirmButton);
        GoOnHere();

        Assert.Equal((500, 30, true), (Balance(Brass), Balance(Sunstone), Simulation.ServerContent.trade!.IsCoolingDown));
    }

    private void GoOnHere()
    {
        var dialog = Settled<ErrorPanel>("two-places");
        Assert.Contains(LanguageManager.Get("ErrorOtherSessionText"), Read(dialog));
        TakeErrors();
        AwaitRestart(() => Click(LanguageManager.Get("Okay")));
    }
}
