using Engine.Authoring;

namespace Engine.Tests;

// The widgets of the kit carry the game's sound components. The engine is tested without the game, so here they are mute.

public sealed class UIButtonSound : Component
{
    [Authored] public string? downSound, upSound;
}

public sealed class UIToggleSound : Component
{
    [Authored] public string? onSound, offSound;
}

public sealed class UISliderSound : Component
{
    [Authored] public string? sound;
}
