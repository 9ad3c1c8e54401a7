using System.Xml;
using System.Xml.Linq;

namespace Engine.Assets;

/// <summary>One file of a mounted source.</summary>
/// <param name="Name">The name of its asset.</param>
/// <param name="Path">Within the source, with its extension.</param>
public sealed record AssetFile(string Name, IAssetSource Source, string Path)
{
    public string Extension => System.IO.Path.GetExtension(Path);

    public string Location => Source.Locate(Path);

    public Stream Open() => Source.Open(Path);

    /// <summary>Do not change them: a source that holds its files in memory may give out its own array.</summary>
    public byte[] ReadBytes()
    {
        using var stream = Open();
        if (stream is MemoryStream held && held.TryGetBuffer(out var whole) && whole.Count == whole.Array!.Length)
            return whole.Array;

        using var bytes = new MemoryStream();
        stream.CopyTo(bytes);
        return bytes.ToArray();
    }

    public string ReadText()
    {
        using var reader = new StreamReader(Open());
        return reader.ReadToEnd();
    }

    /// <summary>The root element. Every node in it knows its file and line, for <see cref="ContentError.At"/>.</summary>
    public XElement ReadXml()
    {
        try
        {
            using var stream = Open();
            using var reader =
                XmlReader.Create(stream, new XmlReaderSettings { IgnoreWhitespace = true, IgnoreComments = true });
            var document = XDocument.Load(reader, LoadOptions.SetLineInfo);
            document.AddAnnotation(this);
            return document.Root!;
        }
        catch (XmlException problem)
        {
            throw new ContentException(new ContentError(Location, problem.LineNumber, problem.Message));
        }
    }
}
