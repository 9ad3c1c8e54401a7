using Engine.Platform;

namespace Game.Framework;

/// <summary>How large the screen is in the real world, as far as that can be known.</summary>
public static class ScreenUtl
{
    private const float TypicalDpi = 150;

    public static float DPI => Plausible(Device.DotsPerInch);

    /// <summary>The diagonal, computed once.</summary>
    public static float ScreenSizeInches => field != 0 ? field : field = CalcDiagonalScreenSize();

    public static float CalcDiagonalScreenSize() => Runtime.Host.DisplaySize.Length() / DPI;

    internal static float Plausible(float reportedDpi) => reportedDpi is >= 25 and <= 1000 ? reportedDpi : TypicalDpi;
}
