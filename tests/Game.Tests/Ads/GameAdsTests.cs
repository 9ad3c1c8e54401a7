/*
 * Plays a scripted ad network against the game's ad service and checks the results, retries and
 * reports that follow. The constructor provides the network first, and StartAds then signs in and
 * initializes the service, which makes the network report itself ready. From there the tests raise
 * the network's events by hand, in any order they like, and let the host's clock run between them.
 * Results are collected in one list, so a result that is missing, doubled or given to the wrong
 * show is noticed.
 */
using Engine;
using Game.Ads;
using Game.Analytics;
using Game.Framework;
using Game.Online.Platform;

namespace Game.Tests.Ads;

/// <summary>What the game makes of an ad network's events, in orders that the playbills never produce.</summary>
public sealed class GameAdsTests : BackendGame
{
    private readonly ScriptedNetwork _network = new();
    private readonly List<AdResult> _results = [];

    public GameAdsTests() => Provide<IRewardedAdSdk>(_network);

    /// <summary>
    /// The two cases lie on either side of the limit of 1.5 seconds.
    /// </summary>
    [Theory]
    [InlineData(1, AdResult.Finished)]
    [InlineData(2, AdResult.Skipped)]
    public void A_reward_counts_for_a_second_and_a_half_after_the_ad_was_hidden(double secondsLate, AdResult result)
    {
        StartAds();
        GameAds.TryShow(_results.Add);
        _network.Hide();
        Host.Run(secondsLate);
        _network.Reward();
        // Runs past the limit once more, so that a second result for the same ad would show up in
        // the list.
        Host.Run(seconds: 2);

        Assert.Equal([result], _results);
    }

    [Fact]
    public void The_skip_of_one_ad_is_not_charged_to_the_next()
    {
        StartAds();
        GameAds.TryShow(_results.Add);
        _network.Hide();
        // The second show starts while the first still waits for a late reward. The first must end
        // as skipped, and its waiting time must not end the second during the 8 seconds.
        GameAds.TryShow(_results.Add);
        Host.Run(seconds: 8);
        _network.Reward();

        Assert.Equal([AdResult.Skipped, AdResult.Finished], _results);
    }

    [Fact]
    public void A_show_waits_for_an_ad_only_as_long_as_its_buffer_and_can_be_cancelled()
    {
        StartAds();
        _network.IsReady = false;
        GameAds.TryShow(_results.Add);
        // Without a buffer the answer is NotReady at once; with one, the show still waits after 4
        // of its 5 seconds.
        GameAds.TryShowWithBuffer(5, _results.Add);
        Host.Run(seconds: 4);
        Assert.Equal([AdResult.NotReady], _results);

        GameAds.CancelShow();
        GameAds.TryShowWithBuffer(5, _results.Add);
        // By now 8 seconds have passed since the cancelled show began. Its buffer would have run
        // out, so the lack of another NotReady proves the cancellation.
        Host.Run(seconds: 4);
        _network.IsReady = true;
        Host.Step();
        _network.Reward();
        Assert.Equal([AdResult.NotReady, AdResult.Finished], _results);
    }

    [Fact]
    public void Failed_loads_are_retried_ever_later_up_to_64_seconds()
    {
        StartAds();
        // The array is filled right here, before the success below. Seven failures in a row double
        // the wait from 2 up to the limit of 64; a successful load sets it back to 2.
        int[] waits = [.. Enumerable.Range(0, 7).Select(_ => SecondsUntilRetry())];
        _network.SucceedLoading();

        Assert.Equal([2, 4, 8, 16, 32, 64, 64, 2], [.. waits, SecondsUntilRetry()]);

        int SecondsUntilRetry()
        {
            var (loads, start) = (_network.Loads, Time.SinceStart);
            _network.FailLoading();
            // The limit of 70 seconds leaves room for the longest wait. The steps of 0.25
            // overshoot by less than half a second, which rounding removes.
            Host.RunUntil(() => _network.Loads > loads, withinSeconds: 70, step: 0.25);
            return (int)Math.Round(Time.SinceStart - start);
        }
    }

