/*
 * Follows one atom at a time: Set moves the subscription from the former atom to the new one, and
 * destruction ends it.
 */
using Engine;

namespace Game.Shell;

/// <summary>A badge whose object is active while its atom is on.</summary>
public sealed class AtomNotificationIcon : Component
{
    private NotificationAtom? _atom;

    public void Set(NotificationAtom? atom)
    {
        // Null does not detach: the former atom keeps control of the object.
        if (atom is null || atom == _atom)
            return;

        _atom?.OnUpdate -= ShowNotification;
        _atom = atom;
        atom.OnUpdate += ShowNotification;
        ShowNotification(atom.IsOn);
    }

    public void ShowNotification(bool show) => Owner.ActiveSelf = show;

    protected override void OnDestroyed() => _atom?.OnUpdate -= ShowNotification;
}
