using System.Globalization;
using Game.Online.Platform.Payments;

namespace Game.Framework;

/// <summary>Chooses the culture in which numbers and prices are shown.</summary>
public static class DeviceCultureInfo
{
    private static bool HasCulture => CultureInfo.CurrentCulture.Name != CultureInfo.InvariantCulture.Name;

    /// <summary>The current culture, at first the system's. Where the system names none, the fallback becomes it.</summary>
    public static CultureInfo GetDeviceCultureInfo()
    {
        if (!HasCulture)
            CultureInfo.CurrentCulture = GetFallbackCulture();
        return CultureInfo.CurrentCulture;
    }

    /// <summary>
    /// A culture that pays in the store's currency; else the current one, or American English for want of that.
    /// </summary>
    public static CultureInfo GetFallbackCulture() =>
        CulturePayingIn(PaymentDelegateIAP.StoreCurrencyCode)
        ?? (HasCulture ? CultureInfo.CurrentCulture : CultureInfo.GetCultureInfo("en-US"));

    /// <summary>
    /// The culture whose numbers fit texts in this language: the system's own if it speaks the language, as an Austrian's does
    /// German. Else numbers would mix two notations, and some systems write signs that the game's fonts lack.
    /// </summary>
    internal static CultureInfo CultureSpeaking(LanguageManager.ISOLanguage language)
    {
        var usual = CultureInfo.CreateSpecificCulture(language.ToIsoString());
        return new[] { GetDeviceCultureInfo(), CultureInfo.CurrentUICulture }
            .FirstOrDefault(culture => culture.TwoLetterISOLanguageName == usual.TwoLetterISOLanguageName, usual);
    }

    internal static CultureInfo? CulturePayingIn(string? currencyCode) => currencyCode is null
        ? null
        : CultureInfo.GetCultures(CultureTypes.SpecificCultures)
            .LastOrDefault(culture => new RegionInfo(culture.Name).ISOCurrencySymbol == currencyCode);
}
