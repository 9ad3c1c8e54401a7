namespace BundlePacker;

/// <summary>A fault in the authored content, at a file or folder.</summary>
public sealed class ContentException(string place, string message) : Exception(message)
{
    public string Place { get; } = place;
}
