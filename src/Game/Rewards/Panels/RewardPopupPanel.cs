using Engine.Animation;
using Engine.Hosting;
using Engine.Interaction;
using Engine.Particles;
using Game.Audio;
using Game.Currency;
using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <summary>
/// Hands over plain rewards, one at a time. A grant of nothing but coins does not interrupt the player: its cards fly to the
/// wallet by themselves, and the pointer goes on working beside them.
/// </summary>
public sealed class RewardPopupPanel : RewardPanel
{
    private const string PassingClip = "passing";

    [Authored(Required = true)] public ReceivedRewardItem rewardDisplay = null!;
    [Authored] public SoundFX? celebrationSound;
    [Authored(Required = true)] public ParticleEmitter itemParticles = null!;

    /// <summary>Plays for each reward, so that two alike can be told apart.</summary>
    [Authored] private ClipPlayer? _arrival = null;

    [Authored] private SoundFX? _coinSound = null;

    /// <summary>The parts that coins come without: what darkens the building, and what waits for a tap.</summary>
    [Authored] private SceneObject[] _ceremony = [];

    private IList<Reward> _rewards = [];
    private int _index;

    /// <summary>Whether its cards go by themselves.</summary>
    public bool IsPassing { get; private set; }

    protected override Button AdvanceButton => closeButton!;

    public static Builder Build() => new();

    public override void OnStandaloneRun() => _rewards = SampleRewards.All;

    public override bool OnEscapePressed()
    {
        if (!IsPassing)
            return base.OnEscapePressed();

        Advance();
        return true;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (_rewards.Count == 0)
            return;

        foreach (var part in _ceremony)
            part.ActiveSelf = !IsPassing;
        Unlocks = RewardFlow.FindUnlocks(_rewards);
        Show(0);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _rewards = [];
    }

    /// <summary>
    /// Ends the show at once when the player does something else, so that what follows does not come over that. The wallet still
    /// tells for a while what has come.
    /// </summary>
    protected override void OnFrame()
    {
        if (!IsOpen || !IsPassing)
            return;

        if (Input.WasPointerPressed || Input.WasPressed(Key.Enter) || Input.WasPressed(Key.Space))
            CloseAndContinue();
        else if (_arrival is not { IsPlaying: true })
            Advance();
    }

    protected override void Advance()
    {
        if (_index + 1 < _rewards.Count)
            Show(_index + 1);
        else
            CloseAndContinue();
    }

    private static bool IsCoin(Reward reward) =>
        reward.Resource is CurrencyArchetype { symbol: not CurrencySymbols.Hard };

    private void Show(int index)
    {
        _index = index;
        rewardDisplay.Set(_rewards[index]);
        if (IsPassing)
        {
            _coinSound?.PlayOnce();
            _arrival?.Play(PassingClip);
            return;
        }

        celebrationSound?.PlayOnce();
        itemParticles.Stop();
        itemParticles.Play();
        _arrival?.Play();
        if (index == _rewards.Count - 1)
            PreloadUnlockPanel();
    }

    public sealed class Builder
    {
        private IList<Reward> _rewards = [];
        private Action? _onConfirm;

        public Builder Reward(Reward reward) => Rewards([reward]);

        public Builder Rewards(IList<Reward> rewards)
        {
            _rewards = rewards;
            return this;
        }

        public Builder OnConfirm(Action? action)
        {
            _onConfirm = action;
            return this;
        }

        public void Open() => InTurn<RewardPopupPanel>(
            panel =>
            {
                (panel._rewards, panel.Next) = (_rewards, _onConfirm);
                panel.IsPassing = _rewards.All(IsCoin);
                panel.BlockWorld = panel.audioMixBlend.enabled = !panel.IsPassing;
                panel.Open();
            },
            skip: _onConfirm);
    }
}
