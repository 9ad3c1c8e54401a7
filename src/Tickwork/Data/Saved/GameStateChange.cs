namespace Tickwork;

/// <summary>The turns of the game at which a saved record may ask to be deleted.</summary>
[Flags]
public enum GameStateChange
{
    None = 0,
    ContentSwitch = 1,
    Ascension = 2,
}