    [Fact]
    public void An_ad_that_cannot_be_shown_and_a_click_on_nothing_are_reported_as_errors()
    {
        StartAds();
        var tracked = new List<CoreEvent>();
        // Subscribed after the start, so that only events of this show are collected.
        ServiceManager.Resolve<PlatformService>().Analytics.Tracked += (sent, _) => tracked.Add((CoreEvent)sent);
        var loads = _network.Loads;

        GameAds.TryShow(_results.Add);
        _network.Click();
        _network.FailToDisplay();
        // A reward after the failure must not add a second result. The failure itself asks for one
        // new load.
        _network.Reward();

        Assert.Equal([AdResult.Failed], _results);
        Assert.Equal(loads + 1, _network.Loads);
        Assert.Equal(["ad_clicked_fail", "ad_failed"], tracked.Select(each => each.eventName));
        Assert.Equal(("NoWindow", "Torn."), (tracked[1].eventParams["error_code"], tracked[1].eventParams["error_description"]));
    }

    [Fact]
    public void Without_a_player_the_network_is_never_started_and_that_is_reported()
    {
        var tracked = new List<string>();
        // The platform is provided without signing in, so no user id turns up within the 5
        // seconds.
        ProvidePlatform().Analytics.Tracked += (sent, _) => tracked.Add(((CoreEvent)sent).eventName);
        GameAds.Initialize(adUserIdTimeout: 5);
        Host.Run(seconds: 6);

        Assert.Equal(["ad_user_id_timeout"], tracked);
        Assert.Contains("IsInitialized False", GameAds.GetInfo());
    }

    private void StartAds()
    {
        // Signing in first gives the service the user id that it waits for.
        SignIn();
        GameAds.Initialize(adUserIdTimeout: 60);
    }

    /// <summary>
    /// Answers nothing of its own accord except the initialization. Loading only counts the request
    /// and showing does nothing; the test decides what comes next by calling Hide, Reward,
    /// FailLoading and the like.
    /// </summary>
    private sealed class ScriptedNetwork : IRewardedAdSdk
    {
        public event Action? SdkInitialized, Loaded, ReceivedReward, Hidden;

        public event Action<AdError>? LoadFailed;

        /// <summary>
        /// The empty accessors accept subscribers without keeping them, since no test raises this
        /// event.
        /// </summary>
        public event Action<IAdInfo?>? Displayed { add { } remove { } }

        public event Action<IAdInfo?, AdError>? DisplayFailed;

        public event Action<IAdInfo?>? Clicked;

        public event Action<IAdInfo?>? RevenuePaid { add { } remove { } }

        public bool IsReady { get; set; } = true;

        public int Loads { get; private set; }

        public string Name => "scripted";

        public bool IsInitialized { get; private set; }

        public bool IsUserConsentSet => false;

        public bool IsMuted { get; set; }

        public void Hide() => Hidden?.Invoke();

        public void Reward() => ReceivedReward?.Invoke();

        public void Click() => Clicked?.Invoke(null);

        public void FailToDisplay() => DisplayFailed?.Invoke(null, new AdError("NoWindow", "Torn."));

        public void SucceedLoading() => Loaded?.Invoke();

        public void FailLoading() => LoadFailed?.Invoke(new AdError("NoFill", ""));

        public void InitializeSdk(string[] adUnitIds)
        {
            // Set before the event is raised, because the handlers run inside this call and may
            // ask for it.
            IsInitialized = true;
            SdkInitialized?.Invoke();
        }

        public bool IsRewardedAdReady(string adUnitId) => IsReady;

        public void LoadRewardedAd(string adUnitId) => Loads++;

        public void ShowRewardedAd(string adUnitId) { }

        public void SetVerboseLogging(bool isOn) { }

        public void SetSdkKey(string key) { }

        public void SetUserId(string id) { }

        public void SetDataProcessingOptions(string[] options) { }

        public void ShowMediationDebugger() { }
    }
}
