using Engine.Particles;
using Engine.Tweening;
using Game.Audio;
using Game.Collection;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Ui;
using Tickwork;

namespace Game.Rewards;

/// <summary>Introduces each agent or costume that is new to the player: the name, the bonuses and the traits.</summary>
public sealed class RewardUnlockPanel : RewardPanel
{
    private const float PausePerLine = 0.4f, LineFadeSeconds = 0.2f, SparkleDelay = 1.4f;

    [Authored(Required = true)] public Button button = null!;
    [Authored(Required = true)] public WebSpine webSpine = null!;
    [Authored(Required = true)] public Text namePlate = null!;
    [Authored] public Social.SocialShareButton? socialShareButton;
    [Authored] public SoundFX? celebrationSound;
    [Authored] public SoundFX? bgMusic;
    [Authored(Required = true)] public DisplayableResourceDisplay modifierTargetDisplay = null!;
    [Authored(Required = true)] public SceneObject modifierRoot = null!;
    [Authored(Required = true)] public ParticleEmitter sparkleLargeParticle = null!;
    [Authored(Required = true)] public QZSequencer unlockAgentSequence = null!;

    [Authored(Required = true)] private UnlockLine _lineTemplate = null!;
    [Authored(Required = true)] private Text _heading = null!;
    [Authored(Required = true)] private WelcomingGuild _guild = null!;

    /// <summary>What the newcomer does on arriving.</summary>
    [Authored] private string _greeting = "";

    private IList<RootObject> _unlocks = [];
    private int _index;
    private Sequence? _bonusSequence;
    private Sequence? _sparkle;

    protected override Button AdvanceButton => button;

    private ViewPool<UnlockLine> LineViews => field ??= new(_lineTemplate, modifierRoot);

    /// <summary>
    /// Opens the panel for each unlock. Without a <paramref name="next"/>, the building then shows the first new agent at work.
    /// </summary>
    public static void OpenWith(IList<RootObject> unlocks, Action? next) => InTurn<RewardUnlockPanel>(
        panel =>
        {
            (panel._unlocks, panel.Next) = (unlocks, next ?? (() => panel.RevealInBuilding(unlocks)));
            panel.Open();
        },
        skip: next);

    public override void OnStandaloneRun() => Opened += IntroduceSample;

    protected override void OnOpen()
    {
        _index = -1;
        ShowNextUnlock();
        bgMusic?.PlayOnce();
    }

    protected override void OnClose()
    {
        base.OnClose();
        bgMusic?.Stop();
        _sparkle?.Stop();
        _bonusSequence?.Stop();
        _unlocks = [];
    }

    protected override void OnExitComplete()
    {
        webSpine.Set(null);
        _guild.Show();
        base.OnExitComplete();
    }

    protected override void Advance()
    {
        if (_bonusSequence is { IsPlaying: true })
            _bonusSequence.Finish();
        else if (_index + 1 < _unlocks.Count)
            ShowNextUnlock();
        else
            CloseAndContinue();
    }

    private void RevealInBuilding(IList<RootObject> unlocks) => uiMgr.FindPanelIfExists<IdlePanel>()?.TryRevealAgent(unlocks);

    private void ShowNextUnlock()
    {
        // Each of them is introduced only once, and perhaps while the player clicks fast on something else.
        LetBeSeen(SecondsToSee);
        celebrationSound?.PlayOnce();
        switch (_unlocks.ElementAtOrDefault(++_index))
        {
            case Agent { Archetype: { } archetype } agent:
                _heading.Value = LanguageManager.Get("RewardUnlockPanelName");
                _guild.Welcome(agent);
                Introduce(archetype, agent.Visuals ?? archetype, agent);
                break;
            case Costume { Archetype: { } archetype } costume:
                var wearer = FindWearer(archetype);
                _heading.Value = LanguageManager.Get("RewardUnlockOutfit", wearer?.Archetype?.Name);
                _guild.Welcome(wearer);
                Introduce(archetype, archetype, costume);
                break;
        }
    }

    private void Introduce(PersonaArchetype archetype, IAgentVisuals visuals, IModifier modifier)
    {
        var level = modifier.modifierDataIndex;
        var bonuses = modifier.modifierDataCollection.modifierDatas.Select(data => new Line(
            ModifierDisplayUtil.FormatBonus(data, level), ModifierDisplayUtil.FindDisplayableResource(data.modifiableId)));
        var traits = archetype.traits.Select(trait => new Line(TraitsConfig.Current?.Localize(trait) ?? trait));
        Introduce(archetype.Name, visuals.FullResSpine, ModifierDisplayUtil.FindFirstTarget(modifier), [.. bonuses, .. traits]);
        socialShareButton?.SetActiveState(archetype.Name);
    }

    private static Agent? FindWearer(CostumeArchetype costume) => Account.Character.GetFirst()?.collection
        .FirstOrDefault(agent => agent.Costumes.ContainsKey(costume));

    private void IntroduceSample()
    {
        Opened -= IntroduceSample;
        _guild.Show("varrow", "dravella", "odo", "wick", "maple", "quill", "juniper", "pim", "tansy", "grum");
        Introduce("Hoot", "hoot", SampleRewards.Machine, [new("x4 glim", SampleRewards.Machine), new("Night owl")]);
    }

    private void Introduce(string name, string? skeleton, IDisplayableResource? target, Line[] lines)
    {
        namePlate.Value = name;
        webSpine.Set(skeleton);
        webSpine.SetHologram(HologramAnimationType.HologramFadeIn);
        webSpine.PlayAnimationOnce(_greeting);

        modifierTargetDisplay.Set(target, null);
        modifierTargetDisplay.Owner.ActiveSelf = target is not null;
        ShowLines(lines);

        unlockAgentSequence.PlaySequence();
        _sparkle?.Stop();
        _sparkle = new Sequence().For(this).Rest(SparkleDelay).Call(() => sparkleLargeParticle.Play());
    }

    private void ShowLines(Line[] lines)
    {
        var timeline = _bonusSequence = new Sequence().For(this).Rest(lines.Length * PausePerLine);
        LineViews.Show(lines, (view, line) =>
        {
            view.Set(line.Words, line.Machine);
            view.canvasGroup.Alpha = 0;
            timeline.Then(view.canvasGroup.FadeTo(1, LineFadeSeconds));
        });
    }

    private readonly record struct Line(string Words, IDisplayableResource? Machine = null);
}
