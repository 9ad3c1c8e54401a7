/*
 * Drives the score bar of an event from content change to content change. OnContentChanged clears
 * the old state and, inside an event, Begin sets up an EventThresholdProgress that OnFrame polls
 * while thresholds remain. A newly reached threshold goes to BeginTierChange, whose animation
 * holds OnFrame back until CompleteTierChange draws the next tier; smaller gains only move the
 * bar. LeaveIfOver watches for the end of the main phase and starts a routine that tells the
 * player at a quiet moment and then goes home. Nothing starts before SubscribeToTickworkEvents has
 * been called.
 */
using System.Collections;
using Engine.Drawing;
using Engine.Tweening;
using Game.Collection;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.Resources;
using Game.Rewards;
using Game.Store;
using Game.Tutorial;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// Takes the place of the stage's sign inside an event: the score on its way to the next threshold, and the prize that waits
/// there. It also sends the player home when the event ends.
/// </summary>
public sealed partial class EventProgressDisplay : Component
{
    private const float TickSeconds = 0.5f;
    private const float SmallestTweenedStep = 0.01f;
    private const float SmallestShownStep = 0.001f;
    /// <summary>
    /// Lies outside the bar's range of 0 to 1, so that the next fraction counts as changed and is
    /// drawn.
    /// </summary>
    private const float ForceRefresh = -1;

    [Authored] public ThemeMapping? themeMapping;
    [Authored(Required = true)] public EventMilestoneDisplay milestoneDisplay = null!;
    [Authored(Required = true)] public WebSprite eventIcon = null!;
    [Authored(Required = true)] public Slider progressSlider = null!;
    [Authored(Required = true)] public Text progressText = null!;
    [Authored(Required = true)] public Transform rewardTransform = null!;
    [Authored(Required = true)] public CanvasGroup rewardCanvasGroup = null!;
    [Authored(Required = true)] public RewardItem rewardItem = null!;
    [Authored(Required = true)] public Button leaderboardButton = null!;

    /// <summary>
    /// Null outside an event. Late callbacks compare against this instance to learn whether they
    /// are still wanted.
    /// </summary>
    private EventThresholdProgress? _progress;
    private RatioIdleCurrencyTicker? _progressTicker;
    private MaterialSnapshotSet? _materialSnapshot;
    private Routine? _forceQuit;
    /// <summary>
    /// Set once the end is noticed and cleared only by Reset. Meanwhile the bar stands still and no
    /// second quit routine starts.
    /// </summary>
    private bool _isForceQuittingEvent;
    private float _previousProgress = ForceRefresh;

    private static ActiveEventService EventService => ActiveEventService.Current;

    public void SubscribeToTickworkEvents()
    {
        // Clearing first keeps a repeated call from adding each listener twice.
        UnsubscribeFromTickworkEvents();
        WhileAlive.OnContentChanged(OnContentChanged);
        WhileAlive.OnEventChanged(LeaveIfOver);
    }

    public void UnsubscribeFromTickworkEvents() => WhileAlive.Clear();

    protected override void OnCreated() => leaderboardButton.Clicked.Add(OpenLeaderboard);

    protected override void OnFrame()
    {
        // Leaves when there is no progress, and also when its last threshold is reached.
        if (_progress is not { AtEnd: false } progress || _tierAnimation is not null || _isForceQuittingEvent)
            return;

        // Update moves the tier, so the order of the two conditions matters. While something
        // covers the idle panel it is not called, and the threshold waits to be celebrated in
        // view; until then the fraction may pass 1.
        if (IdlePanel.IsTopmostAndInteractable && progress.Update())
            BeginTierChange(progress);
        else
            UpdateIncrementalProgress(progress);
    }

    private static void OpenLeaderboard()
    {
        if (EventService.GetState() == EventState.MainPhase && EventService.RunningEvent?.leaderboardId is { Length: > 0 } board)
            FullEventLeaderboardPanel.OpenWith(board, backAction: null);
    }

    /// <summary>Whether the player may be told of the end on this screen. The news waits for whatever lies over it.</summary>
    private static bool IsEventScreen(UIPanel panel) =>
        panel is ShopPanel or AgentsListPanel or AgentDetailsPanel or GeneratorUpgradesPanel;

    /// <summary>
    /// Only the last panel that is exclusive to its layer counts; others above it are ignored. With
    /// no such panel the answer is no.
    /// </summary>
    private static bool CanBeTold(UIMgr ui) => !ui.IsAnyUILocked
        && ui.ActivePanels.LastOrDefault(panel => panel.ExclusiveToLayer) is { } top && (top is IdlePanel || IsEventScreen(top));

    /// <summary>Whether somebody speaks, other than to introduce an event that has not begun for this player.</summary>
    private static bool IsHearingWords() =>
        UIMgr.Current.IsPanelOpen<TutorialDialoguePanel>() && !PlotPointService.IsAtStart(TickworkService.Current.CurrentStage!);

    private static void GoHome()
    {
        // Copied to an array first, since closing a screen may change the list that is being
        // walked.
        foreach (var screen in UIMgr.Current.ActivePanels.Where(IsEventScreen).ToArray())
            screen.Close();
        ContentTransition.SwitchToMainContent(forceSwitch: true);
    }

