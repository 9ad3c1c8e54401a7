namespace Game.Framework;

/// <summary>The lower-case codes of the languages.</summary>
public static class ISOLanguageExtensions
{
    /// <summary>The code as servers take it: "fr".</summary>
    public static string ToIsoString(this LanguageManager.ISOLanguage language) => language.ToString().ToLowerInvariant();

    /// <summary>The code as it ends the names of resources and bundles: "language_fr".</summary>
    public static string ToAssetBundleString(this LanguageManager.ISOLanguage language) => language.ToIsoString();
}
