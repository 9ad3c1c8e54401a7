using Game.Bundles;

namespace Game.Framework;

/// <summary>The small files in which the content server says which content, and which clients, are current.</summary>
internal static class VersionFiles
{
    public const string NotConfiguredNote = "No asset version url, falling back...";

    private const string BaseAddressKey = "asset_version_url";

    /// <summary>The address of this platform's file of that name; null if the configuration has no such files.</summary>
    public static string? AddressOf(string name) => ConfigDatabase.HasKey(BaseAddressKey)
        ? $"{ConfigDatabase.GetString(BaseAddressKey)}{AssetBundleManager.GetPlatformFolderForAssetBundles()}_{name}.txt"
        : null;
}
