namespace Game.Audio;

/// <summary>Makes the toggle on its object heard whenever it tells of a change, also of one made by code.</summary>
public sealed class UIToggleSound : Component
{
    [Authored] public SoundFX? onSound, offSound;

    protected override void OnCreated() =>
        Owner.Get<Toggle>()?.ValueChanged.Add(isOn => (isOn ? onSound : offSound)?.PlayOnce());
}
