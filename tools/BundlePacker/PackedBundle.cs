using System.Xml;
using System.Xml.Linq;

namespace BundlePacker;

/// <summary>A finished archive, and what the manifest says about it.</summary>
internal sealed record PackedBundle(BundleSource Source, byte[] Archive, string[] Dependencies, string[] Assets, string[] Scenes)
{
    private static readonly char[] ListSeparators = [' ', '\t', '\r', '\n', ',', ';'];

    public string Name => Source.Name;

    public static PackedBundle Pack(BundleSource source, IReadOnlySet<string> allNames)
    {
        var documents = source.Files
            .Where(file => Path.GetExtension(file.Key) == ".xml")
            .ToDictionary(file => file.Key, file => ReadXml(file.Value));
        var scenes = documents.Where(document => document.Value.Name == "scene").Select(document => document.Key);
        var named = documents.Values.SelectMany(FirstSegments).Where(name => name != source.Name && allNames.Contains(name));

        return new PackedBundle(
            source,
            BundlePacker.Archive.Write(source.Files.Select(file => (file.Key, File.ReadAllBytes(file.Value)))),
            Sorted(named),
            Sorted(source.Files.Keys.Select(WithoutExtension)),
            Sorted(scenes.Select(WithoutExtension)));
    }

    /// <summary>Authored files name an asset as "bundle/path/name", alone or in a list.</summary>
    private static IEnumerable<string> FirstSegments(XElement root) =>
        root.DescendantsAndSelf().Attributes().Select(attribute => attribute.Value)
            .Concat(root.DescendantNodes().OfType<XText>().Select(text => text.Value))
            .SelectMany(value => value.Split(ListSeparators))
            .Where(word => word.Contains('/'))
            .Select(word => word[..word.IndexOf('/')]);

    private static XElement ReadXml(string file)
    {
        try
        {
            return XElement.Load(file);
        }
        catch (XmlException error)
        {
            throw new ContentException($"{file}({error.LineNumber},{error.LinePosition})", error.Message);
        }
    }

    private static string WithoutExtension(string path) => Path.ChangeExtension(path, null);

    private static string[] Sorted(IEnumerable<string> names) => [.. names.Distinct().Order(StringComparer.Ordinal)];
}
