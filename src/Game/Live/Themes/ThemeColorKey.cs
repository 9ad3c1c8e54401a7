namespace Game.Live;

/// <summary>Names one colour of a <see cref="Theme"/>. The gaps in the numbering are intended.</summary>
public enum ThemeColorKey
{
    Primary_Light = 0,
    Primary_Medium = 1,
    Primary_Dark = 2,
    Primary_ExtraDark = 3,
    Secondary_Light = 5,
    Secondary_Medium = 6,
    Secondary_Dark = 7,
    Secondary_ExtraDark = 8,
    Currency_Light = 12,
    Currency_Medium = 13,
    Currency_Dark = 14,
    Background_Medium = 16,
    Background_Dark = 17,
    Background_ExtraDark = 18,
}
