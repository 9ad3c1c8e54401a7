/*
 * Opens the shop at a currency, changes the timers and buttons of offers, and drives the trade of
 * the current stage. OfferCommand handles two kinds of offer, automation and special, and passes
 * the typed kind on to helpers that pick the matching service call or HUD button. Trade mixes
 * cheat requests with the calls that TradeController offers, and its successful requests end by
 * printing the trade.
 */
using Game.Account;
using Game.Collection;
using Game.Online.GameServer;
using Game.Store;

namespace Game.DevConsole;

// Cheats on the shop, its offers, and trades.
public sealed partial class GameCommands
{
    private const string NoOffers = "No automation offers found.";

    /// <summary>
    /// What SpawnButton last did with each button. Both start as false, so the first use shows the
    /// button and the second hides it.
    /// </summary>
    private bool _toggleAutomationOfferButton, _toggleSpecialOfferButton;

    /// <summary>
    /// Compares only what follows the last dot, so "gold" finds a currency named "a.gold". Case
    /// matters, the search covers the first character's wallet alone, and without a character the
    /// result is null.
    /// </summary>
    private static Currency.Currency? FindCurrency(string currencySymbol) =>
        Character.GetFirst()?.wallet.Find(each => each.Archetype?.symbol.Split('.')[^1] == currencySymbol.Split('.')[^1]);

    private static string BuyCurrency(string[] args)
    {
        if (args is not [var symbol])
            return Help("BUYCURRENCY");
        if (FindCurrency(symbol)?.Archetype is not { } currency)
            return "Unknown currency: " + symbol;

        ShopPanel.OpenWith(backAction: null, onOpened: null, currency.store);
        return "Purchase initiated.";
    }

    private static string StoreNotificationsReset(string[] args)
    {
        StoreService.Current.ResetState();
        return "Notifications reset.";
    }

    /// <summary>
    /// "symbols" must come before the arm for a single word, which answers with help. The last arm
    /// may read args[1] because shorter input has been dealt with above it.
    /// </summary>
    private string OfferCommand(string[] args) => args switch
    {
        ["symbols"] => Offer.GetKnownExpirations(),
        [] or [_] => Help("OFFER"),
        ["automation" or "special", "symbol", ..] => MostRecentOffer(args[0])?.listing.symbol ?? NoOffers,
        ["automation" or "special", "reset", ..] => ResetOffers(args[0]),
        ["automation" or "special", "soon", ..] => ExpireSoon(MostRecentOffer(args[0])),
        ["automation", "button", ..] =>
            SpawnButton(Hud?.automationOfferButton, ref _toggleAutomationOfferButton, isUsable: false, "Automation"),
        ["special", "button", ..] =>
            SpawnButton(Hud?.specialOfferButton, ref _toggleSpecialOfferButton, isUsable: true, "Special"),
        _ => $"Command {args[0]} {args[1]} not recognized.",
    };

    /// <summary>
    /// Whatever is not "special" counts as automation. The callers let only these two words
    /// through.
    /// </summary>
    private static Offer? MostRecentOffer(string kind) => kind == "special"
        ? StoreService.Current.FindMostRecentSpecialOffer()
        : StoreService.Current.FindMostRecentAutomationOffer();

    private static string ResetOffers(string kind)
    {
        // The data is cleared before the HUD looks for an offer to show. The kind decides only
        // which button is refreshed, and without a HUD none is.
        Offer.ClearAllData();
        if (kind == "special")
            Hud?.ShowMostRecentSpecialOffer();
        else
            Hud?.ShowMostRecentAutomationOffer();
        return $"Reset all {kind} offer expiration timers";
    }

    private static string ExpireSoon(Offer? offer)
    {
        if (offer is null)
            return NoOffers;

        offer.SecondsRemaining = 10;
        return $"Offer {offer.listing.symbol} will expire soon.";
    }

    private static string SpawnButton(OfferButton? button, ref bool isShown, bool isUsable, string kind)
    {
        // Returns before the flip, so a missing button does not put the flag out of step.
        if (button is null)
            return $"missing {kind.ToLowerInvariant()} button offer";

        button.Owner.ActiveSelf = isShown = !isShown;
        // Inactive children are searched too, because the line above may just have hidden the
        // owner.
        button.Owner.GetInChildren<Button>(includeInactive: true)?.Enabled = isUsable;
        return $"{kind} Button spawned";
    }

    private string Trade(string[] args)
    {
        if (LoadedOperation?.trade is not { } trade)
            return "No trade in current stage";

        switch (args)
        {
            case []:
                PrintTrade();
                break;
            case ["now" or "soon", .. var words]:
                // "now" gives 0, "soon" 10, "soon 30" 30, and "soon x" 0.
                var seconds = args[0] == "now" ? 0 : SecondsIn(words);
                SendAndPrint(NetMsg.Get(CheatPath + "trade_soon").Param("id", trade.id).Param("seconds", seconds));
                break;
            case ["pop" or "populate"]:
                TradeController.Populate(trade.id, PrintTrade, StandardFailure);
                break;
            // With a count the cheat request is used instead of the ordinary populate call. The
            // count is sent as typed, without being read as a number here.
            case ["pop" or "populate", var count, ..]:
                SendAndPrint(NetMsg.Get(CheatPath + "trade_populate").Param("id", trade.id).Param("receive_count", count));
                break;
            // Must precede the plain execute case. It catches only an ask that the player cannot
            // pay, and a trade without an ask goes on to be executed.
            case ["ex" or "execute" or "x", ..] when trade.ask is { HasEnough: false } ask:
                return $"Don't have enough {ask.Resource?.full_resource_symbol} to trade "
                    + $"(need {ask.amount} but have {ask.CurrentQuantity})";
            case ["ex" or "execute" or "x", ..]:
                TradeController.Execute(trade.id, receiveIndex: 0, _ => PrintTrade(), StandardFailure);
                break;
            case ["dismiss", ..]:
                SendAndPrint(TradeController.Dismiss(trade.id));
                break;
        }
        return "";

        // Reads the trade that was found when the command began, in the state it has when the
        // reply arrives.
        void PrintTrade() => Print(trade.ToString());

        void SendAndPrint(NetMsg.Builder request) => Send(request, _ => PrintTrade());
    }
}
