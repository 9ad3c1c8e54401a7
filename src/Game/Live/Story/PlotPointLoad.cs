using Game.Bundles;

namespace Game.Live;

/// <summary>The running or finished loads of a script and of its translation into the current language.</summary>
public sealed record PlotPointLoad(AssetBundleLoadAssetOperation? plotpoint, AssetBundleLoadAssetOperation? translation)
{
    public static PlotPointLoad Create(AssetBundleReference reference) =>
        new(reference.Load(), PlotPointTranslation.TryCreateLoad(reference.bundle ?? "", LanguageManager.CurrentLanguage));

    /// <summary>Hands these loads over, together with that of the player's scene.</summary>
    public PlotPointLoadWithScene WithScene(AssetBundleLoadLevelOperation? sceneLoad) => new(this, sceneLoad);

    public void Unload()
    {
        plotpoint?.Unload();
        translation?.Unload();
    }
}

/// <summary>All that playing one plot point has to load.</summary>
public sealed class PlotPointLoadWithScene(PlotPointLoad load, AssetBundleLoadLevelOperation? scene)
    : Interlude(scene, load.plotpoint, load.translation)
{
    /// <summary>Null until it is loaded, and after a failure.</summary>
    public PlotPointScript? Script => load.plotpoint?.GetAsset<PlotPointScript>();

    /// <inheritdoc cref="Script"/>
    public PlotPointTranslation? Translation => load.translation?.GetAsset<PlotPointTranslation>();
}
