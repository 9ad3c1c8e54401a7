using Game.Currency;
using Game.Store;

namespace Play.Tests.Hud;

public sealed class WalletTests : HudGame
{
    private static int Shown => int.Parse(Brass.amount.PlainText);

    [Fact]
    public void A_balance_counts_to_its_amount_and_never_back_however_often_that_grows_on_the_way()
    {
        Give(CurrencySymbols.Soft, 1000);
        Host.Run(1);
        var halfway = Shown;
        Assert.InRange(halfway, 1, 999);

        Display.walletUI.ForceRefreshCurrencyUI();
        Assert.Equal(halfway, Shown);

        Give(CurrencySymbols.Soft, 500);
        for (var before = halfway; before < 1500; before = Shown)
        {
            Host.Run(0.25);
            Assert.InRange(Shown, before + 1, 1500);
        }
    }

    [Fact]
    public void What_has_come_can_be_read_for_some_seconds()
    {
        Give(CurrencySymbols.Soft, 1000);
        Host.Run(0.5);
        Give(CurrencySymbols.Soft, 250);
        Host.Run(3);
        Assert.Contains("+1250", Host.ReadScreen().Select(label => label.Words));
        Look("wallet-gain");

        Display.Close();
        Host.Run(1);
        Display.Open();
        Host.Run(1);
        Assert.DoesNotContain("+1250", Host.ReadScreen().Select(label => label.Words));
    }

    [Fact]
    public void What_came_while_the_display_was_closed_is_there_when_it_opens()
    {
        Display.Close();
        Host.Run(1);
        Give(CurrencySymbols.Soft, 70);
        Display.Open();

        Assert.Equal(70, Shown);
    }

    [Fact]
    public void A_balance_that_was_missing_takes_its_place_at_the_next_opening()
    {
        var wallet = Display.walletUI;
        var before = wallet.currencyParent.Owner.Children.ToArray();

        Give(CurrencySymbols.EventSoft, 7);
        wallet.defaultCurrencies = [CurrencySymbols.Idle, CurrencySymbols.EventSoft, CurrencySymbols.Soft];
        wallet.ShowDefaultCurrencies(null, null);

        var added = Assert.Single(wallet.currencyParent.Owner.Children.Except(before));
        Assert.Equal((1, "7"), (added.SiblingIndex, added.Get<CurrencyUI>()!.amount.PlainText));
        Assert.False(added.Get<CurrencyUI>()!.IsShopOpen);
    }

    [Fact]
    public void A_balance_leads_to_the_shop_only_once_that_is_open()
    {
        Assert.False(Brass.purchaseButton!.IsRunning);

        Display.walletUI.SetCurrenciesInteractable(true);
        Host.Step();
        Host.Click(Brass.purchaseButton.Owner);

        Host.RunUntil(Panels.IsPanelOpen<ShopPanel>);
    }
}
