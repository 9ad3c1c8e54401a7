/*
 * Turns one bundle's files into an archive and the sorted lists for the manifest. Pack parses the
 * XML files, counts those whose root is "scene" as scenes, and derives the dependencies from the
 * names they contain.
 */
namespace BundlePacker;

/// <summary>A finished archive, and what the manifest says about it.</summary>
internal sealed record PackedBundle(BundleSource Source, byte[] Archive, string[] Dependencies, string[] Assets, string[] Scenes)
{
    public string Name => Source.Name;

    public static PackedBundle Pack(BundleSource source, IReadOnlySet<string> allNames, References references)
    {
        var documents = source.Files
            .Where(file => Path.GetExtension(file.Key) == ".xml")
            .ToDictionary(file => file.Key, file => References.ReadXml(file.Value));
        var scenes = documents.Where(document => document.Value.Name == "scene").Select(document => document.Key);
        // The bundle's own name is left out because Packer.RejectCycles would take it for a ring
        // of one.
        var named = references.FirstSegments(documents.Values).Where(name => name != source.Name && allNames.Contains(name));

        return new PackedBundle(
            source,
            BundlePacker.Archive.Write(source.Files.Select(file => (file.Key, File.ReadAllBytes(file.Value)))),
            Sorted(named),
            Sorted(source.Files.Keys.Select(WithoutExtension)),
            Sorted(scenes.Select(WithoutExtension)));
    }

    private static string WithoutExtension(string path) => Path.ChangeExtension(path, null);

    /// <summary>
    /// Without their extensions "a.png" and "a.xml" are both "a", so duplicates are dropped.
    /// </summary>
    private static string[] Sorted(IEnumerable<string> names) => [.. names.Distinct().Order(StringComparer.Ordinal)];
}
