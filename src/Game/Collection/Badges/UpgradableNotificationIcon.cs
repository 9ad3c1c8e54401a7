namespace Game.Collection;

/// <summary>The badge of an item in a list: active while that can be upgraded. A new member wears a pip instead.</summary>
public sealed class UpgradableNotificationIcon : Component
{
    /// <summary>The pip of a new member. It is beside the badge, not in it, since it shows while the badge does not.</summary>
    [Authored] public SceneObject? newPip;

    /// <summary>Covers the badge while the upgrade would do nothing in the current stage.</summary>
    [Authored] public SceneObject? elsewhereLook;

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
        var tracker = ServiceManager.Resolve<NotificationStateTracker>();
        tracker.SubscribeUpgradable(id, Show);
        WhileAlive.Add(() => tracker.UnsubscribeUpgradable(id, Show));
        Show(tracker.IsUpgradable(id));
        return Owner.ActiveSelf;

        void Show(bool isUpgradable)
        {
            ShowNotification(isUpgradable);
            elsewhereLook?.ActiveSelf = !tracker.IsUpgradableForStage(id);
        }
    }

    public void Clear()
    {
        WhileAlive.Clear();
        ShowNotification(false);
        newPip?.ActiveSelf = false;
    }

    private void ShowNotification(bool show) => Owner.ActiveSelf = show;
}
