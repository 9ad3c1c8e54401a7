using System.Diagnostics.CodeAnalysis;
using Game.Currency;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Store;

/// <summary>The check of funds that a screen makes before it asks the server to spend. It deducts nothing itself.</summary>
public static class CurrencyController
{
    public static void CheckPurchase(Cost cost, Action? onProceedWithPurchase, Action? onBackFromStore, Action? onStoreOpened) =>
        CheckPurchase(
            cost.Archetype, cost.Currency?.quantity ?? 0, cost.amount,
            onProceedWithPurchase, onBackFromStore, onStoreOpened, onCancelled: null);

    /// <summary>
    /// Proceeds if the player has enough. Otherwise it says so, and offers the way to where the shop sells more.
    /// </summary>
    /// <param name="currency">Null counts as a balance of 0.</param>
    public static void CheckPurchase(
        Currency.Currency? currency, int amount, Action? onProceedWithPurchase, Action? onBackFromStore, Action? onStoreOpened,
        Action? onCancelled) =>
        CheckPurchase(
            currency?.Archetype, currency?.quantity ?? 0, amount,
            onProceedWithPurchase, onBackFromStore, onStoreOpened, onCancelled);

    /// <summary>The player's balance of the currency with this symbol; null if they have none, or it is not known.</summary>
    public static Currency.Currency? Held(string symbol) =>
        ResourceCache.Current.GetCached(symbol) is { } kind ? RootObjectStore.Held<Currency.Currency>(kind.id) : null;

    /// <summary>Whether the shop has packs of it just now. They open late in the game, and events have none.</summary>
    public static bool IsOnSale([NotNullWhen(true)] CurrencyArchetype? kind) =>
        kind is { store: { Length: > 0 } store } && StoreService.Current.GetStore(store) is { listings.Count: > 0 };

    private static void CheckPurchase(
        CurrencyArchetype? kind, int balance, int amount, Action? onProceed, Action? onBackFromStore, Action? onStoreOpened,
        Action? onCancelled)
    {
        if (balance >= amount)
        {
            onProceed?.Invoke();
            return;
        }

        var popup = IsOnSale(kind)
            ? ConfirmationPopupPanel.Build().TMessage("InsufficientFundsMessage", kind.NameFor(amount))
                .TConfirmText("InsufficientFundsShop")
                .OnConfirm(() => ShopPanel.OpenWith(onBackFromStore, onStoreOpened, kind.store))
            : ConfirmationPopupPanel.BuildNotice().TMessage("InsufficientFundsMessageNoPurchase").OnConfirm(onBackFromStore);
        popup.TTitle("InsufficientFundsTitle").OnCancel(onCancelled).Open();
    }
}
