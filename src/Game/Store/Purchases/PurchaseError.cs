namespace Game.Store;

/// <summary>The parts of an error text in the platform's form, "code:system:module:line:error".</summary>
public sealed record PurchaseError(
    PurchaseError.PURCHASE_FAIL_CODE code = 0, PurchaseError.PURCHASE_FAIL_SYSTEM systemId = 0, string? module = null,
    int lineNumber = 0, string? error = null)
{
    public enum PURCHASE_FAIL_CODE
    {
        PurchasingUnavailable = 0,
        ExistingPurchasePending = 1,
        ProductUnavailable = 2,
        SignatureInvalid = 3,
        UserCancelled = 4,
        PaymentDeclined = 5,
        DuplicateTransaction = 6,
        Unknown = 7,
    }

    public enum PURCHASE_FAIL_SYSTEM
    {
        GAME_CLIENT = 1,
        GAME_SERVER = 2,
        PLATFORM = 3,
    }
}
