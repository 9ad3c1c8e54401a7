namespace Engine.Drawing;

/// <summary>How a part of a layered picture moves by itself, and what its amount means.</summary>
public enum Motion
{
    None,

    /// <summary>Round its pivot, with the clock. The amount is turns in one period: the ratio of a gear.</summary>
    Spin,

    /// <summary>Turns to and fro round its pivot, by so many degrees each way.</summary>
    Swing,

    /// <summary>Moves up by so many units, and down again.</summary>
    Bob,

    /// <summary>Sideways, by so many units each way.</summary>
    Sway,

    /// <summary>Rises by so many units while it comes and fades.</summary>
    Steam,

    /// <summary>Loses this share of its opacity, and gains it again. It goes on while the rest is at rest.</summary>
    Glow,
}

/// <summary>A motion with all its measures.</summary>
internal readonly record struct Movement(Motion Kind, float Amount, float Period, float Phase)
{
    public static Movement Usual(Motion kind) => kind switch
    {
        Motion.Spin => new(kind, 1, 9, 0),
        Motion.Swing => new(kind, 9, 2.8f, 0),
        Motion.Bob => new(kind, 5, 2.1f, 0),
        Motion.Sway => new(kind, 12, 14, 0),
        Motion.Steam => new(kind, 16, 2.8f, 0),
        Motion.Glow => new(kind, 0.2f, 4.2f, 0),
        _ => new(kind, 0, 1, 0),
    };

    /// <param name="vigour">From 0 at rest to 1 in full motion.</param>
    /// <returns>The offset has y down, the angle goes with the clock: as in the file.</returns>
    public (Vector2 Offset, float Degrees, float Opacity) At(double seconds, float vigour)
    {
        var cycles = seconds / Period + Phase;
        var wave = (float)Math.Sin(cycles * Math.Tau);
        var share = (float)(cycles - Math.Floor(cycles));
        var swell = MathF.Sin(share * MathF.PI);
        return Kind switch
        {
            Motion.Spin => (default, (float)(cycles * Amount % 1 * 360), 1),
            Motion.Swing => (default, wave * Amount * vigour, 1),
            Motion.Bob => (new(0, -swell * swell * Amount * vigour), 0, 1),
            Motion.Sway => (new(wave * Amount * vigour, 0), 0, 1),
            Motion.Steam => (new(0, -share * Amount), 0, swell * vigour),
            Motion.Glow => (default, 0, 1 - swell * swell * Amount),
            _ => (default, 0, 1),
        };
    }
}
