using Engine.Interaction;

namespace Game.Audio;

/// <summary>Makes the button on its object heard as it goes down, and as it is clicked.</summary>
public sealed class UIButtonSound : Component, IPressHandler, IClickHandler
{
    [Authored] public SoundFX? downSound, upSound;

    public void OnPointerDown(PointerEvent pointer) => downSound?.PlayOnce();

    public void OnClick(PointerEvent pointer) => upSound?.PlayOnce();
}
