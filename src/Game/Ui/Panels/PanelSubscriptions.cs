/*
 * Each method adds a listener to one event of the current UIMgr, and hands the Subscriptions the
 * action that removes it again.
 */
namespace Game.Ui;

/// <summary>Lets <see cref="Subscriptions"/> listen to the events of the <see cref="UIMgr"/>.</summary>
public static class PanelSubscriptions
{
    public static void OnPanelEntered(this Subscriptions subscriptions, Action<UIPanel> listener)
    {
        // Kept in a local, so that the removal reaches the manager that was subscribed to, even if
        // UIMgr.Current is another by then.
        var uiMgr = UIMgr.Current;
        uiMgr.OnPanelEntered += listener;
        subscriptions.Add(() => uiMgr.OnPanelEntered -= listener);
    }

    public static void OnPanelExited(this Subscriptions subscriptions, Action<UIPanel> listener)
    {
        var uiMgr = UIMgr.Current;
        uiMgr.OnPanelExited += listener;
        subscriptions.Add(() => uiMgr.OnPanelExited -= listener);
    }

    public static void OnCoveredChanged(this Subscriptions subscriptions, Action<bool> listener)
    {
        var uiMgr = UIMgr.Current;
        uiMgr.OnCoveredChanged += listener;
        subscriptions.Add(() => uiMgr.OnCoveredChanged -= listener);
    }

    public static void OnUILockedChanged(this Subscriptions subscriptions, Action<bool> listener)
    {
        var uiMgr = UIMgr.Current;
        uiMgr.OnUILockedChanged += listener;
        // Captures the very delegate that was added, so a lambda is found and removed too.
        subscriptions.Add(() => uiMgr.OnUILockedChanged -= listener);
    }
}
