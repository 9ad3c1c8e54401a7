/*
 * Checks that the purchase button writes an amount as bare digits, 1250 and not 1,250, beside the
 * label Buy, although the cache it is given holds nothing about currency 7.
 */
using Engine.Typography;
using Game.Currency;
using Game.Online.Resources;
using Game.Store;
using Game.Ui;

namespace Game.Tests.Ui;

public sealed class PurchaseButtonTests : TestGame
{
    [Fact]
    public void A_price_is_plain_digits_even_in_a_currency_that_the_player_has_never_held()
    {
        Provide(new ResourceCache());
        var button = Spawn<UIPurchaseButton>();
        (button.currencyIcon, button.labelTxt, button.costTxt) = (Spawn<WebSprite>(), Spawn<Text>(), Spawn<Text>());
        button.SetCost(new Cost { currency_id = 7, amount = 1250 });

        Assert.Equal(("Buy", "1250"), (button.labelTxt.Value, button.costTxt.Value));
    }
}
