/*
 * Debug commands for content bundles and textures: each takes the typed words and returns its
 * reply as a string. Most of the bundle commands go through the bundle manager, while ASSETVARIANT
 * stores an override in the configuration. HAMMER only checks its input and starts a coroutine,
 * which then loads and unloads on its own and reports to the log and the console. PINK hands its
 * filter to an overlay that stays on the screen after the command has returned.
 */
using System.Collections;
using Game.Bundles;

namespace Game.DevConsole;

/// <summary>Commands for debugging content bundles and pictures.</summary>
[VexorConsoleCommandProvider]
public sealed class SerializationConsoleCommands
{
    private const string SpewIsOff = "Asset Bundle Spew is not on";

    /// <summary>The words of ASSETVARIANT, from the stored value -1 on.</summary>
    private static readonly string[] Variants = ["none", "ld", "sd", "hd", "xd"];

    /// <summary>
    /// Resolved at each use and not kept, so a running hammer asks the service manager again in
    /// every round.
    /// </summary>
    private static AssetBundleManager Bundles => ServiceManager.Resolve<AssetBundleManager>();

    [VexorConsoleCommand("TEXTURES", "Lists (some of) the textures in memory", "TEXTURES")]
    public string ListTextures(string[] args)
    {
        var rasters = Runtime.Renderer.Rasters.List();
        return string.Concat(rasters.Select(raster => $"{raster.Name} ({raster.Width}x{raster.Height}) {raster.Format}\n"))
            + $"{rasters.Count} textures found";
    }

    [VexorConsoleCommand("PRINTLOADINGSTATE", "Print the asset bundle loading state", "PRINTLOADSTATE")]
    public string PrintLoadingState(string[] args) => Bundles.PrintLoadingState();

    [VexorConsoleCommand("ASSETVARIANT", "Set asset bundle variant override for this client",
        "ASSETVARIANT [none,ld,sd,hd,xd, empty to get current]")]
    public string AssetVariantCommand(string[] args)
    {
        // Reports the level that the manager holds, not the override in the configuration, and
        // changes nothing.
        if (args is [])
            return "Variant = " + AssetBundleManager.variantLevel.ToString().ToUpperInvariant();
        // The match is case-sensitive, so "hd" is accepted and "HD" gets the help text. Words
        // after the first are ignored.
        if (args is not [var word, ..] || !Variants.Contains(word))
            return VexorConsole.Current.Help("ASSETVARIANT");
        if (!ConfigDatabase.HasKey(AssetBundleManager.VariantOverrideKey))
            return "This configuration has no variant override; config-dev has.";

        // The stored value is the position less one: "none" at 0 gives -1, "hd" at 3 gives 2.
        // Reordering the array would therefore change what values already stored mean. The check
        // above ensures that the word is found.
        ConfigDatabase.SetInt(AssetBundleManager.VariantOverrideKey, Array.IndexOf(Variants, word) - 1, persist: true);
        return "Set override to " + word;
    }

    [VexorConsoleCommand("ASSETBUNDLES_SHOW", "Show all asset bundles loaded up until this point", "ASSETBUNDLES_SHOW")]
    public string AssetBundlesShow(string[] args) => SpewIsOff;

    [VexorConsoleCommand("ASSETBUNDLES_CLEAR", "Clear loaded asset bundle list", "ASSETBUNDLES_CLEAR")]
    public string AssetBundlesClear(string[] args) => SpewIsOff;

    [VexorConsoleCommand(["CLEAR-CACHE", "CC"], "Clears the cached asset bundles on disk", "CLEAR-CACHE")]
    public string ClearCache(string[] args)
    {
        BundleCache.OfUser.Clear();
        return "asset bundle cache cleared";
    }

    [VexorConsoleCommand("HAMMER", "Hammer asset bundle loads and unloads", "HAMMER [bundle [asset]]")]
    public string AssetHammer(string[] args)
    {
        // "HAMMER a b" loads asset b of bundle a, and "HAMMER a" loads the asset named like its
        // bundle. Without words the bundle comes from the configuration.
        var bundle = args.FirstOrDefault() ?? ConfigDatabase.GetString("hammer_bundle");
        var asset = args.ElementAtOrDefault(1) ?? bundle;
        if (!Bundles.AssetBundleExists(bundle))
            return $"There is no bundle {bundle}.";

        ServiceManager.Resolve<CoroutineService>().StartRoutine(RunAssetHammer(bundle, asset));
        return $"starting asset hammer for {bundle} {asset}";
    }

    [VexorConsoleCommand("PINK",
        "Debug Pink textures.  show game objects and asset bundles with filter. \"Pink *\" lists all asset bundles, "
        + "\"Pink room\" those whose names contain \"room\".",
        "PINK")]
    public string Pink(string[] args)
    {
        const string template = "console/pink";
        // With a filter the display is reused or created, and stays open however often this runs.
        // Without one, a second PINK removes it.
        if (args is [var filter, ..])
            (Overlay.Find<PinkTrackerDisplay>() ?? Overlay.Create<PinkTrackerDisplay>(template)).ShowBundles(filter);
        else
            Overlay.Toggle<PinkTrackerDisplay>(template);
        return "";
    }

    /// <summary>Runs until the game restarts, or a load fails.</summary>
    private static IEnumerator RunAssetHammer(string bundle, string asset)
    {
        while (Bundles.LoadAssetAsync(bundle, asset) is { } load)
        {
            // Waits for the load to finish. The asset is then taken before the load is unloaded,
            // and a null asset ends the loop.
            yield return load;
            var loaded = load.GetAsset<Engine.Assets.Asset>();
            load.Unload();
            if (loaded is null)
                break;

            Log.Info(loaded.Name);
            // Lets a frame pass before the next round.
            yield return null;
        }
        VexorConsole.Current.Log($"The asset hammer has stopped: {bundle} {asset} cannot be loaded.");
    }
}
