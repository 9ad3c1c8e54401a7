using System.Collections;
using System.Runtime.InteropServices;
using Engine.Platform;

namespace Game.Bundles;

// Where bundles come from: the complete copy beside the program if there is one, else the content server.
public sealed partial class AssetBundleManager
{
    /// <summary>The quality of the content. A member's name is that of its folder and of its manifest bundle.</summary>
    public enum BundleVariantLevel
    {
        ld,
        sd,
        hd,
        xd,
        numVariants,
    }

    internal const string VariantOverrideKey = "asset_variant_override";

    private static BundleVariantLevel _variantLevel = BundleVariantLevel.hd;

    private InlineBundleLibrary? _inlineBundles;

    /// <summary>Reads as the configuration's override where there is one; addresses always use the level that was set.</summary>
    public static BundleVariantLevel variantLevel
    {
        get => ConfiguredVariant ?? _variantLevel;
        set => _variantLevel = value;
    }

    /// <summary>The folder that holds the shipped copies.</summary>
    public string StreamingAssetsPath { get; set; } = ContentFolder.Shipped;

    public string? baseDownloadUrl { get; set; }
    public string? inlineDownloadUrl { get; set; }

    /// <summary>Whether the manifest is there. Loads that are made earlier never finish.</summary>
    public bool isReady { get; private set; }

    /// <summary>Why the last <see cref="Init"/> will not make the manager ready. It may be called again.</summary>
    public string? InitError { get; internal set; }

    public AssetBundleManifest? assetBundleManifest
    {
        get;
        set
        {
            if (value is null)
                Log.Error("null asset bundle manifest not allowed");
            else
                (field, isReady) = (value, true);
        }
    }

    /// <summary>Null if the configuration has no override, or one that is no variant.</summary>
    internal static BundleVariantLevel? ConfiguredVariant =>
        ConfigDatabase.HasKey(VariantOverrideKey)
        && ConfigDatabase.GetInt(VariantOverrideKey) is >= 0 and < (int)BundleVariantLevel.numVariants and var level
            ? (BundleVariantLevel)level
            : null;

    private static string VariantName => _variantLevel.ToString();

    public static string? GetPlatformFolderForAssetBundles() => GetPlatformFolderForAssetBundles(
        OperatingSystem.IsWindows() ? OSPlatform.Windows : OperatingSystem.IsMacOS() ? OSPlatform.OSX : OSPlatform.Linux);

    public static string? GetPlatformFolderForAssetBundles(OSPlatform platform) => platform.ToString().ToUpperInvariant() switch
    {
        "LINUX" => "linux64",
        "WINDOWS" => "win64",
        "OSX" => "osx",
        "ANDROID" => "android",
        "IOS" => "ios",
        "BROWSER" => "webgl",
        _ => null,
    };

    public static IEnumerator WaitUntilReady()
    {
        while (!ServiceManager.Exists<AssetBundleManager>())
            yield return null;

        var manager = ServiceManager.Resolve<AssetBundleManager>();
        while (!manager.isReady)
            yield return null;
    }

    /// <summary>Finds the source and loads its manifest. It ends in <see cref="isReady"/> or <see cref="InitError"/>.</summary>
    public void Init(AssetConfig config)
    {
        InitError = null;
        StartRoutine(InitFromStreamingAssetOrServer(config));
    }

    public void InitDownloadPath(AssetConfig config, bool useStreamingAssets)
    {
        var shipped = new Uri(StreamingAssetsPath).AbsoluteUri;
        var platform = GetPlatformFolderForAssetBundles();
        if (useStreamingAssets)
        {
            baseDownloadUrl = $"{shipped}/{platform}/asset_bundles/{VariantName}/";
            return;
        }
        var version = $"{config.clientVersion}/{config.assetBundleVersion}";
        baseDownloadUrl = $"{config.assetServer}bundles/{platform}/{version}/{VariantName}/";
        inlineDownloadUrl = $"{shipped}/inline/";
    }

    /// <summary>Whether loading the bundle would need the network.</summary>
    public bool IsBundleUncached(string name)
    {
        if (AssetBundleExists(name))
            return !IsOnDisk(name);

        Log.Warning(NotInManifest(name));
        return false;
    }

    private static string NotInManifest(string name) => $"{name} is not in the manifest";

    private IEnumerator InitFromStreamingAssetOrServer(AssetConfig config)
    {
        InitDownloadPath(config, useStreamingAssets: true);
        using var localManifest = WebRequest.Get(baseDownloadUrl + VariantName);
        yield return localManifest;

        var hasLocalCopy = localManifest.Error is null;
        InitDownloadPath(config, hasLocalCopy);
        _inlineBundles = hasLocalCopy ? null : LoadInlineBundleLibrary();
        DownloadBundleInternal(VariantName, isManifest: true);
        Track(new AssetBundleLoadManifestOperation(VariantName, BundleFormat.ManifestAsset));
    }

    private Hash128 HashOf(string bundleName) => assetBundleManifest?.GetAssetBundleHash(bundleName) ?? default;

    private bool IsInline(string bundleName) =>
        _inlineBundles?.ContainsAndNewest(variantLevel, bundleName, HashOf(bundleName)) == true;

    private bool IsOnDisk(string bundleName) =>
        BundleRequest.IsLocal(baseDownloadUrl)
        || IsInline(bundleName)
        || BundleCache.OfUser.Holds(bundleName, HashOf(bundleName));

    /// <summary>The address of the folder that holds the bundle, or null if there is none.</summary>
    private string? GetDownloadUrlForBundle(string bundleName)
    {
        if (assetBundleManifest is not { } manifest)
        {
            Log.Warning("assetBundleManifest was null");
            return null;
        }
        if (!AssetBundleExists(bundleName))
        {
            _downloadingErrors[bundleName] = NotInManifest(bundleName);
            return null;
        }

        if (IsInline(bundleName))
            return inlineDownloadUrl + _inlineBundles!.Get(variantLevel)[bundleName].variantPath;
        return manifest.ArchiveVariant == VariantName
            ? baseDownloadUrl ?? ""
            : $"{baseDownloadUrl}../{manifest.ArchiveVariant}/";
    }
}
