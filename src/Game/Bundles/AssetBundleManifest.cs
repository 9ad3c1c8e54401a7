using Engine.Assets;
using Game.Serialization;

namespace Game.Bundles;

/// <summary>Which bundles there are, their content hashes, and what each depends on.</summary>
public sealed class AssetBundleManifest : Asset, IFileAsset<AssetBundleManifest>
{
    private readonly Dictionary<string, Entry> _bundles;

    private AssetBundleManifest(string variant, Dictionary<string, Entry> bundles)
    {
        ArchiveVariant = variant;
        _bundles = bundles;
    }

    public static string[] Extensions { get; } = [BundleFormat.ManifestExtension];

    /// <summary>The variant whose folder holds the archives. Variants that do not differ share one folder.</summary>
    public string ArchiveVariant { get; }

    public static AssetBundleManifest Read(AssetFile file) => Parse(file.ReadBytes());

    /// <summary>Reads a manifest whole or not at all: it may come from a server, and its names end up in paths.</summary>
    /// <exception cref="InvalidDataException">It is not a sound manifest.</exception>
    public static AssetBundleManifest Parse(byte[] json)
    {
        if (Json.Deserialize(json) is not ArrayDict root || root["bundles"] is not List<object?> entries)
            throw new InvalidDataException("expected a JSON object with a list of \"bundles\"");
        if (root["variant"] is not string variant || !BundleFormat.Variants.Contains(variant))
            throw new InvalidDataException($"expected a \"variant\" out of {string.Join(", ", BundleFormat.Variants)}");

        var bundles = new Dictionary<string, Entry>();
        foreach (var entry in entries.Select(ReadEntry))
        {
            if (!bundles.TryAdd(entry.Name, entry))
                throw new InvalidDataException($"{entry.Name} is listed twice");
        }
        foreach (var entry in bundles.Values)
        {
            if (Array.Find(entry.Dependencies, name => !bundles.ContainsKey(name)) is { } missing)
                throw new InvalidDataException($"{entry.Name} depends on {missing}, which is not listed");
        }
        return new AssetBundleManifest(variant, bundles);
    }

    public IReadOnlyCollection<string> GetAllAssetBundles() => _bundles.Keys;

    /// <summary>Not valid for a bundle that is not listed.</summary>
    public Hash128 GetAssetBundleHash(string bundleName) => _bundles.GetValueOrDefault(bundleName)?.Hash ?? default;

    /// <summary>Direct and indirect dependencies, each once, the nearest first.</summary>
    public string[] GetAllDependencies(string bundleName)
    {
        if (!_bundles.ContainsKey(bundleName))
            return [];

        List<string> found = [bundleName];
        HashSet<string> seen = [bundleName];
        for (var i = 0; i < found.Count; i++)
            found.AddRange(_bundles[found[i]].Dependencies.Where(seen.Add));
        return [.. found.Skip(1)];
    }

    /// <summary>The paths inside the bundle, without extension.</summary>
    public IReadOnlyList<string> GetScenes(string bundleName) => _bundles.GetValueOrDefault(bundleName)?.Scenes ?? [];

    private static Entry ReadEntry(object? node)
    {
        if (node is not ArrayDict entry || entry["name"] is not string name || !BundleFormat.IsValidName(name))
            throw new InvalidDataException($"expected every bundle to have a \"name\" of {BundleFormat.NameRule}");
        if (Hash128.Parse(entry["hash"] as string) is not { IsValid: true } hash)
            throw new InvalidDataException($"expected {name} to have a \"hash\" of 32 hexadecimal digits");
        return new Entry(name, hash, Names("dependencies"), Names("scenes"));

        string[] Names(string key) => entry[key] switch
        {
            null => [],
            List<object?> names when names.TrueForAll(other => other is string) => [.. names.Cast<string>()],
            _ => throw new InvalidDataException($"expected {name} to have a list of names as its \"{key}\""),
        };
    }

    private sealed record Entry(string Name, Hash128 Hash, string[] Dependencies, string[] Scenes);
}
