using System.Collections;
using System.Text;
using Engine.Assets;

namespace Game.Bundles;

/// <summary>
/// Makes content bundles available by name. Every load returns an operation that a routine can wait for, and that keeps the
/// bundle in memory until its <see cref="AssetBundleLoadOperation.Unload"/> is called. Failures are logged, never thrown.
/// </summary>
public sealed partial class AssetBundleManager : Component
{
    private const string NoBaseUrl = "baseDownloadUrl not provided";

    private readonly List<AssetBundleLoadOperation> _inProgressOperations = [];

    public bool isLoading => _downloadingWWW.Count > 0 || _inProgressOperations.Count > 0;

    /// <summary>
    /// A loaded asset as a <typeparamref name="T"/>. A template also stands for its root and for the root's components.
    /// </summary>
    public static T? ConvertObject<T>(object? asset) where T : class => asset switch
    {
        T same => same,
        Template template => ConvertObject<T>(template.Root),
        SceneObject root => root.Get<T>(),
        _ => null,
    };

    public static T?[] ConvertObjects<T>(IEnumerable<object?> assets) where T : class => [.. assets.Select(ConvertObject<T>)];

    public AssetBundleLoadOperation LoadAssetBundle(string bundleName) =>
        Load(new AssetBundleLoadAssetBundleOperation(bundleName));

    public AssetBundleLoadOperation LoadAssetBundleWithoutDependencies(string bundleName)
    {
        DownloadBundleInternal(bundleName, isManifest: false);
        return Track(new AssetBundleLoadAssetBundleWithoutDependenciesOperation(bundleName));
    }

    /// <summary>Null without a bundle name, and before <see cref="Init"/>.</summary>
    public AssetBundleLoadAssetOperation? LoadAssetAsync(string? bundleName, string? assetName)
    {
        if (!string.IsNullOrEmpty(bundleName))
            return CheckBaseUrl() ? Load(new AssetBundleLoadAssetOperationFull(bundleName, assetName ?? "")) : null;

        Log.Error($"LoadAssetAsync There is no asset with name \"{assetName}\" in {bundleName}");
        return null;
    }

    /// <summary>Null before <see cref="Init"/>.</summary>
    public AssetBundleLoadLevelOperation? LoadLevelAsync(string bundleName, string levelName, bool isAdditive) =>
        CheckBaseUrl() ? Load(new AssetBundleLoadLevelOperation(bundleName, levelName, isAdditive)) : null;

    public AssetBundleLoadOperation LoadAllLevelsAsyncAddative(string bundleName) =>
        Load(new AssetBundleLoadAllScenesOperation(bundleName));

    /// <summary>Fills <paramref name="result"/> with every such asset of the bundle, which then stays loaded for good.</summary>
    public IEnumerator LoadAllFromAssetBundle<T>(string bundleName, List<T>? result) where T : class
    {
        result?.Clear();
        var operation = LoadAssetBundle(bundleName);
        yield return operation;

        if (GetLoadedAssetBundle(bundleName, out var error) is not { } loaded || error is not null)
            yield break;

        List<Asset> assets = [];
        var start = Time.RealSinceStart;
        foreach (var asset in loaded.m_AssetBundle.LoadAllAssets())
        {
            assets.Add(asset);
            if (!IsOverBudget(start))
                continue;

            yield return null;
            start = Time.RealSinceStart;
        }

        result?.AddRange(ConvertObjects<T>(assets).OfType<T>());
    }

    public IReadOnlyCollection<string> GetAllAssetBundleNames() => assetBundleManifest?.GetAllAssetBundles() ?? [];

    public bool AssetBundleExists(string name) => HashOf(name).IsValid;

    public bool ExistsAndBundleIsDownloaded(string bundleName, string assetName) =>
        GetLoadedAssetBundle(bundleName, out _)?.m_AssetBundle.Contains(assetName) == true;

    public List<string> GetActivelyLoadedBundlesDebug() => [.. _loadedAssetBundles.Keys];

    public string PrintLoadingState()
    {
        var state = new StringBuilder("DownloadingWWW\n");
        foreach (var record in _downloadingWWW)
            state.Append($"{record}\n");
        state.Append("InProgress\n");
        foreach (var operation in _inProgressOperations)
            state.Append(operation.PrintState());
        return state.ToString();
    }

    // The manifest, and whatever else the game reads from bundles, are kinds of assets that the engine must know of.
    protected override void OnCreated() => TypeCatalog.Register(typeof(AssetBundleManager).Assembly);

    protected override void OnFrame()
    {
        HandleDownloads();
        StartQueuedDownloads();
        DriveOperations();
        ReleaseBundles();
    }

    protected override void OnDestroyed() => UnloadAllBundles();

    /// <summary>Whether work that began at that time has used up its share of the frame, in whole milliseconds.</summary>
    private static bool IsOverBudget(double start) => Math.Floor((Time.RealSinceStart - start) * 1000) > maxMsPerFrame;

    private bool CheckBaseUrl()
    {
        if (!string.IsNullOrEmpty(baseDownloadUrl))
            return true;
        Log.Error(NoBaseUrl);
        return false;
    }

    private T Load<T>(T operation) where T : AssetBundleLoadOperation
    {
        LoadAssetBundleInternal(operation.bundleName);
        return Track(operation);
    }

    private T Track<T>(T operation) where T : AssetBundleLoadOperation
    {
        operation.Manager = this;
        _inProgressOperations.Add(operation);
        return operation;
    }

    /// <summary>Decoding assets can take several frames' time, so it stops for this frame once its share is used up.</summary>
    private void DriveOperations()
    {
        var start = Time.RealSinceStart;
        for (var index = 0; index < _inProgressOperations.Count;)
        {
            if (_inProgressOperations[index].Update(this))
            {
                index++;
                continue;
            }

            _inProgressOperations.RemoveAt(index);
            if (IsOverBudget(start))
                return;
        }
    }
}
