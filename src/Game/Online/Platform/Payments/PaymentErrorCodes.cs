/*
 * Numbers the ways a payment can fail in the client and turns such a number into fixed English
 * text, through a switch whose arms must keep step with the constants.
 */
namespace Game.Online.Platform.Payments;

/// <summary>The codes of payments that fail in the client, and their names.</summary>
public static class PaymentErrorCodes
{
    /// <summary>
    /// The numbering starts at 1, so a code left at 0 matches no constant.
    /// </summary>
    public const long ERROR_IN_COMPLETE_RESPONSE = 1;
    public const long UNSUPPORTED_PLATFORM = 2;
    public const long BILLING_ERROR = 3;
    public const long SKU_SYMBOL_IS_NULL = 4;
    public const long FAILED_TO_START_TX = 5;
    public const long EXCEPTION_HANDLING_COMPLETE_RESPONSE = 6;
    public const long EXCEPTION_MAKING_COMPLETE_REQUEST = 7;
    public const long FAILED_TO_CANCEL_TRANSACTION = 8;
    public const long FAILED_TO_FAIL_TRANSACTION = 9;

    /// <summary>
    /// Never throws: a code without an arm falls through to the last one, so 400 gives "Unknown
    /// Billing Error 400", formatted the same under every device culture.
    /// </summary>
    public static string GetPaymentErrorCodeName(long code) => code switch
    {
        ERROR_IN_COMPLETE_RESPONSE => "Complete Response had error",
        UNSUPPORTED_PLATFORM => "Unsuported Platform",
        BILLING_ERROR => "Billing Error",
        SKU_SYMBOL_IS_NULL => "SKU is null",
        FAILED_TO_START_TX => "Failed to start Transaction",
        EXCEPTION_HANDLING_COMPLETE_RESPONSE => "Exception not handled in complete response",
        EXCEPTION_MAKING_COMPLETE_REQUEST => "Exception in complete response",
        FAILED_TO_CANCEL_TRANSACTION => "Failed to cancel transaction",
        FAILED_TO_FAIL_TRANSACTION => "Failed to fail",
        _ => FormattableString.Invariant($"Unknown Billing Error {code}"),
    };
}
