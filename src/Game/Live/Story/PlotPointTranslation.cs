using Game.Bundles;

namespace Game.Live;

/// <summary>The speakers and lines of a <see cref="PlotPointScript"/> in another language, shot for shot.</summary>
public sealed class PlotPointTranslation : DataAsset
{
    private const int PartsInPrefix = 3;

    [Authored] public Shot[] shots = [];

    /// <summary>
    /// The bundle with a script's translation: "plot_dusk_01_de" for "plot_dusk_01_opening". The asset in it is named like the
    /// script's bundle.
    /// </summary>
    public static string BundleFromScript(string scriptBundle, string isoCode) =>
        $"{string.Join('_', scriptBundle.Split('_').Take(PartsInPrefix))}_{isoCode}";

    /// <summary>Null for English, in which scripts are written, and for a language that has no such bundle.</summary>
    public static AssetBundleLoadAssetOperation? TryCreateLoad(string scriptBundle, LanguageManager.ISOLanguage language)
    {
        if (language == LanguageManager.ISOLanguage.EN)
            return null;

        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        var bundle = BundleFromScript(scriptBundle, language.ToAssetBundleString());
        return bundles.AssetBundleExists(bundle) ? bundles.LoadAssetAsync(bundle, scriptBundle) : null;
    }

    public Shot? GetShot(int index) => shots.ElementAtOrDefault(index);

    /// <summary>What it leaves out is taken from the script.</summary>
    [Authored]
    public sealed class Shot
    {
        public string? speaker;
        public string? text;
    }
}
