using System.Text;
using Engine.Assets;

namespace Tests.Shared;

/// <summary>Files that a test gives as texts, by their paths.</summary>
public sealed class TextSource(IReadOnlyDictionary<string, string> files) : IAssetSource
{
    public IEnumerable<string> Paths => files.Keys;

    public Stream Open(string path) => new MemoryStream(Encoding.UTF8.GetBytes(files[path]));

    public string Locate(string path) => path;
}
