namespace Game.Bundles;

/// <summary>Where on the content server this build finds its bundles. Start-up fills it in.</summary>
public sealed class AssetConfig
{
    /// <summary>The base address, ending with "/".</summary>
    public string? assetServer { get; set; }

    public string? clientVersion { get; set; }
    public string? assetBundleVersion { get; set; }

    /// <summary>Carried along only: a cache that is keyed by content hash never needs clearing.</summary>
    public int assetForceCacheClearId { get; set; }
}
