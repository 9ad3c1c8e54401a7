using Game.Audio;

namespace Game.Ui;

/// <summary>A badge whose object is active while its atom is on.</summary>
public sealed class AtomNotificationIcon : Component
{
    /// <summary>The sound for news: a badge that is on already when it is given its atom appears in silence.</summary>
    [Authored] public SoundFX? appearSound;

    private NotificationAtom? _atom;

    public void Set(NotificationAtom? atom)
    {
        if (atom is null || atom == _atom)
            return;

        WhileAlive.Clear();
        _atom = atom;
        atom.OnUpdate += OnAtomChanged;
        WhileAlive.Add(() => atom.OnUpdate -= OnAtomChanged);
        ShowNotification(atom.IsOn);
    }

    public void ShowNotification(bool show) => Owner.ActiveSelf = show;

    private void OnAtomChanged(bool isOn)
    {
        ShowNotification(isOn);
        if (Owner.IsActive)
            appearSound?.PlayOnce();
    }
}
