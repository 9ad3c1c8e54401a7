using Engine.Interaction;

namespace Game.Audio;

/// <summary>Makes the slider on its object heard as it is let go.</summary>
public sealed class UISliderSound : Component, IPressHandler
{
    [Authored] public SoundFX? sound;

    public void OnPointerDown(PointerEvent pointer) { }

    public void OnPointerUp(PointerEvent pointer) => sound?.PlayOnce();
}
