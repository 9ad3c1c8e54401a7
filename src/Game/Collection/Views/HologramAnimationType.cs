namespace Game.Collection;

/// <summary>The effects of lantern light that characters and rooms can play. Story scripts store the numbers.</summary>
public enum HologramAnimationType
{
    None = 0,
    Stop = 1,
    HologramFadeIn = 2,
    HologramFadeOutAndStay = 3,
    HologramConstant = 4,
    HologramFlicker = 5,
    HologramFadeInAndStay = 6,
    Hide = 7,
    Show = 8,
    HologramFadeOut = 9,
    LevelUp = 10,
    GreyOut = 11,
    GreyOutFadeIn = 12,
    HologramConstantDistort = 13,
}
