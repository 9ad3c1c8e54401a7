using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>
/// Where the client finds the pictures and templates of a definition. All of it follows from the authored id, unless the
/// definition borrows another's room or skeleton.
/// </summary>
internal static class Art
{
    /// <summary>The key that this attribute names, or else the definition's own.</summary>
    public static string KeyOf(Source source, string attribute) => source.Optional(attribute) ?? source.Key;

    public static object CurrencyIcon(string key) => InAtlas(key, "currency_icon_atlas_info");

    public static object MaterialIcon(string key) => InAtlas($"icon_{key}", "ui_icons_general");

    public static object GeneratorIcon(string key) => InAtlas(key, "generator_icons");

    /// <summary>The client takes it from the room itself: in the name of a bundle, the stroke is an underscore.</summary>
    public static object RoomPicture(string key) => new { file = RoomPictureFile(key) };

    public static string RoomPictureFile(string key) => $"room/{key}";

    public static object EventPicture(string key) => InAtlas(key, "event_pictures");

    /// <summary>The backdrop of a set: the picture KEY of the bundle wall_KEY.</summary>
    public static object WallBackdrop(string key) => new { file = $"wall/{key}" };

    /// <summary>The client cuts it from the skeleton.</summary>
    public static object Portrait(string key) => new { file = Skeleton(key) };

    /// <summary>The skeleton of an agent or a costume: the name of both the bundle and the asset.</summary>
    public static string Skeleton(string key) => key;

    public static object Room(string key) => new { asset = key, bundle = $"room_{key}" };

    public static object Fight(string stageKey) => new { asset = stageKey, bundle = "shootout_configs" };

    public static object GeneralIcon(string name) => InAtlas(name, "ui_icons_general");

    public static object ParcelOpening(string look) => new { asset = look, bundle = "parcel" };

    /// <summary>The picture of a listing, and for an offer perhaps one that stands in front of the featured character.</summary>
    public static object ListingImages(string picture, string? foreground) =>
        new { large = GeneralIcon(picture), medium = foreground is null ? null : GeneralIcon(foreground) };

    private static object InAtlas(string name, string atlas) => new { file = name, atlas_info = atlas };
}
