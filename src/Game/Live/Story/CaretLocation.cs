namespace Game.Live;

/// <summary>Where the tail of a speech bubble points. A bubble may have several.</summary>
[Flags]
public enum CaretLocation
{
    Left = 1,
    Right = 2,
    Center = 4,
    CenterPointingLeft = 8,
    CenterPointingRight = 16,
    OffScreenLeft = 32,
    OffScreenRight = 64,
    PhoneLeft = 128,
    PhoneRight = 256,
    PhoneCenter = 512,
    PhoneOffScreenLeft = 1024,
    PhoneOffScreenRight = 2048,
}

/// <summary>Which side of the screen speaks.</summary>
public static class CaretExtensions
{
    public const CaretLocation LeftLocations = CaretLocation.Left | CaretLocation.PhoneLeft;
    public const CaretLocation RightLocations = CaretLocation.Right | CaretLocation.PhoneRight;

    public static bool IsLeftSide(this CaretLocation locations) =>
        (locations & LeftLocations) != 0 && (locations & RightLocations) == 0;
}
