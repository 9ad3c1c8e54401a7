using Engine.Animation;
using Engine.Drawing;
using Engine.Particles;
using Engine.Tweening;
using Game.Audio;
using Game.IdleScreen;
using Game.Ui;

namespace Game.Collection;

/// <summary>
/// The celebration of a level, over the details screen. Its intro plays while the purchase is under way; then it waits for
/// the server if it must, shows the new bonuses, and closes on a tap.
/// </summary>
public sealed class AgentLevelUpTransition : Component
{
    private const float FadeSeconds = 0.5f, CloseSeconds = 0.25f;

    /// <summary>The least time for which the card shows, or the screen would flash for whoever buys levels with quick taps.</summary>
    private const float SecondsToSeeStats = 0.75f;

    private static readonly string[] BoxChannels = ["_RedColor", "_GreenColor", "_BlueColor"];

    /// <summary>The parts of the details screen that make way.</summary>
    [Authored] public CanvasGroup[] screenGroups = [];

    /// <summary>Covers the screen, and so catches every tap.</summary>
    [Authored(Required = true)] public Button skipButton = null!;

    [Authored(Required = true)] public Transform spineHolder = null!;

    /// <summary>Where the holder of the character moves to.</summary>
    [Authored] public float spineOffset = -350;

    [Authored] public WebSpine? agentSpine;
    [Authored] public HologramAnimationType hologramAnimation = HologramAnimationType.HologramConstant;
    [Authored(Required = true)] public CanvasGroup blueprintGroup = null!, sunburstGroup = null!, bottomGroup = null!;
    [Authored(Required = true)] public CanvasGroup tapToContinueGroup = null!, statsGroup = null!;
    [Authored] public RarityMaterialDisplay? bgRarityDisplay;

    /// <summary>Drawn in pure red, green and blue; its material shows one of the three, chosen at random.</summary>
    [Authored] public Graphic? box;

    [Authored(Required = true)] public StatsInfo stats = null!;
    [Authored(Required = true)] public QZSequencer shardAnimation = null!;
    [Authored(Required = true)] public ParticleEmitter levelParticles = null!;

    /// <summary>Shows only during the intro.</summary>
    [Authored(Required = true)] public SceneObject shards = null!;

    [Authored] public ParticleEmitter? tadaParticles;
    [Authored] public SoundFX? tadaSound;

    private Sequence? _timeline;
    private ICollectionMember? _member;
    private bool _hasLeveled;
    private double _timeOfStats;

    public enum Step { Idle, Intro, WaitingForServer, Stats, WaitingForTap, Closing }

    public Step State { get; private set; }

    public bool IsPlaying => State != Step.Idle;

    /// <summary>Starts a run. During one, it only changes the member whose stats will be shown.</summary>
    public void Play(ICollectionMember? member)
    {
        _member = member ?? _member;
        if (IsPlaying)
            return;

        (State, _hasLeveled) = (Step.Intro, false);
        SetScreenUsable(false);
        Owner.ActiveSelf = shards.ActiveSelf = true;
        AllowTaps(true);
        skipButton.Select();
        if (_member.GetArchetype() is { } archetype)
            bgRarityDisplay?.Set(archetype.Rarity);
        ChooseBoxColor();

        bottomGroup.Alpha = statsGroup.Alpha = blueprintGroup.Alpha = sunburstGroup.Alpha = 0;
        bottomGroup.Transform.Pivot = new Vector2(0.5f, 1);
        statsGroup.Transform.Pivot = new Vector2(0.5f);
        sunburstGroup.Transform.Scale = new Vector2(0.25f);
        agentSpine?.SetHologram(HologramAnimationType.HologramFadeOut);
        _timeline = MakeIntro().WhenDone(OnIntroComplete);
    }

    public void LevelUpSucceeded()
    {
        _hasLeveled = true;
        if (State != Step.WaitingForServer)
            return;

        UIMgr.Current.RemoveLock(this);
        AllowTaps(true);
        PlayStats();
    }

    /// <summary>Ends a run at once, wherever it is.</summary>
    public void Cancel()
    {
        if (!IsPlaying)
            return;

        _timeline?.Stop();
        UIMgr.Current.RemoveLock(this);
        CompleteSequence();
    }

    /// <summary>Handles a tap: finishes what is moving, or closes.</summary>
    public void SkipNext()
    {
        if (State != Step.WaitingForTap)
            _timeline?.Finish();
        else if (Time.SinceStart >= _timeOfStats + SecondsToSeeStats)
            PlayClose();
    }

    /// <summary>Puts the details screen back as it was.</summary>
    public void CompleteSequence()
    {
        SetScreenUsable(true);
        foreach (var group in screenGroups)
            group.Alpha = 1;
        spineHolder.Position = Vector2.Zero;
        Owner.ActiveSelf = false;
        agentSpine?.SetHologram(false);
        stats.StopMoving();
        _timeline = null;
        _member = null;
        State = Step.Idle;
    }

    protected override void OnCreated()
    {
        skipButton.Clicked.Add(SkipNext);
        box?.Material = box.Material?.Copy();
    }

