using System.Globalization;
using Game.Online.GameServer.Purchasing;
using Game.Online.Platform;
using Game.Serialization;
using static Game.Store.PurchaseError;

namespace Game.Store;

/// <summary>Turns the text of a failed purchase into words for the player, where it has a code that the game knows.</summary>
public static class PurchaseErrorHandler
{
    /// <summary>Prefers the game's own words for a refusal, or for no answer at all, to those of the server.</summary>
    public static string Explain(Online.GameServer.Purchasing.PurchaseError error)
    {
        var key = error switch
        {
            PurchaseDirectError { response.rawRequest: { Status: >= 400 } reply } =>
                $"PurchaseRefusal_{Json.Deserialize(reply.Text).Member("error")}",
            PurchaseDirectError or PurchaseIAPError { errorCode: { Code: 0, System: not GameSystem.GAME_CLIENT } } =>
                "PurchaseNoAnswer",
            PurchaseIAPError refused => $"PurchaseRefusal_{refused.errorCode.Error}",
            _ => null,
        };

        return LanguageManager.Get(key) is { Length: > 0 } words ? words : HandlePurchaseError(error.ErrorString());
    }

    public static string HandlePurchaseError(string errorText)
    {
        var parsed = ParseErrorString(errorText);
        var system = parsed.systemId switch
        {
            PURCHASE_FAIL_SYSTEM.GAME_CLIENT => LanguageManager.Get("PurchaseErrorGameClient"),
            PURCHASE_FAIL_SYSTEM.GAME_SERVER => LanguageManager.Get("PurchaseErrorGameServer"),
            PURCHASE_FAIL_SYSTEM.PLATFORM => LanguageManager.Get("PurchaseErrorPlatform"),
            _ => null,
        };

        if (system is null)
            return LanguageManager.Get("PurchaseErrorUndetermined", errorText, parsed.code);

        var key = parsed.code switch
        {
            PURCHASE_FAIL_CODE.PurchasingUnavailable => "PurchaseErrorPurchasingUnavailable",
            PURCHASE_FAIL_CODE.ExistingPurchasePending => "PurchaseErrorExistingPurchasePending",
            PURCHASE_FAIL_CODE.ProductUnavailable => "PurchaseErrorProductUnavailable",
            PURCHASE_FAIL_CODE.SignatureInvalid => "PurchaseErrorSignatureInvalid",
            PURCHASE_FAIL_CODE.UserCancelled => "PurchaseErrorUserCancelled",
            PURCHASE_FAIL_CODE.PaymentDeclined => "PurchaseErrorPaymentDeclined",
            PURCHASE_FAIL_CODE.DuplicateTransaction => "PurchaseErrorDuplicateTransaction",
            PURCHASE_FAIL_CODE.Unknown => "PurchaseErrorUnknown",
            _ => null,
        };

        return key is null ? errorText : LanguageManager.Get(key, system);
    }

    public static PurchaseError ParseErrorString(string errorText) =>
        errorText.Split(':') is [var code, var system, var module, var line, .. var rest]
            ? new(
                (PURCHASE_FAIL_CODE)Number(code), (PURCHASE_FAIL_SYSTEM)Number(system), module, Number(line),
                rest.FirstOrDefault())
            : new();

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
