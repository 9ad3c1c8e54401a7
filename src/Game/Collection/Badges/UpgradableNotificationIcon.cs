namespace Game.Collection;

/// <summary>The badge of an item in a list: active while that can be upgraded. A new member wears a pip instead.</summary>
public sealed class UpgradableNotificationIcon : Component
{
    private const long Unbound = -1;

    /// <summary>Beside the badge, not in it: it shows while the badge does not.</summary>
    [Authored] public SceneObject? newPip;

    private long _id = Unbound;

    public void Set(ICollectionMember? member)
    {
        if (member is null)
            return;
        if (!member.Newish)
        {
            Set(member.Id);
            return;
        }

        Clear();
        newPip?.ActiveSelf = true;
    }

    /// <returns>Whether the badge shows.</returns>
    public bool Set(long id)
    {
        Clear();
        _id = id;
        var tracker = ServiceManager.Resolve<NotificationStateTracker>();
        tracker.SubscribeUpgradable(id, ShowNotification);
        ShowNotification(tracker.IsUpgradable(id));
        return Owner.ActiveSelf;
    }

    public void Clear()
    {
        Detach();
        ShowNotification(false);
        newPip?.ActiveSelf = false;
    }

    protected override void OnDestroyed() => Detach();

    private void ShowNotification(bool show) => Owner.ActiveSelf = show;

    private void Detach()
    {
        if (_id != Unbound)
            ServiceManager.Find<NotificationStateTracker>()?.UnsubscribeUpgradable(_id, ShowNotification);
        _id = Unbound;
    }
}
