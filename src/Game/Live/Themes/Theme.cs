using Engine.Drawing;

namespace Game.Live;

/// <summary>The colours and the decoration of a live event. The asset has the name of its bundle.</summary>
public sealed class Theme : DataAsset
{
    [Authored] public Color primaryLight = Rgb(197, 255, 233);
    [Authored] public Color primaryMedium = Rgb(0, 255, 215);
    [Authored] public Color primaryDark = Rgb(24, 186, 185);
    [Authored] public Color primaryExtraDark = Rgb(24, 122, 121);
    [Authored] public Color secondaryLight = Rgb(161, 91, 255);
    [Authored] public Color secondaryMedium = Rgb(115, 60, 217);
    [Authored] public Color secondaryDark = Rgb(64, 38, 147);
    [Authored] public Color secondaryExtraDark = Rgb(48, 22, 131);
    [Authored] public Color backgroundMedium = Rgb(115, 60, 217);
    [Authored] public Color backgroundDark = Rgb(64, 38, 147);
    [Authored] public Color backgroundExtraDark = Rgb(48, 22, 131);
    [Authored] public Color currencyLight = Rgb(255, 253, 188);
    [Authored] public Color currencyMedium = Rgb(239, 188, 71);
    [Authored] public Color currencyDark = Rgb(187, 121, 42);

    /// <summary>The garland that hangs in the event's rooms and over its panels.</summary>
    [Authored] public Picture? texture;

    /// <summary>The skeleton of the character who stands beside the event's panels.</summary>
    [Authored] public string host = "";

    /// <summary>Pure green for a key that names no colour, so that the mistake is seen.</summary>
    public Color GetColor(ThemeColorKey key) => key switch
    {
        ThemeColorKey.Primary_Light => primaryLight,
        ThemeColorKey.Primary_Medium => primaryMedium,
        ThemeColorKey.Primary_Dark => primaryDark,
        ThemeColorKey.Primary_ExtraDark => primaryExtraDark,
        ThemeColorKey.Secondary_Light => secondaryLight,
        ThemeColorKey.Secondary_Medium => secondaryMedium,
        ThemeColorKey.Secondary_Dark => secondaryDark,
        ThemeColorKey.Secondary_ExtraDark => secondaryExtraDark,
        ThemeColorKey.Currency_Light => currencyLight,
        ThemeColorKey.Currency_Medium => currencyMedium,
        ThemeColorKey.Currency_Dark => currencyDark,
        ThemeColorKey.Background_Medium => backgroundMedium,
        ThemeColorKey.Background_Dark => backgroundDark,
        ThemeColorKey.Background_ExtraDark => backgroundExtraDark,
        _ => Rgb(0, 255, 0),
    };

    private static Color Rgb(int red, int green, int blue) => Color.FromVector(new Vector4(red, green, blue, 255) / 255);
}
