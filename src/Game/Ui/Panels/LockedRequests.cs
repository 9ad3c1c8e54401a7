using Game.Online.GameServer;

namespace Game.Ui;

/// <summary>Sends requests for whose answer the player must wait.</summary>
public static class LockedRequests
{
    /// <summary>Locks the interface until the answer has come. A failure lifts the lock and is shown to the player.</summary>
    public static void SendLocked(this NetMsg.Builder request, Action onSuccess)
    {
        var uiMgr = UIMgr.Current;
        uiMgr.IsUILocked = true;
        request.OnError(ErrorLogger.HandleErrorUnlockUI).OnSuccess(_ =>
        {
            uiMgr.IsUILocked = false;
            onSuccess();
        }).Send();
    }
}
