using Game.Online.Platform.Payments;

namespace Game.Shell;

/// <summary>Where the player buys, as far as the prices of the store tell.</summary>
public static class StoreRegion
{
    /// <summary>An ISO code; null while the store has no product.</summary>
    public static string? FindCurrencyCode() => PaymentDelegateIAP.StoreCurrencyCode;
}
