using System.Diagnostics.CodeAnalysis;
using Game.Serialization;

namespace Game.Ui.UISystem;

/// <summary>How the server names a picture that lives in a content bundle.</summary>
public sealed class ImageRef(string? file, string? atlasInfo = null) : ISerializable
{
    /// <summary>A path whose last part is the asset's name; with an atlas, the picture's name in it.</summary>
    public string? file = file;

    /// <summary>The name of both the atlas and its bundle, if the picture is part of one.</summary>
    public string? spriteAtlasInfo = atlasInfo;

    public float xOffset;
    public float yOffset;

    public ImageRef() : this(null) { }

    /// <summary>Whether both name the same picture, wherever they place it.</summary>
    public static bool Equivalent(ImageRef? a, ImageRef? b) =>
        a is null || b is null ? a == b : a.file == b.file && a.spriteAtlasInfo == b.spriteAtlasInfo;

    public static bool IsNullOrEmpty([NotNullWhen(false)] ImageRef? image) => string.IsNullOrEmpty(image?.file);

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("file", ref file);
        s.Serialize("atlas_info", ref spriteAtlasInfo);
    }
}
