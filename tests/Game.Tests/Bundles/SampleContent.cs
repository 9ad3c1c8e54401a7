using BundlePacker;

namespace Game.Tests.Bundles;

/// <summary>A content folder of a test's own, in a temporary place.</summary>
internal sealed class SampleContent : IDisposable
{
    public string Root { get; } = Directory.CreateTempSubdirectory("bundles-").FullName;

    public string PathOf(string file) => Path.Combine(Root, "content", file);

    public void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(file))!);
        File.WriteAllText(PathOf(file), text);
    }

    /// <summary>Packs into a folder below <see cref="Root"/>, and gives its full path.</summary>
    public string PackInto(string folder)
    {
        var output = Path.Combine(Root, folder);
        Packer.Pack(PathOf(""), output);
        return output;
    }

    public void Dispose() => Directory.Delete(Root, recursive: true);
}
