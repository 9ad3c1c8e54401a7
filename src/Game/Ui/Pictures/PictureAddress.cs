using Engine.Assets;
using Engine.Drawing;
using Engine.Skeletons;
using Game.Ui.UISystem;

namespace Game.Ui;

/// <summary>Where the picture of an <see cref="ImageRef"/> is: an asset of a bundle, or a part of that asset.</summary>
/// <param name="Part">Null unless the asset is an atlas.</param>
public readonly record struct PictureAddress(string Bundle, string Asset, string? Part)
{
    /// <summary>
    /// Translates a reference. Without an atlas, "Icons/Currency/Gold" is the asset "Gold" of the bundle "icons_currency_gold".
    /// </summary>
    public static PictureAddress Of(ImageRef image)
    {
        var file = image.file ?? "";
        return image.spriteAtlasInfo is { Length: > 0 } atlas
            ? new PictureAddress(atlas, atlas, file)
            : new PictureAddress(
                file.TrimStart('/').Replace('/', '_').ToLowerInvariant(), file[(file.LastIndexOf('/') + 1)..], null);
    }

    public static bool IsAtlas(Asset asset) => asset is SpriteAtlasInfo or Picture;

    /// <summary>The asset, if its bundle is mounted.</summary>
    public Asset? FindMounted() => Runtime.Assets.Find($"{Bundle}/{Asset}");

    /// <summary>A character stands for its portrait and a room for its picture, so that neither is stored twice.</summary>
    public Picture? PictureIn(Asset? asset) => (asset, Part) switch
    {
        (SpriteAtlasInfo atlas, { } name) => atlas.Find(name),
        (Picture sheet, { } name) => sheet.Part(name),
        (Picture whole, null) => whole,
        (Skeleton character, null) => character.Portrait,
        (Template room, null) => room.Root.Get<LayeredImage>()?.Picture,
        _ => null,
    };
}