    private Sequence MakeIntro()
    {
        shardAnimation.KillSequence();
        var intro = new Sequence().For(this)
            .At(0, spineHolder.MoveXTo(spineOffset, 0.35f))
            .At(0, () => agentSpine?.SetHologram(hologramAnimation))
            .At(1, () => agentSpine?.SetHologram(HologramAnimationType.Stop))
            .At(0, bottomGroup.FadeTo(1, FadeSeconds))
            .At(0, bottomGroup.Transform.PivotTo(new Vector2(0.5f, 0), FadeSeconds))
            .At(0, blueprintGroup.FadeTo(1, FadeSeconds))
            .At(0.45f, sunburstGroup.FadeTo(1, 0.4f))
            .At(0.45f, sunburstGroup.Transform.ScaleTo(1, 0.4f))
            .At(0, () => levelParticles.Play())
            .At(0, shardAnimation.Sequence);
        foreach (var group in screenGroups)
            intro.At(-0.15f, group.FadeTo(0, FadeSeconds));
        return intro;
    }

    private void OnIntroComplete()
    {
        _timeline = null;
        tadaSound?.PlayOnce();
        tadaParticles?.Play();
        agentSpine?.PlayAnimationOnce(AgentDetailsPanel.Greeting);
        shards.ActiveSelf = false;
        if (_hasLeveled)
        {
            PlayStats();
            return;
        }

        State = Step.WaitingForServer;
        AllowTaps(false);
        UIMgr.Current.AddLock(this);
    }

    private void PlayStats()
    {
        _hasLeveled = false;
        if (_member is null)
            return;

        State = Step.Stats;
        _timeOfStats = Time.SinceStart;
        stats.Set(_member);
        var timeline = new Sequence().For(this)
            .At(0, statsGroup.FadeTo(1, FadeSeconds))
            .At(0, statsGroup.Transform.PivotTo(new Vector2(1, 0.5f), FadeSeconds));
        stats.AddLinesTo(timeline);
        _timeline = timeline.WhenDone(() => (_timeline, State) = (null, Step.WaitingForTap));
    }

    private void PlayClose()
    {
        State = Step.Closing;
        var timeline = new Sequence().For(this)
            .At(0, spineHolder.MoveXTo(0, CloseSeconds))
            .At(0, statsGroup.Transform.PivotTo(new Vector2(0.5f), CloseSeconds));
        foreach (var group in screenGroups)
            timeline.At(0, group.FadeTo(1, CloseSeconds));
        foreach (var group in (CanvasGroup[])[sunburstGroup, bottomGroup, blueprintGroup, statsGroup])
            timeline.At(0, group.FadeTo(0, CloseSeconds));
        _timeline = timeline.Eased(Ease.OutQuad).WhenDone(CompleteSequence);
    }

    private void AllowTaps(bool allowed) => (skipButton.Interactable, tapToContinueGroup.Alpha) = (allowed, allowed ? 1 : 0);

    // Not interactable either, or the keyboard could buy a second level behind the celebration.
    private void SetScreenUsable(bool usable)
    {
        foreach (var group in screenGroups)
            group.BlocksPointer = group.Interactable = usable;
    }

    private void ChooseBoxColor()
    {
        var chosen = Dice.Range(0, BoxChannels.Length);
        foreach (var (index, channel) in BoxChannels.Index())
            box?.Material?.SetColor(channel, index == chosen ? Color.White : Color.Black);
    }

    /// <summary>The card with the member's new level and bonuses.</summary>
    [Authored]
    public sealed class StatsInfo
    {
        [Authored(Required = true)] public Text title = null!, name = null!, level = null!;
        [Authored(Required = true)] public UpgradeModifierDisplay modifiers = null!;

        private IEnumerable<CostumeBonusItem> Lines => modifiers.bonusLines.Select(line => line.root);

        public void Set(ICollectionMember member)
        {
            title.Value = LanguageManager.Get(member is Collector ? "LevelUpTitleOfCurio" : "LevelUpTitle");
            name.Value = member.GetArchetype()?.Name ?? "";
            level.Value = LanguageManager.Get("Level", member.Level);
            modifiers.Set(member, showNextLevel: false);
        }

        /// <summary>Has each line that shows swell in its turn, and its icon bounce.</summary>
        public void AddLinesTo(Sequence timeline)
        {
            if (modifiers.targetDisplay is { } target)
                WiggleWhenEnabled.PlayBounce(target.iconImage.Transform);
            foreach (var line in Lines.Where(line => line.Owner.ActiveSelf))
            {
                timeline.At(timeline.Duration - 0.2f, line.Transform.ScaleTo(1.1f, 0.3f).Eased(Ease.OutCubic));
                timeline.Rest(0.2f).Then(line.Transform.ScaleTo(1, 0.25f).Eased(Ease.InCubic));
                WiggleWhenEnabled.PlayBounce(line.categoryIcon.Transform);
            }
        }

        public void StopMoving()
        {
            if (modifiers.targetDisplay is { } target)
                Tween.StopAll(target.iconImage.Transform);
            foreach (var line in Lines)
            {
                Tween.StopAll(line.categoryIcon.Transform);
                line.Transform.Scale = Vector2.One;
            }
        }
    }
}
