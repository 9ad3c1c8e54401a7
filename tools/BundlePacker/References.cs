using System.Xml;
using System.Xml.Linq;

namespace BundlePacker;

/// <summary>
/// Finds what authored files name, also by way of the built-in templates that they use: the kit has its icons in a
/// bundle.
/// </summary>
internal sealed class References(string content)
{
    private static readonly char[] ListSeparators = [' ', '\t', '\r', '\n', ',', ';'];

    private readonly Dictionary<string, string[]> _namedByBuiltIn = ReadBuiltIn(Path.Combine(content, "resources"));

    public static XElement ReadXml(string file)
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

    /// <summary>Of all names, what stands before the first slash: a bundle, if there is one of that name.</summary>
    public IEnumerable<string> FirstSegments(IEnumerable<XElement> documents)
    {
        var pending = new Stack<string>(documents.SelectMany(NamesIn));
        var seen = new HashSet<string>();
        while (pending.TryPop(out var name))
        {
            if (seen.Add(name) && _namedByBuiltIn.TryGetValue(name, out var further))
                Array.ForEach(further, pending.Push);
        }
        return seen.Select(name => name[..name.IndexOf('/')]);
    }

    /// <summary>Authored files name an asset as "bundle/path/name", alone or in a list.</summary>
    private static IEnumerable<string> NamesIn(XElement root) =>
        root.DescendantsAndSelf().Attributes().Select(attribute => attribute.Value)
            .Concat(root.DescendantNodes().OfType<XText>().Select(text => text.Value))
            .SelectMany(value => value.Split(ListSeparators))
            .Where(word => word.Contains('/'));

    private static Dictionary<string, string[]> ReadBuiltIn(string folder) =>
        (Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories) : []).ToDictionary(
            file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'),
            file => NamesIn(ReadXml(file)).ToArray(),
            StringComparer.OrdinalIgnoreCase);
}
