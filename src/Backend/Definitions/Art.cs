namespace Backend.Definitions;

/// <summary>Where the client finds the pictures and templates of a definition. All of it follows from the authored id.</summary>
internal static class Art
{
    public static object CurrencyIcon(string key) => Picture(key, "currency_icon_atlas_info");

    public static object MaterialIcon(string key) => Picture(key, "material_icons");

    public static object GeneratorIcon(string key) => Picture(key, "generator_icons");

    public static object RoomPicture(string key) => Picture(key, "room_pictures");

    /// <summary>Of an agent or a costume.</summary>
    public static object Portrait(string key) => Picture(key, "portraits");

    public static object SetBackground(string key) => Picture(key, "set_backgrounds");

    /// <summary>Of an agent or a costume; the name of both the bundle and the asset.</summary>
    public static string Skeleton(string key) => key;

    public static object Room(string key) => new { asset = key, bundle = $"room_{key}" };

    public static object Fight(string stageKey) => new { asset = stageKey, bundle = "shootout_configs" };

    private static object Picture(string name, string atlas) => new { file = name, atlas_info = atlas };
}
