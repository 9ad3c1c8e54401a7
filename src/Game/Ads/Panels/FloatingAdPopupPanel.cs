using Game.Collection;
using Game.DevConsole;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Ads;

/// <summary>
/// Offers a visitor's gift as it is, or multiplied for an ad. However the popup is left, the gift is claimed exactly once.
/// </summary>
public sealed class FloatingAdPopupPanel : MultiplierAdPopup
{
    [Authored(Required = true)] public Button collectButton = null!;
    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public Text descriptionText = null!;
    [Authored(Required = true)] public RewardItem earnedCurrencyIcon = null!;
    [Authored(Required = true)] public RewardItem videoButtonCurrencyIcon = null!;
    [Authored] public WebSpine? visitor;

    private FloatingAd _floatingAd = null!;
    private IdleGeneratorUI? _idleGeneratorUI;
    private AdPopupState _currentState;
    private bool _mayClaim;

    public enum AdPopupState { Showing, Collecting, VideoFailed }

    protected override Selectable FirstFocus => collectButton;

    /// <param name="floatingAd">The gift.</param>
    /// <param name="idleGeneratorUI">The row in whose room the visitor was caught.</param>
    public static void OpenWith(FloatingAd floatingAd, IdleGeneratorUI? idleGeneratorUI)
    {
        if (floatingAd.rewards.Length == 0)
        {
            VexorConsole.Current.Log("Trying to open FloatingAdPopupPanel but no reward available");
            return;
        }

        UIMgr.Current
            .GotoPanel<FloatingAdPopupPanel>(popup =>
            {
                popup._floatingAd = floatingAd;
                popup._idleGeneratorUI = idleGeneratorUI;
                popup._mayClaim = true;
            })
            .Else(OnCollectFinished);
    }

    /// <summary>Claims the gift from the server, and shows it.</summary>
    /// <param name="floatingAd">The gift.</param>
    /// <param name="useMultiplier">Whether to ask for the multiplied one.</param>
    /// <param name="row">Where the visitor was caught.</param>
    /// <param name="adResult">Null if no ad was tried.</param>
    /// <param name="failureCallback">Called if the server refuses a gift that was due.</param>
    public static void CollectReward(
        FloatingAd floatingAd, bool useMultiplier, IdleGeneratorUI? row, AdResult? adResult, Action? failureCallback)
    {
        var currency = RootObjectStore.Held<Currency.Currency>(floatingAd.rewards[0].resource_id);
        var balanceBefore = currency?.quantity ?? 0;
        var origin = row?.Generator?.generatorData.id;
        var flow = RewardFlow.Create(floatingAd.rewards);
        flow.Lock();
        NetMsg.Post("/idle/collect_floating_ad")
            .Param("content_id", TickworkService.Current.ServerContent.id)
            .Param("multiplier", useMultiplier)
            .OnSuccess(response =>
            {
                UIMgr.Current.ClosePanel<FloatingAdPopupPanel>();
                FloatingAd.OnCollectSuccess(response, origin, balanceBefore, currency, adResult, flow, OnCollectFinished);
            })
            .OnError(response => FloatingAd.OnCollectFailure(
                response, floatingAd.respawnIn.SecondsFromNow, flow, failureCallback, OnCollectFinished))
            .Send();
    }

    public override void OnStandaloneRun() => _floatingAd = new FloatingAd
    {
        name = "Found in a coat pocket",
        rewards = [SampleAdRewards.Brass(30)],
        multiplier = 3,
    };

    protected override void OnCreated()
    {
        base.OnCreated();
        collectButton.Clicked.Add(OnCloseClicked);
        confirmButton.Clicked.Add(WatchVideoClick);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var reward = _floatingAd.rewards[0];
        earnedCurrencyIcon.Set(reward);
        videoButtonCurrencyIcon.Set(reward);
        titleText.Value = _floatingAd.name;
        currencyText.Value = reward.FormatRewardQuantity();
        watchVideoButtonText.Value = LanguageManager.Get("GetWithBonus", _floatingAd.multiplier);
        watchVideoCurrencyText.Value = reward.FormatRewardQuantity(_floatingAd.multiplier);

        var carrier = RootObjectStore.Held<Agent>(_floatingAd.agentId)?.Visuals
            ?? ResourceCache.Current.GetCached(_floatingAd.agentId) as AgentArchetype;
        if (carrier is not null)
            visitor?.Set(carrier.FullResSpine);
        SetState(AdPopupState.Showing);
    }

    protected override void OnCloseClicked()
    {
        if (_currentState == AdPopupState.Collecting)
            GameAds.CancelShow();
        Close();
        Claim(adResult: null);
    }

    protected override void OnClose()
    {
        IdleControllerQueue.Current.SuppressSend(false);

        // Another panel has pushed it aside. While an ad is showing, the ad's result makes the claim.
        if (_currentState != AdPopupState.Collecting)
            Claim(adResult: null);
    }

    private static void OnCollectFinished() => IdlePanel.ClearFloatingAd(checkForAd: true);

    private void SetState(AdPopupState state)
    {
        _currentState = state;
        var hasFailed = state == AdPopupState.VideoFailed;
        clock.ActiveSelf = state == AdPopupState.Collecting;
        confirmButton.Owner.ActiveSelf = state == AdPopupState.Showing;
        descriptionText.Value = LanguageManager.Get(hasFailed ? "WatchAdReturnFailed" : "FloatingAdPopupDescription");
        continueButtonText.Value = LanguageManager.Get(hasFailed ? "Okay" : "Collect");
    }

    private void WatchVideoClick()
    {
        SetState(AdPopupState.Collecting);
        GameAds.TryShow(result => Claim(result));
    }

    /// <summary>Any attempt at an ad asks for the multiplied gift, also a skipped one.</summary>
    private void Claim(AdResult? adResult)
    {
        if (!_mayClaim)
            return;

        _mayClaim = false;
        var triedAd = adResult is not null;
        CollectReward(_floatingAd, triedAd, _idleGeneratorUI, adResult, triedAd ? AdFailedCallback : null);
    }

    private void AdFailedCallback()
    {
        _mayClaim = IsOpen;
        SetState(AdPopupState.VideoFailed);
    }
}