    private static IEnumerator ForceQuitWhenIdle()
    {
        // Not in this frame: a switch into the event may be under way, and its stage is not loaded yet.
        do
            yield return null;
        while (!CanBeTold(UIMgr.Current) || IsHearingWords());

        // Whoever has slept over the first line of an event need not be introduced to it any more.
        UIMgr.Current.ClosePanel<TutorialDialoguePanel>();
        EventPopupPanel.Build()
            .TSubtitle("EventOverHeader")
            .TMessage("EventOverMessage")
            .OnClose(GoHome)
            .Open();
    }

    private void OnContentChanged()
    {
        // Comes before the check for an event, so that leaving one also stops its animations and
        // restores its materials.
        Reset();
        var content = TickworkService.Current.ServerContent;
        var eventOverride = content.Archetype?.eventOverride;
        eventIcon.ImageRef = eventOverride?.icon;
        Owner.ActiveSelf = eventOverride is not null;
        if (eventOverride is null)
            return;

        if (EventService.Theme is { } theme)
        {
            // The snapshot must precede Apply, or Reset would restore the event's own theme.
            _materialSnapshot = themeMapping?.TakeSnapshot();
            themeMapping?.Apply(theme);
        }

        leaderboardButton.Owner.ActiveSelf = EventService.PseudoRunningEvent is null && !EventService.HasDonePseudoEvent;
        // Starts from the server's score, while Update uses the client's count. With a first
        // threshold of 100, a server score of 90 and a client count of 120, the tier starts at 0
        // and the first Update reaches it, so it is still celebrated and tracked.
        if ((EventService.DoneEvent ?? EventService.RunningEvent) is { } entered)
            Begin(new EventThresholdProgress(entered, content, content.ServerCurrencyEarned), content);

        // It may have ended while the player was on the way in.
        LeaveIfOver();
    }

    private void Reset()
    {
        StopAllRoutines();
        _forceQuit?.Stop();
        _tierAnimation?.Stop();
        _progressTicker?.KillTween();
        _materialSnapshot?.Restore();
        Tween.StopAll(progressSlider);
        // A tier animation stopped halfway would leave the prize enlarged.
        rewardTransform.Scale = Vector2.One;

        _progress = null;
        _tierAnimation = null;
        _materialSnapshot = null;
        _isForceQuittingEvent = false;
        _previousProgress = ForceRefresh;
    }

    private void Begin(EventThresholdProgress progress, Idle.Content content)
    {
        _progress = progress;
        // Has to be set before TellStory, which compares it with the tier to decide whether scenes
        // are due.
        _thresholdsTold = StoryProgress.Resume(content, progress.NextTier);
        TellStory(progress);
        milestoneDisplay.ShowCount(progress.TierCount);
        ShowTier(progress, progress.GetProgress());
        if (content.StageArchetype?.plotPoints?.event_progress is { } scenes)
            PlotPointService.Current.PreloadNextEventPlotPoint(scenes, progress.NextTier, progress.AtEnd);
    }

    private void ShowTier(EventThresholdProgress progress, float fill)
    {
        milestoneDisplay.UpdateComplete(progress.NextTier, progress.TierCount);
        progressSlider.Value = progress.AtEnd ? 1 : fill;
        // The prize stays invisible until its definitions have arrived, and for good once the last
        // threshold is reached.
        rewardCanvasGroup.Alpha = 0;
        // The old ticker is bound to the same text, so it must stop before another takes over or
        // the final message is written.
        _progressTicker?.KillTween();
        if (progress.AtEnd)
        {
            progressText.Value = LanguageManager.Get("MaxRewards");
            return;
        }

        var target = Util.ToIdleCurrencyString(progress.NextThreshold);
        _progressTicker = new RatioIdleCurrencyTicker(progressText, progress.CurrentAmount, target);
        ShowRewardPreview(progress);
    }

    private void ShowRewardPreview(EventThresholdProgress progress)
    {
        var definitions = ResourceCache.Current;
        var tier = progress.NextTier;
        var reward = progress.Event.scoreRewards[tier];
        reward.PrimeRewards(definitions);
        definitions.WaitForComplete(() =>
        {
            // Loading may outlast a change of content or tier; without this check a late answer
            // would show the wrong prize.
            if (_progress != progress || progress.NextTier != tier)
                return;

            rewardCanvasGroup.Alpha = 1;
            rewardItem.Set(reward);
        });
    }

    /// <summary>The bar only ever moves forward here.</summary>
    private void UpdateIncrementalProgress(EventThresholdProgress progress)
    {
        var fraction = progress.GetProgress();
        if (fraction == _previousProgress)
            return;

        _previousProgress = fraction;
        _progressTicker?.AnimateTo(progress.CurrentAmount, TickSeconds);
        // From a bar at 0.40, a fraction of 0.4005 leaves the bar alone, 0.405 is set at once and
        // 0.45 slides. Skipped steps are not lost, because the next one is measured from the bar
        // itself. A negative step is dropped too.
        var step = Math.Min(fraction, 1) - progressSlider.Value;
        if (step <= SmallestShownStep)
            return;

        Tween.StopAll(progressSlider);
        if (step > SmallestTweenedStep)
            progressSlider.SlideTo(fraction, TickSeconds);
        else
            progressSlider.Value = fraction;
    }

    private void LeaveIfOver()
    {
        if (!Owner.ActiveSelf || _isForceQuittingEvent || EventService.GetState() == EventState.MainPhase)
            return;

        _isForceQuittingEvent = true;
        // Run by the service because CompleteTierChange stops this component's own routines; Reset
        // ends it through the kept handle.
        _forceQuit = ServiceManager.Resolve<CoroutineService>().StartRoutine(ForceQuitWhenIdle());
    }
}
