using Game.Idle;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Online.Platform.Auth;
using Game.Ui;

namespace Game.Account;

/// <summary>
/// The steps by which the running game leaves its account. Each first lets the server have the commands that still wait:
/// afterwards they would be lost, or sent under another account's token.
/// </summary>
internal static class AccountChange
{
    /// <summary>The platform's answer to signing in to an account that has progress of its own.</summary>
    public const string UnableToMerge = "UnableToMergeError";

    private static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    /// <summary>Locks the interface until the request has ended. Callbacks that are added later find it unlocked.</summary>
    public static Promise<T> LockingUI<T>(this Promise<T> request)
    {
        var uiMgr = UIMgr.Current;
        uiMgr.AddLock(request);
        request.OnCompleted(() => uiMgr.RemoveLock(request));
        return request;
    }

    /// <summary>Restarts the game under the account of these tokens.</summary>
    public static void SwitchTo(TokenResponse tokens) => AfterCommands(() =>
    {
        Runtime.Notifications.CancelAll();
        Platform.SaveToken(tokens);
        Platform.ReloadUser();
        ServiceManager.OnTeardown();
    });

    /// <summary>Sends a deletion, with no batch beside it that could arrive when the account is gone.</summary>
    public static void Send(NetMsg.Builder deletion, Action onDeleted) => AfterCommands(() =>
    {
        var (queue, uiMgr) = (IdleControllerQueue.Current, UIMgr.Current);
        queue.SuppressSend(true);
        uiMgr.AddLock(deletion);
        deletion.OnSuccess(_ => End(onDeleted)).OnError(response => End(() => ErrorLogger.HandleError(response))).Send();

        void End(Action next)
        {
            queue.SuppressSend(false);
            uiMgr.RemoveLock(deletion);
            next();
        }
    });

    /// <summary>Stops all that speaks for the account and drops its tokens, so that the next start makes a new guest.</summary>
    public static void ForgetDeletedAccount()
    {
        TickworkService.Current.Enabled = false;
        IdleControllerQueue.Current.Clear();
        Runtime.Notifications.CancelAll();
        Platform.RealtimeSubscriptionManager.Reset();
        Platform.Requester.Dispose();

        Platform.RemoveDeviceUsers(new TokenResponse { refresh_token = Platform.AccessToken!.RefreshToken });
        Platform.ClearToken();
        Runtime.Preferences.Save();
    }

    public static void Restart()
    {
        ReentryPopupPanel.IgnoreShortAbsences();
        if (Platform.AccessToken is null || !TickworkService.Current.HasContent)
            ServiceManager.OnTeardown();
        else
            AfterCommands(ServiceManager.OnTeardown);
    }

    private static void AfterCommands(Action next)
    {
        var queue = IdleControllerQueue.Current;
        UIMgr.Current.AddLock(next);

        // "Welcome back" holds the commands while it offers to double the earnings, and cannot be answered behind the lock.
        queue.SuppressSend(false);
        queue.AfterSending(() =>
        {
            UIMgr.Current.RemoveLock(next);
            next();
        });
    }
}
