namespace Engine.Assets;

/// <summary>Something that is loaded by name. While it stays loaded, everybody who asks gets the same instance.</summary>
public abstract class Asset
{
    /// <summary>The name by which it was asked for: "bundle/folder/file", without the extension.</summary>
    public string Name { get; set; } = "";

    public override string ToString() => Name;

    /// <summary>What "name#part" stands for, in a file that holds several things.</summary>
    protected internal virtual Asset? FindPart(string part) => null;

    /// <summary>Its source was unmounted. Objects may still refer to it, and must not crash when they use it.</summary>
    protected internal virtual void OnUnloaded() { }
}

/// <summary>Says how a kind of asset, with all its subclasses, is read from a file.</summary>
public interface IFileAsset<TSelf> where TSelf : Asset, IFileAsset<TSelf>
{
    /// <summary>The file extensions with their dot, in the order in which they are tried.</summary>
    static abstract string[] Extensions { get; }

    /// <summary>What stands in for a file that is missing or damaged. Where there is none, that is an error.</summary>
    static virtual TSelf? Placeholder => null;

    static abstract TSelf Read(AssetFile file);
}
