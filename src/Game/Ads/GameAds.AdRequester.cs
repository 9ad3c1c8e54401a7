/*
 * Runs the cycle of load, show and reload for one ad unit, and gives each request at most one
 * result. The constructor subscribes to the SDK and asks for a first ad, then Start stores the
 * caller's callback and shows the ad. From there the SDK's events drive the work: a reward, a
 * failed display or a timeout after Hidden leads to Finish, which empties the shared fields and
 * answers, so a later event of the same show finds no request. Hidden and a failed display also
 * ask for the next ad.
 */
using System.Collections;
using Game.Analytics;

namespace Game.Ads;

public static partial class GameAds
{
    /// <summary>Keeps an ad loaded, and turns the SDK's events during one show into one <see cref="AdResult"/>.</summary>
    public sealed class AdRequester : IDisposable
    {
        /// <summary>The seconds for which a reward may still arrive after the ad was hidden.</summary>
        public const float Ad_Skip_Wait = 1.5f;

        /// <summary>
        /// Caps the wait between load attempts at 1 &lt;&lt; 6 = 64 seconds.
        /// </summary>
        private const int HighestRetryExponent = 6;

        private readonly IRewardedAdSdk _sdk;
        /// <summary>
        /// Null while no show is owed an answer. The Hidden handler relies on this to tell an ad
        /// already rewarded from one that may have been skipped.
        /// </summary>
        private Action<AdResult>? _pendingRequest;
        private Routine? _skipDetection;
        private float _adOpenedAtSeconds;
        private int _retryAttempt;

        public AdRequester(IRewardedAdSdk sdk, string adUnitId)
        {
            _sdk = sdk;
            this.adUnitId = adUnitId;
            sdk.Loaded += OnRewardedAdLoadedEvent;
            sdk.LoadFailed += OnRewardedAdLoadFailedEvent;
            sdk.Displayed += OnRewardedAdDisplayedEvent;
            sdk.DisplayFailed += OnRewardedAdFailedToDisplayEvent;
            sdk.Clicked += OnRewardedAdClickedEvent;
            sdk.RevenuePaid += OnRewardedAdRevenuePaidEvent;
            sdk.ReceivedReward += OnRewardedAdReceivedRewardEvent;
            sdk.Hidden += OnRewardedAdHiddenEvent;
            // Comes after the subscriptions, so that an outcome raised during the call is heard
            // too.
            LoadRewardedAd();
        }

        public string adUnitId { get; }

        private static CoroutineService Routines => ServiceManager.Resolve<CoroutineService>();

        /// <summary>Shows the loaded ad. A request whose ad is still on the screen is replaced, and never answered.</summary>
        public void Start(Action<AdResult> request)
        {
            // The last ad was closed a moment ago. Its skip must not be charged to this one.
            if (_skipDetection is { IsDone: false })
                Finish(AdResult.Skipped);

            // Stored before the show, because a failure inside the call ends in Finish, which
            // needs the callback.
            _pendingRequest = request;
            try
            {
                _sdk.ShowRewardedAd(adUnitId);
            }
            catch (Exception problem)
            {
                Log.Exception(problem);
                // An exception takes the path of a failed display: the next ad is requested, the
                // failure is tracked, and the caller is told Failed.
                OnRewardedAdFailedToDisplayEvent(null, new AdError(problem.GetType().Name, problem.Message));
            }
        }

        public void LoadRewardedAd() => Guard.Raise(_sdk.LoadRewardedAd, adUnitId);

        public void Dispose()
        {
            // Drops the request unanswered, so a skip timer that is still running has no callback
            // left to reach.
            _pendingRequest = null;
            _sdk.Loaded -= OnRewardedAdLoadedEvent;
            _sdk.LoadFailed -= OnRewardedAdLoadFailedEvent;
            _sdk.Displayed -= OnRewardedAdDisplayedEvent;
            _sdk.DisplayFailed -= OnRewardedAdFailedToDisplayEvent;
            _sdk.Clicked -= OnRewardedAdClickedEvent;
            _sdk.RevenuePaid -= OnRewardedAdRevenuePaidEvent;
            _sdk.ReceivedReward -= OnRewardedAdReceivedRewardEvent;
            _sdk.Hidden -= OnRewardedAdHiddenEvent;
        }

        private static (string Placement, string RewardName, double Amount) Describe(IAdInfo? ad) =>
            (ad?.Placement ?? "", ad?.NetworkPlacement ?? "", ad?.Revenue ?? 0);

        private static void OnRewardedAdClickedEvent(IAdInfo? ad) => (ad is null
            ? EventBuilder.RewardAdClickedFail()
            : EventBuilder.RewardAdClicked(ad.Placement, ad.NetworkPlacement, ad.Revenue)).Track();

        private void OnRewardedAdLoadedEvent() => _retryAttempt = 0;

        /// <summary>
        /// Failures in a row double the wait: 2 seconds after the first, 4 after the second, and 64
        /// from the sixth on. A successful load resets the count.
        /// </summary>
        private void OnRewardedAdLoadFailedEvent(AdError error) =>
            Routines.StartRoutine(LoadRewardedAdWithDelay(1 << Math.Min(HighestRetryExponent, ++_retryAttempt)));

        private void OnRewardedAdDisplayedEvent(IAdInfo? ad)
        {
            _adOpenedAtSeconds = (float)Time.RealSinceStart;
            var (placement, rewardName, amount) = Describe(ad);
            EventBuilder.RewardAdOpened(placement, rewardName, amount, _adOpenedAtSeconds).Track();
        }

        private void OnRewardedAdFailedToDisplayEvent(IAdInfo? ad, AdError error)
        {
            LoadRewardedAd();
            var (placement, rewardName, amount) = Describe(ad);
            EventBuilder.RewardAdFailed(placement, rewardName, amount, error.Code, error.Message).Track();
            Finish(AdResult.Failed);
        }

        private void OnRewardedAdRevenuePaidEvent(IAdInfo? ad)
        {
            if (ad is not null)
                SingularAttributionService.TrackSingleAdWatched(ad);
            var (placement, rewardName, amount) = Describe(ad);
            // The last argument is the seconds from the latest Displayed event to this one.
            EventBuilder.RewardAdClosed(placement, rewardName, amount, (float)Time.RealSinceStart - _adOpenedAtSeconds).Track();
        }

        private void OnRewardedAdReceivedRewardEvent() => Finish(AdResult.Finished);

        private void OnRewardedAdHiddenEvent()
        {
            // With Hidden at 10.0 seconds, a reward at 11.0 gives Finished, while none by 11.5
            // gives Skipped. A second Hidden does not restart a running timer.
            if (_pendingRequest is not null && _skipDetection is not { IsDone: false })
                _skipDetection = Routines.StartNew(nameof(HandleAdSkip), HandleAdSkip());
            LoadRewardedAd();
        }

        private IEnumerator LoadRewardedAdWithDelay(float delay)
        {
            yield return Wait.Seconds(delay);
            LoadRewardedAd();
        }

        private IEnumerator HandleAdSkip()
        {
            yield return Wait.Seconds(Ad_Skip_Wait);
            Finish(AdResult.Skipped);
        }

        private void Finish(AdResult result)
        {
            // The timer and the request are taken before the callback runs, so the callback may
            // call Start at once.
            Once.Take(ref _skipDetection)?.Stop();
            Guard.Raise(Once.Take(ref _pendingRequest), result);
        }
    }
}
