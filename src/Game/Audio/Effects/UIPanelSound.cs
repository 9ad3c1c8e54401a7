using Game.Ui;

namespace Game.Audio;

/// <summary>Makes the panel that speaks through its relay heard as it begins to open or close.</summary>
public sealed class UIPanelSound : UIEventReceiver
{
    [Authored] public SoundFX? openSound, closeSound;

    public override void ProcessRelay(UIEventType type, float delay = 0, bool begin = true)
    {
        if (begin)
            (type switch { UIEventType.Open => openSound, UIEventType.Close => closeSound, _ => null })?.PlayOnce();
    }
}
