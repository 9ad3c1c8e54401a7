/*
 * Shows an event's score against its reward thresholds, either while it runs or once it is done.
 * OpenWith picks the event, waiting first for a final score where needed, and fills the panel's
 * fields before Open, since OnOpen reads them. MeasureScore turns the score into _nextTier, which
 * the progress bar and SetItem both use, so it has to run before the rows are drawn. A running
 * event is measured again every minute; a done one is measured once per opening and shows the
 * currency conversion instead of the timer.
 */
using System.Collections;
using Game.Currency;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Platform.Events;
using Game.Rewards;
using Game.Store;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// An event's thresholds and how far the score has come. At the end of the event it is the first step of the claim, and also
/// shows what the leftover event currency becomes.
/// </summary>
public sealed partial class EventThresholdPanel : EventPanel, IListSource
{
    [Authored(Required = true)] public SimpleTimerDisplay timer = null!;
    [Authored(Required = true)] public Text infoText = null!;
    [Authored(Required = true)] public AbstractVirtualList rewardList = null!;
    [Authored(Required = true)] public ProgressBar progressBar = null!;
    [Authored(Required = true)] public SceneObject eventTimer = null!;
    [Authored(Required = true)] public Text conversionText = null!;
    [Authored(Required = true)] public SceneObject bottomContainer = null!;
    [Authored(Required = true)] public Text endConversionText = null!;
    [Authored(Required = true)] public RewardItem eventCurrency = null!;
    [Authored(Required = true)] public RewardItem mainCurrency = null!;
    [Authored] public Text? scoreText;

    private EventView? _event;
    private Action? _onClose;
    private bool _onEventEnd;
    /// <summary>
    /// Index of the first threshold not yet reached, and so also the number reached: with 3 here,
    /// rows 0 to 2 are shown as met.
    /// </summary>
    private int _nextTier;

    public int Count => _event?.scoreRewards.Count ?? 0;

    protected override Selectable? FirstFocus => closeButtons.FirstOrDefault();

    /// <param name="next">Runs after the player has closed the panel, or if it cannot be loaded.</param>
    /// <param name="onEventEnd">Shows the done event instead of the running one.</param>
    public static void OpenWith(Action? next, bool onEventEnd)
    {
        var uiMgr = UIMgr.Current;
        if (!onEventEnd || !EventService.HasDonePseudoEvent)
        {
            OpenWhenReady();
            return;
        }

        // No feed brings the starter event's final score.
        NetMsg.Post("pseudo_event/update_score").SendLocked(() =>
        {
            EventBuffer.TryNotify(typeof(PseudoEvent));
            // Runs on the service, because the panel may not be loaded yet.
            ServiceManager.Resolve<CoroutineService>().StartRoutine(OpenOnceOver());
        });

        // The reply counts in whole seconds, so an event that has only just ended may run for another moment.
        IEnumerator OpenOnceOver()
        {
            // A null running event makes the comparison false and so ends this half of the wait.
            // The other half holds until the done event has its override, from which OnOpen takes
            // the terms.
            while (EventService.PseudoRunningEvent?.endTime.SecondsFromNow() < 2
                || EventService is { HasDoneEvent: true, EventOverride: null })
            {
                yield return null;
            }

            OpenWhenReady();
        }

        void OpenWhenReady()
        {
            // Looked up after any wait, so that the panel gets the event as it stands by then.
            if ((onEventEnd ? EventService.DoneEvent : EventService.RunningEvent) is not { } shown)
                return;

            shown.scoreRewards.PrimeRewards();
            uiMgr.EnsurePanel<EventThresholdPanel>(panel =>
            {
                panel._event = shown;
                panel._onClose = next;
                panel._onEventEnd = onEventEnd;
                panel.Open();
            }).Else(next);
        }
    }

    public void SetItem(SceneObject view, int index) =>
        view.Get<EventThresholdDisplay>()?.Set(_event!.scoreRewards[index], met: index < _nextTier);

    public override void OnStandaloneRun()
    {
        base.OnStandaloneRun();
        _event = SampleEvent.CreateView();
        _onEventEnd = false;
    }

    protected override void OnOpen()
    {
        // A done event is past its main phase, so the phase matters just for a running one.
        // Leaving before base.OnOpen means that no timer or minute routine is started.
        var isCurrent = IsSample || _onEventEnd || EventService.GetState() == EventState.MainPhase;
        if (!isCurrent || _event is not { } shown || EventOverride is not { } terms)
        {
            Close();
            return;
        }

        base.OnOpen();
        ShowScore(shown);
        infoText.Value = _onEventEnd ? LanguageManager.Get("EventEndThresholdDescription") : terms.description;
        conversionText.Value =
            LanguageManager.Get("EventRewardConversion", terms.goldName, terms.convertPercent, terms.convertCap);
        conversionText.Owner.ActiveSelf = eventTimer.ActiveSelf = !_onEventEnd;
        bottomContainer.ActiveSelf = false;
        if (_onEventEnd)
        {
            ShowConversion(terms);
            return;
        }

        timer.Set(shown.endTime.IntoTimestamp(), Close);
        // The rows take their met state from _nextTier, so they are refreshed after it is measured
        // again.
        EveryMinute(() =>
        {
            MeasureScore(shown);
            rewardList.Invalidate();
        });
    }

    protected override void OnCloseClicked() => CloseWith(_onClose);

    protected override void OnClose()
    {
        // Closing by the timer does not run the action. A click has already handed it to
        // CloseWith, so clearing the field does not lose it.
        _onClose = null;
        timer.Clear();
    }

    protected override void OnExitComplete()
    {
        base.OnExitComplete();
        rewardList.Clear();
    }

    private void ShowScore(EventView shown)
    {
        MeasureScore(shown);
        // Hidden until the rows can be drawn, so that the bar does not stand alone.
        progressBar.Show(false);
        WhenDefinitionsArrive(() =>
        {
            progressBar.Show(true);
            rewardList.SetSourceAndCenterOn(this, _nextTier);
        });
    }

    /// <summary>
    /// A running event's score is sent as 0, and the operation has the live one. At the end even 0 is the score.
    /// </summary>
    private void MeasureScore(EventView shown)
    {
        var score = _onEventEnd || shown.score > 0
            ? shown.score
            : TickworkService.Current.ServerContent.cumulativeAmount;
        _nextTier = EventThresholdProgress.FindNextTier(shown, score);
        scoreText?.Value = Util.ToIdleCurrencyString(score);
        progressBar.Set(shown.scoreRewards, score, _nextTier);
    }

    private void ShowConversion(ContentArchetype.EventOverride terms)
    {
        var symbol = _event == EventService.PseudoDoneEvent ? CurrencySymbols.StarterEventSoft : CurrencySymbols.EventSoft;
        // Holding none of the currency counts as 0, which hides the conversion.
        var left = CurrencyController.Held(symbol)?.quantity ?? 0;
        bottomContainer.ActiveSelf = left > 0;
        endConversionText.Value = LanguageManager.Get("EventEndThresholdCurrencyTitle", terms.goldName);
        eventCurrency.Set(terms.goldIcon, left);
        // With 255 left at 10 percent this gives 25, the fraction cut off, or 20 if the cap is 20.
        // Multiplying as long leaves room for a product beyond the int range.
        mainCurrency.Set(CurrencySymbols.Soft, (int)Math.Min((long)left * terms.convertPercent / 100, terms.convertCap));
    }
}
