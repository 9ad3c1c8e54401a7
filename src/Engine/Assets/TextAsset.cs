namespace Engine.Assets;

/// <summary>A file of text, as it stands.</summary>
public sealed class TextAsset(string text) : Asset, IFileAsset<TextAsset>
{
    public static string[] Extensions { get; } = [".txt", ".json", ""];

    public string Text => text;

    public static TextAsset Read(AssetFile file) => new(file.ReadText());
}
