using Engine.Drawing;
using Game.Online.Platform.Payments;

namespace Game.Store;

/// <summary>The badge that a listing asks for in its client data. What is absent or unreadable has a default.</summary>
public sealed class BadgeData(PlayerListingView listing)
{
    public enum BADGE_PREFAB_NAME { badge_shop_item_banner, badge_shop_deal_icon }

    public enum BADGE_MAT_COLOR { red, orange, yellow, green, blue, purple, white, black }

    public string? title { get; } = listing["badgeTitle"];

    public bool enabled { get; } = bool.TryParse(listing["badgeEnabled"], out var isOn) && isOn;

    public BADGE_PREFAB_NAME prefabName { get; } =
        Enum.TryParse(listing["badgePrefabName"], out BADGE_PREFAB_NAME kind) ? kind : default;

    public BADGE_MAT_COLOR colorMaterial { get; } =
        Enum.TryParse(listing["badgeColor"], ignoreCase: true, out BADGE_MAT_COLOR color) ? color : default;
}

/// <summary>The material for one colour of one kind of badge.</summary>
[Authored]
public sealed class BadgeColorData
{
    public BadgeData.BADGE_PREFAB_NAME prefabName;
    public BadgeData.BADGE_MAT_COLOR color;
    public Material? material;
}
