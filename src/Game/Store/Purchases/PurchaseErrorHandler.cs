using System.Globalization;
using static Game.Store.PurchaseError;

namespace Game.Store;

/// <summary>Turns the text of a failed purchase into words for the player, where it has a code that the game knows.</summary>
public static class PurchaseErrorHandler
{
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

        return Enum.IsDefined(parsed.code) ? LanguageManager.Get($"PurchaseError_{parsed.code}", system) : errorText;
    }

    public static PurchaseError ParseErrorString(string errorText) =>
        errorText.Split(':') is [var code, var system, var module, var line, .. var rest]
            ? new(
                (PURCHASE_FAIL_CODE)Number(code), (PURCHASE_FAIL_SYSTEM)Number(system), module, Number(line),
                rest.FirstOrDefault())
            : new();

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
