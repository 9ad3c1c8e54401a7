namespace Engine.Assets;

/// <summary>Files that assets are read from: a folder, or a packed bundle.</summary>
public interface IAssetSource
{
    /// <summary>Relative, with forward slashes and extensions. Nothing but these is ever opened.</summary>
    IEnumerable<string> Paths { get; }

    Stream Open(string path);

    /// <summary>Where a person would look for this file.</summary>
    string Locate(string path);
}

public sealed class FolderSource(string folder) : IAssetSource
{
    public IEnumerable<string> Paths => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'));

    public Stream Open(string path) => File.OpenRead(Locate(path));

    public string Locate(string path) => Path.Combine(folder, path);
}
