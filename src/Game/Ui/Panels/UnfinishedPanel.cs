using Game.Bundles;

namespace Game.Ui;

/// <summary>
/// A panel that has only its frame so far, and can only be closed. Its scene is made from a template of the bundle "unfinished",
/// which shows in the manifest: so the game knows without loading it, and the mark goes when the scene is replaced.
/// </summary>
public abstract class UnfinishedPanel : UIPanel
{
    private const string Bundle = "unfinished";

    /// <summary>An entry that leads to such a panel stays hidden.</summary>
    public static bool Is<T>() where T : UIPanel => Is(typeof(T));

    /// <inheritdoc cref="Is{T}"/>
    public static bool Is(Type panelType) =>
        UIPanelMapping.GetEntry(panelType) is { } entry
        && ServiceManager.Find<AssetBundleManager>()?.assetBundleManifest is { } manifest
        && manifest.GetAllDependencies(entry.loadingBundleName).Contains(Bundle);
}
