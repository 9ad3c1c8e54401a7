using System.Collections;
using Game.Ads;
using Game.Analytics;
using Game.DevConsole;
using Game.Idle;

namespace Game.IdleScreen;

// The ad that multiplies the earnings. While it is on offer the command queue holds its batch, so that the boost can join it.
public sealed partial class ReentryPopupPanel
{
    /// <summary>The seconds for which a show waits for an ad to load.</summary>
    private const float BufferTime = 5;

    /// <summary>The seconds for which a closed popup keeps the queue held for an ad's result.</summary>
    private const float Wait_Time_For_Ad = 10;

    private ReentryBoostInfo _reentryBoost;
    private bool _isWaitingForAd;

    protected override void OnClose()
    {
        _flushIdle = false;
        Counter?.HandOver();
        ServiceManager.Find<CurrencyCollectAnimation>()?.AnimateFrom(currencyText.Transform);
        if (_isWaitingForAd)
            ServiceManager.Resolve<CoroutineService>().StartNew(nameof(SendIdleQueueAfterWait), SendIdleQueueAfterWait());
        else
            SendIdleQueue();
    }

    private static void SendIdleQueue()
    {
        IdleControllerQueue.Current.SuppressSend(false);
        TickworkService.Current.IsOfferingReentryBoost = false;
    }

    private IEnumerator SendIdleQueueAfterWait()
    {
        var deadline = Time.RealSinceStart + Wait_Time_For_Ad;
        yield return Wait.Until(() => !_isWaitingForAd || Time.RealSinceStart >= deadline);
        SendIdleQueue();
    }

    private void WatchVideoClick()
    {
        SetState(ReentryState.Collecting);
        _isWaitingForAd = true;
        GameAds.TryShowWithBuffer(BufferTime, OnAdResult);
    }

    private void OnAdResult(AdResult result)
    {
        _isWaitingForAd = false;
        if (GameAds.DidNotTryToSkip(result))
            ApplyReentryBoost();
        else
            VexorConsole.Current.Log($"ReentryPopup ShowVideo Failed with {result}");

        if (result == AdResult.Finished)
            FirebaseAnalyticsManager.AdWatched();
        if (GameAds.DidNotShow(result))
            SetState(ReentryState.VideoFailed);
        else
            Close();

        EventBuilder.WatchReentryBoostAd("ReentryPopup", result, _reentryBoost.multiplier).Track();
        SingularAttributionService.TrackAdWatched("currency", result);
    }

    private void ApplyReentryBoost()
    {
        if (IsOpen)
            IdleControllerQueue.Current.OnReentryBoost(_reentryBoost.potentialExtra);
    }
}
