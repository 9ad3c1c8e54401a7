using Game.Serialization;

namespace Game.Collection;

/// <summary>Stand-in: one machine on the screen of upgrades. It only writes lengths of time, cut off if need be.</summary>
public static class GeneratorUpgradeUI
{
    public static string FormatSpeed(double seconds, int displayLength)
    {
        var words = seconds > 1 ? Timestamp.FormatHumanShort((int)seconds) : $"{seconds:0.#####}s";
        return words[..Math.Clamp(displayLength, 0, words.Length)];
    }
}
