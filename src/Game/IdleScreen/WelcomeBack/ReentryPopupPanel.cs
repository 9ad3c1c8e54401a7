using System.Collections;
using Game.Account;
using Game.Ads;
using Game.Idle;
using Game.Live;
using Game.Serialization;
using Game.Tutorial;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>
/// Tells a returning player how long they were away, what was earned meanwhile, and by whom. The money has been credited
/// already. After a long absence it offers to multiply the sum for an ad.
/// </summary>
public sealed partial class ReentryPopupPanel : MultiplierAdPopup
{
    private const float DefaultMinimumSecondsAway = 900;

    [Authored] public float minimumSecondsAway = DefaultMinimumSecondsAway;
    [Authored(Required = true)] public Button continueButton = null!;
    [Authored(Required = true)] public Text timeText = null!;
    [Authored(Required = true)] public Text topText = null!;

    /// <summary>How long the sum takes to count up.</summary>
    [Authored] public float countSeconds = 1;

    [Authored] public NightShift[] shifts = [];

    /// <summary>The members around the jar, each with the agent's name. Whoever has not joined yet stays away.</summary>
    [Authored] public SceneObject[] company = [];

    private IdleCurrencyTextNumberTicker _ticker = null!;
    private EarningsWhileAway _earnings;
    private ReentryState _currentState;
    private bool _flushIdle;

    public enum ReentryState { Return, Collecting, VideoFailed }

    private static IdleCurrencyUI? Counter => ServiceManager.Find<CurrencyCollectAnimation>()?.Owner.Get<IdleCurrencyUI>();

    protected override Selectable FirstFocus => continueButton;

    /// <summary>0 until the popup has been loaded, so the first return of a run is greeted after a short absence too.</summary>
    public static float MinimumSecondsAway { get; internal set; }

    /// <summary>Suppresses the greeting after a restart that the player has not left for.</summary>
    public static void IgnoreShortAbsences()
    {
        if (MinimumSecondsAway == 0)
            MinimumSecondsAway = DefaultMinimumSecondsAway;
    }

    /// <summary>Opens when the player next sees the building, ahead of any news that waits too.</summary>
    /// <param name="earnings">Added to those on show, if the popup is still open from the last return.</param>
    /// <param name="flushIdle">Nothing has put the earnings in line for sending yet.</param>
    public static void OpenWith(EarningsWhileAway earnings, bool flushIdle)
    {
        if (earnings.secondsAway >= MinimumSecondsAway && !CheckIfTutorialOpen())
            ServiceManager.Resolve<CoroutineService>().StartRoutine(OpenInTurn(earnings, flushIdle));
    }

    public static bool CheckIfTutorialOpen() => UIMgr.Current.AllPanels.Any(panel =>
        panel is TutorialMaskPanel { IsMaskAllOn: true }
        || (panel.IsOpen && panel is TutorialMaskPanel or TutorialTooltipPanel or TutorialGoalsPanel or TutorialDialoguePanel));

    public override void OnStandaloneRun()
    {
        _earnings = new EarningsWhileAway(812.4e12, 8.2f * 3600);
        _reentryBoost = new ReentryBoostAd { multiplier = 2 }.CalculateBoostInfo(_earnings);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        MinimumSecondsAway = minimumSecondsAway;
        _ticker = new IdleCurrencyTextNumberTicker(currencyText);
        continueButton.Clicked.Add(OnCloseClicked);
        confirmButton.Clicked.Add(WatchVideoClick);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        _ticker.SetTo(0);
        SetState(ReentryState.Return);

        // The later a machine, the more it earns.
        var earners = TickworkService.Current.ServerContent.Generators
            .Where(generator => generator.isAutomated).TakeLast(shifts.Length).ToList();
        foreach (var (index, shift) in shifts.Index())
            shift.Show(earners.ElementAtOrDefault(index)?.Archetype);

        var guild = Character.GetFirst()!.collection.Select(agent => agent.Archetype?.full_resource_symbol).ToList();
        foreach (var member in company)
            member.ActiveSelf = guild.Contains($"agent.{member.Name.ToLowerInvariant()}");
    }

    /// <summary>Waits for the building to be free, or joins the popup of an earlier return as soon as that is open.</summary>
    private static IEnumerator OpenInTurn(EarningsWhileAway earnings, bool flushIdle)
    {
        var (ui, simulation) = (UIMgr.Current, TickworkService.Current);
        var stage = simulation.CurrentStage;
        var line = ServiceManager.Resolve<WaitForIdleService>();
        var hasHadTurn = false;
        line.Wait(WaitForIdleOrder.WelcomeBack, Show, WaitForIdleAllow.All);
        yield return Wait.Until(() => hasHadTurn || ui.IsPanelOpen<ReentryPopupPanel>());
        if (hasHadTurn)
            yield break;

        line.Cancel(Show);
        Show();

        void Show()
        {
            hasHadTurn = true;

            // If the lamp was lit meanwhile, the earnings have stayed behind in the last building. What was made in an event after
            // its end does not count.
            var isOver = simulation.IsInEvent && ActiveEventService.Current.GetState() != EventState.MainPhase;
            if (simulation.CurrentStage == stage && !isOver && !CheckIfTutorialOpen())
                ui.EnsurePanel<ReentryPopupPanel>(popup => popup.Setup(earnings, flushIdle));
        }
    }

    private void Setup(EarningsWhileAway earnings, bool flushIdle)
    {
        var offer = TickworkService.Current.ServerContent.CalculateReentryBoost(earnings);
        if (IsOpen && (_reentryBoost.allowed || !offer.allowed))
        {
            _earnings = _earnings.Add(earnings);
            _reentryBoost.Add(offer);
            UpdateUI();
            return;
        }

        _earnings = earnings;
        _reentryBoost = offer;
        _flushIdle = flushIdle;
        TickworkService.Current.IsOfferingReentryBoost = offer.allowed;
        if (IsOpen)
        {
            SetState(ReentryState.Return);
            return;
        }

        if (offer.allowed)
            IdleControllerQueue.Current.SuppressSend(true);
        Open();
    }

    private void SetState(ReentryState state)
    {
        _currentState = state;
        var hasFailed = state == ReentryState.VideoFailed;
        confirmButton.Owner.ActiveSelf = state == ReentryState.Return && _reentryBoost.allowed;
        clock.ActiveSelf = state == ReentryState.Collecting;
        topText.Value = LanguageManager.Get(hasFailed ? "WatchAdReturnFailed" : "AwayTime");
        continueButtonText.Value = LanguageManager.Get(hasFailed ? "Okay" : "Collect");
        watchVideoButtonText.Value = LanguageManager.Get("CollectWithBonus", _reentryBoost.multiplier);
        UpdateUI();
    }

    private void UpdateUI()
    {
        // Under a second has no short form.
        timeText.Value = Timestamp.FormatHumanShort(Math.Max(1, (int)_earnings.secondsAway));
        watchVideoCurrencyText.Value = Util.ToIdleCurrencyString(_reentryBoost.potentialTotal);
        var isBoosted = _currentState == ReentryState.VideoFailed;
        var sum = isBoosted ? _reentryBoost.potentialTotal : _earnings.totalEarnings;
        _ticker.AnimateTo(sum, countSeconds);
        Counter?.Withhold(sum);
    }

    protected override void OnCloseClicked()
    {
        if (_currentState == ReentryState.Collecting)
            GameAds.CancelShow();
        if (_flushIdle && _currentState != ReentryState.VideoFailed)
            IdleControllerQueue.Current.TryFlush();
        _isWaitingForAd = false;
        Close();
    }
}
