namespace Game.Ui;

/// <summary>The table of panels: where the scene of each class is, and when it is fetched and created.</summary>
public static class UIPanelMapping
{
    private static readonly OrderedDictionary<Type, PanelEntry> Entries = [];

    /// <summary>A type that has a row keeps it.</summary>
    public static void AddPanel(
        Type panelType, string bundleName, string sceneName,
        DownloadType dlType = DownloadType.OnDemand, InstantiationType instType = InstantiationType.OnDemand) =>
        Entries.TryAdd(panelType, new PanelEntry(panelType, dlType, instType, new(sceneName, bundleName.ToLowerInvariant())));

    /// <summary>Lets panels share one bundle, with one scene of the same name.</summary>
    /// <exception cref="KeyNotFoundException">One of them has no row.</exception>
    public static void Combine(DownloadType dlType, InstantiationType instType, string bundleName, params Type[] combines)
    {
        var name = bundleName.ToLowerInvariant();
        foreach (var type in combines)
        {
            Entries[type] = Entries[type] with
            {
                downloadType = dlType,
                instantiateType = instType,
                combinedSceneAndBundle = new(name, name),
            };
        }
    }

    public static PanelEntry? GetEntry(Type type) => Entries.GetValueOrDefault(type);

    /// <summary>All rows, in the order in which they were added.</summary>
    public static List<PanelEntry> GetEntryList() => [.. Entries.Values];

    /// <summary>Only what comes from a bundle can be loaded on demand.</summary>
    public static bool CanLoad(Type type)
    {
        if (GetEntry(type) is not { downloadType: not (DownloadType.ResourceTemplate or DownloadType.Included) } entry)
            return false;
        if (entry.loadingBundleName.Length > 0)
            return true;

        Log.Error("Bundle set to load from asset bundle without asset bundle name");
        return false;
    }

    /// <summary>The bundles that the start-up fetches without creating their panels.</summary>
    public static List<string> GetImmediateDownloadList() =>
    [
        .. Entries.Values
            .Where(entry => entry is { downloadType: DownloadType.Immediate, instantiateType: InstantiationType.OnDemand })
            .Select(entry => entry.loadingBundleName),
    ];

    /// <summary>
    /// Puts the loader in place, and creates the panels that exist from the start. After a failure, call it again.
    /// </summary>
    public static PanelSceneLoadProgress DownloadAndInstantiateImmediate()
    {
        var loader = ServiceManager.Resolve<AsyncPanelLoader>();
        var uiMgr = UIMgr.Current;
        List<ISceneLoadOperation> loads = [];
        foreach (var entry in Entries.Values)
        {
            if (entry.instantiateType != InstantiationType.Immediate || uiMgr.FindPanelIfExists(entry.systemType) is not null)
                continue;

            if (entry.downloadType == DownloadType.ResourceTemplate)
                Runtime.Assets.Load<Template>(entry.loadingBundleName).Instantiate();
            else if (entry.downloadType == DownloadType.Included)
                loads.Add(new IncludedSceneLoadOperation(entry.sceneName));
            else
                loads.Add(new AssetBundleSceneLoadOperation(loader.LoadSceneForPanel(entry.systemType)));
        }
        return new PanelSceneLoadProgress(loads);
    }

    internal static void Clear() => Entries.Clear();

    public readonly record struct SceneAndBundle(string sceneName, string bundleName);

    /// <summary>One row of the table.</summary>
    public sealed record PanelEntry(
        Type systemType, DownloadType downloadType, InstantiationType instantiateType, SceneAndBundle srcSceneAndBundle)
    {
        /// <summary>Takes the place of its own.</summary>
        public SceneAndBundle? combinedSceneAndBundle { get; init; }

        public string loadingBundleName => (combinedSceneAndBundle ?? srcSceneAndBundle).bundleName;

        public string sceneName => (combinedSceneAndBundle ?? srcSceneAndBundle).sceneName;
    }
}
