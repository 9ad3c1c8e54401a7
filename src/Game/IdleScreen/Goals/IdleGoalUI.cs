using Engine.Animation;
using Engine.Drawing;
using Engine.Tweening;
using Game.Audio;
using Game.DevConsole;
using Game.Idle;
using Game.Live;
using Game.Online.GameServer;
using Game.Rewards;
using Game.Tutorial;
using Game.Ui;
using Tickwork;

namespace Game.IdleScreen;

/// <summary>The card of one goal: what to do, how far it has come and what it pays. Once it is met, a tap claims it.</summary>
public sealed class IdleGoalUI : Component, IViewFor<IGoal>
{
    private const float GlideSeconds = 0.25f;
    private const float PulseSeconds = 0.15f;
    private const float LeaveSeconds = 0.35f;

    [Authored] public Text? title;
    [Authored(Required = true)] public Slider progress = null!;
    [Authored(Required = true)] public Text progressText = null!;
    [Authored(Required = true)] public WebSprite icon = null!;
    [Authored(Required = true)] public RewardItem reward = null!;
    [Authored] public Button? claimButton;

    /// <summary>The mark of a goal that is met. It is hidden while a copy of it flies to the sign.</summary>
    [Authored(Required = true)] public SceneObject completeCheck = null!;

    [Authored] public Color pulseColor = Color.White;

    /// <summary>Takes the card away; played backwards, it brings the card in.</summary>
    [Authored] public QZSequencer? closeSequence;

    [Authored] public Graphic? goalBGImage;
    [Authored] public Color goalCompleteColor = Color.White;
    [Authored] public Color defaultColor = Color.White;
    [Authored] public ThemeableComponent? themeable;
    [Authored] public SoundFX? claimedSound;
    [Authored] public SoundFX? completedSound;

    /// <summary>Plays at the moment at which the goal is met.</summary>
    [Authored] private ClipPlayer? _cheer = null;

    private ValueTween<float>? _glide;
    private Tween? _pulse;
    private bool _isClaimable;
    private bool _isBeingClaimed;

    public IGoal? goal { get; private set; }

    public bool InfoVisible { get; private set; }

    private Idle.Goal ServerGoal => (Idle.Goal)goal!.goalSequenceSavedData;

    private bool CanClaim => goal is not null && (goal.canClaim || GameCommands.goalGodMode);

    private Graphic Fill => progress.Fill!.Owner.Get<Graphic>()!;

    public void Set(IGoal goal)
    {
        Cleanup();
        this.goal = goal;
        WhileAlive.Listen<GoalProgressedEvent>(OnGoalProgress);
        WhileAlive.Listen<GoalClaimCancelledEvent>(OnClaimCancelled);

        // A tutorial's popup may show a second card for the same goal.
        if (Owner.GetInParents<IdleGoalListUI>() is not null)
            claimButton?.Owner.GetOrAdd<TutorialID>().SetFullyQualifiedId($"IdleGoal:GoalComplete.{ServerGoal.slotIndex}");

        _glide?.Stop();
        progress.Value = goal.normalizedProgress;
        UpdateStaticUI();
        UpdateDynamicUI();
        Arrive();
    }

    public void Cleanup()
    {
        if (goal is null)
            return;

        claimButton?.Owner.Get<TutorialID>()?.DeregisterById();
        WhileAlive.Clear();
        goal = null;
        _isClaimable = _isBeingClaimed = false;
    }

    /// <summary>Its slot has no goal left: it goes, and the cards below close the gap.</summary>
    public void Leave()
    {
        Cleanup();
        OnToggle(false);
        Transform.ResizeTo(Transform.SizeOffset with { Y = 0 }, LeaveSeconds).Eased(Ease.InOutCubic).After(LeaveSeconds / 2)
            .WhenDone(() => Owner.ActiveSelf = false);
    }

    public void OnToggle() => OnToggle(!InfoVisible);

    public void OnToggle(bool infoEnabled)
    {
        if (infoEnabled == InfoVisible)
            return;

        InfoVisible = infoEnabled;
        if (infoEnabled)
            closeSequence?.Sequence.PlayBackwards();
        else
            closeSequence?.Sequence.Play();
    }

    /// <summary>Sets the event's colours. Call it before the first goal is set.</summary>
    public void UseEventTheme(Live.Theme theme)
    {
        Fill.Color = theme.primaryDark;
        pulseColor = theme.primaryMedium;
        goalCompleteColor = defaultColor;
        themeable?.Apply(theme);
    }

    protected override void OnCreated() => claimButton?.Clicked.Add(OnClaimed);

    protected override void OnDestroyed() => Cleanup();

    private void Arrive()
    {
        // In real time, because a tutorial may present the goal while it has paused the game.
        closeSequence?.Sequence.InRealTime().Finish();
        InfoVisible = false;
        OnToggle(true);
    }

    private void UpdateStaticUI()
    {
        title?.Value = ServerGoal.Name;
        icon.ImageRef = ServerGoal.Icon;
        icon.ImageCom?.Material = ServerGoal.Material;
        reward.Owner.ActiveSelf = ServerGoal.rewards.Length > 0;
        if (ServerGoal.rewards is [var first, ..])
            reward.Set(first);
    }

    private void UpdateDynamicUI()
    {
        if (ServerGoal.Archetype is null)
            return;

        progressText.Set($"{ServerGoal.ProgressionLocalized} / {ServerGoal.TargetProgressionLocalized}");
        SetClaimable(CanClaim);
    }

    private void SetClaimable(bool claimable)
    {
        claimButton?.Owner.ActiveSelf = claimable;
        goalBGImage?.Color = claimable ? goalCompleteColor : defaultColor;
        if (claimable && !_isClaimable)
        {
            completedSound?.PlayOnce();
            _cheer?.Play();
        }

        _isClaimable = claimable;
    }

    private void OnGoalProgress(GoalProgressedEvent progressed)
    {
        // The answer to a claim fills the slot with its next goal, a moment before the card may show that.
        if (progressed.goal != goal || goal is null || _isBeingClaimed)
            return;

        UpdateDynamicUI();
        (_glide ??= progress.SlideTo(0, GlideSeconds)).Retarget(goal.normalizedProgress, GlideSeconds);
        _pulse ??= Fill.TintTo(pulseColor, PulseSeconds).Yoyo(2);
        if (!_pulse.IsPlaying)
            _pulse.Restart();
    }

    private void OnClaimed()
    {
        if (!CanClaim || _isBeingClaimed)
            return;

        claimedSound?.PlayOnce();
        completeCheck.ActiveSelf = false;
        var whenLanded = ServiceManager.Resolve<GoalCollectAnimation>().AnimateFrom(completeCheck);
        whenLanded(() => completeCheck.ActiveSelf = true);
        TickworkService.Current.CurrentStage!.ClaimGoalFancy(goal!, whenLanded);
        _isBeingClaimed = true;
        EventBuffer.TryNotify(typeof(IdleGoalUI));
    }

    private void OnClaimCancelled(GoalClaimCancelledEvent cancelled)
    {
        if (cancelled.goal == goal)
            _isBeingClaimed = false;
    }
}
