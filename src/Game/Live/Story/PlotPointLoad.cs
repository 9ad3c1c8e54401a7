using Game.Bundles;

namespace Game.Live;

/// <summary>The running or finished loads of a script and of its translation into the current language.</summary>
public sealed record PlotPointLoad(AssetBundleLoadAssetOperation? plotpoint, AssetBundleLoadAssetOperation? translation)
{
    public static PlotPointLoad Create(AssetBundleReference reference) =>
        new(reference.Load(), PlotPointTranslation.TryCreateLoad(reference.bundle ?? "", LanguageManager.CurrentLanguage));

    public void Unload()
    {
        plotpoint?.Unload();
        translation?.Unload();
    }
}
