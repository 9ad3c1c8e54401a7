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
    public void What_came_while_the_display_was_closed_is_there_when_it_opens()
    {
        Display.Close();
        Host.Run(1);
        Give(CurrencySymbols.Soft, 70);
        Display.Open();

        Assert.Equal(70, Shown);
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
