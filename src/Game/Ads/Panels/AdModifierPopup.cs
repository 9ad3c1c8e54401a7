/*
 * Shows one boost in one of three states, full, running or not started, and trades an ad for more
 * of it. OpenWith supplies the boost and its origin, and OnOpen picks the state. A running boost
 * is redrawn each second and falls back to the not started view when it ends. Confirming closes
 * the popup before the ad is requested, so the result arrives in a callback that works on its own
 * copies of the fields.
 */
using Engine.Drawing;
using Game.Analytics;
using Game.Idle;
using Game.Serialization;
using Game.Ui;

namespace Game.Ads;

/// <summary>Offers to start or extend the boost for an ad. While the boost is full, its button only closes the popup.</summary>
public sealed class AdModifierPopup : AdPopupBase
{
    private const int SecondsPerHour = 3600;
    private const float FillThreshold = 0.001f;

    [Authored(Required = true)] public Text buttonText = null!;

    /// <summary>The sign on the button that says it leads to an ad.</summary>
    [Authored] public SceneObject? buttonIcon;

    [Authored(Required = true)] public NotActiveContent notActiveContent = null!;
    [Authored(Required = true)] public CanvasGroup progressGroup = null!;
    [Authored(Required = true)] public UIMaterialFill fillBar = null!;
    [Authored(Required = true)] public Text timerText = null!;
    [Authored(Required = true)] public Text multiplierText = null!;
    [Authored(Required = true)] public Text promptText = null!;

    /// <summary>
    /// OnOpen reads this without a null check, so OpenWith or OnStandaloneRun has to set it first.
    /// </summary>
    private BoostAd _boost = null!;
    private string? _origin;
    /// <summary>
    /// Fixed when the popup opens, so a click does what the button promised even if the boost has
    /// dropped below full since then.
    /// </summary>
    private bool _wasFull;

    protected override Selectable FirstFocus => confirmButton;

    /// <param name="boost">The one to extend.</param>
    /// <param name="origin">What opened the popup, for analytics.</param>
    public static void OpenWith(BoostAd boost, string origin) => UIMgr.Current.GotoPanel<AdModifierPopup>(popup =>
    {
        popup._boost = boost;
        popup._origin = origin;
    });

    public override void OnStandaloneRun() =>
        _boost = new BoostAd { multiplier = 2, incrementSeconds = 2 * SecondsPerHour, maxSeconds = 4 * SecondsPerHour };

    protected override void OnCreated()
    {
        base.OnCreated();
        confirmButton.Clicked.Add(OnConfirmClick);
    }

    protected override void OnOpen()
    {
        // Filled in whichever state is shown, because a boost that runs out while the popup is
        // open switches to this content.
        notActiveContent.Set(_boost);
        multiplierText.Value = $"x{_boost.multiplier}";
        _wasFull = _boost.IsEssentiallyFull;
        buttonIcon?.ActiveSelf = !_wasFull;
        // Full is tested first, since a full boost that is still running would match the next test
        // too.
        if (_wasFull)
            ShowFullTimer();
        else if (_boost.endAt.IsIncomplete)
            ShowTimer();
        else
            ShowUnstarted();
    }

    private void ShowFullTimer()
    {
        // An earlier click may have left the button disabled while its ad result is pending. Here
        // it only closes the popup, so it can be used regardless. The other two states leave it as
        // it is.
        confirmButton.Interactable = true;
        ShowProgress(true);
        fillBar.SetFill(1);
        timerText.Value = Timestamp.FormatHumanShort(_boost.maxSeconds);
        buttonText.Value = LanguageManager.Get("Yup");
        promptText.Value = LanguageManager.Get("MaximumBonus");
    }

    private void ShowUnstarted()
    {
        ShowProgress(false);
        buttonText.Value = LanguageManager.Get("Yup");
        promptText.Value = LanguageManager.Get("WatchAdBody", _boost.multiplier);
    }

    private void ShowTimer()
    {
        ShowProgress(true);
        // An increment of 7200 seconds gives 7200 / 3600 = 2 hours.
        buttonText.Value = LanguageManager.Get("PlusHours", _boost.incrementSeconds / SecondsPerHour);
        promptText.Value = LanguageManager.Get("WatchAdBody", _boost.multiplier);
        // Registered before the first update, so that if the boost has just ended, the Clear in
        // UpdateTimer removes this tick too.
        WhileOpen.EverySecond(UpdateTimer);
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        if (!_boost.endAt.IsIncomplete)
        {
            WhileOpen.Clear();
            ShowUnstarted();
            return;
        }

        fillBar.SetFill(_boost.PercentFull, FillThreshold, refreshExtra: true);
        // Rounds up, so 0.3 seconds left still counts as 1 and not as 0.
        timerText.Value = Timestamp.FormatHumanShort((int)MathF.Ceiling(_boost.endAt.SecondsFromNow));
    }

    private void ShowProgress(bool showTimer)
    {
        notActiveContent.Show(!showTimer);
        progressGroup.SetVisible(showTimer);
    }

    private void OnConfirmClick()
    {
        Close();
        if (_wasFull)
            return;

        // Until the result has come no other ad is loaded, and an ad that is not ready would pay.
        confirmButton.Interactable = false;

        // The result comes later, when the popup may have been opened for something else.
        var (boost, origin) = (_boost, _origin);
        // Of the results, Skipped is the one that leaves the boost unchanged. NotReady,
        // ClientError and Failed advance it just as Finished does.
        GameAds.TryShow(result =>
        {
            // Comes before the skip test, so that a skipped ad does not leave the button disabled.
            HandleConfirmButtonEnable();
            if (!GameAds.DidNotTryToSkip(result))
                return;

            // Advanced before tracking, so the event receives the boost in its extended state.
            boost.Advance();
            EventBuilder.WatchBoostAd(origin, result, boost).Track();
            SingularAttributionService.TrackAdWatched("multiplier", result);
            FirebaseAnalyticsManager.AdWatched();
        });
    }

    /// <summary>What stands in the timer's place while no boost is running.</summary>
    public sealed class NotActiveContent
    {
        [Authored(Required = true)] public CanvasGroup group = null!;
        [Authored(Required = true)] public Text bonusText = null!;
        [Authored(Required = true)] public Text incrementText = null!;

        public void Set(BoostAd boost)
        {
            bonusText.Value = $"x{boost.multiplier}";
            incrementText.Value = Timestamp.FormatHumanShort(boost.incrementSeconds);
        }

        public void Show(bool show) => group.SetVisible(show);
    }
}
