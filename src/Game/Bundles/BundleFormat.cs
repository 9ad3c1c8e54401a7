using System.Security.Cryptography;

namespace Game.Bundles;

/// <summary>What the packer and the game agree on. The packer compiles this file too.</summary>
internal static class BundleFormat
{
    /// <summary>The one asset of a manifest bundle.</summary>
    public const string ManifestAsset = "AssetBundleManifest";

    public const string ManifestExtension = ".manifest";

    public const string ManifestFile = ManifestAsset + ManifestExtension;

    public const string NameRule = "up to 100 letters, digits, '_' and '-'";

    /// <summary>Each is the name of a folder of bundles, and of the manifest bundle in it.</summary>
    public static readonly IReadOnlyList<string> Variants = ["ld", "sd", "hd", "xd"];

    /// <summary>A name becomes part of addresses and of paths in the cache, so it must not be able to leave them.</summary>
    public static bool IsValidName(string name) =>
        name.Length is > 0 and <= 100
        && name.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-')
        && !Variants.Contains(name);

    /// <summary>The first 128 bits of the archive's SHA-256, as 32 hexadecimal digits.</summary>
    public static string HashOf(ReadOnlySpan<byte> archive) => Convert.ToHexStringLower(SHA256.HashData(archive), 0, 16);
}
