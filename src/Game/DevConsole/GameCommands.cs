using Game.Shell;

namespace Game.DevConsole;

/// <summary>Stand-in: the cheats. It has no commands yet, only the switches that the game asks for.</summary>
public sealed class GameCommands
{
    /// <summary>The stage may be left at any time. An ascension uses it up.</summary>
    public static bool godMode { get; set; }

    /// <summary>Goals may be claimed before they are met.</summary>
    public static bool goalGodMode { get; set; }

    /// <summary>For the command that shows and hides it.</summary>
    public static VersionOverlay? versionOverlay { get; set; }
}
