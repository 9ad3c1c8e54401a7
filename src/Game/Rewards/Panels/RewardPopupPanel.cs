using Engine.Animation;
using Engine.Particles;
using Game.Audio;
using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <summary>Hands over plain rewards, one at a time.</summary>
public sealed class RewardPopupPanel : RewardPanel
{
    [Authored(Required = true)] public ReceivedRewardItem rewardDisplay = null!;
    [Authored] public SoundFX? celebrationSound;
    [Authored(Required = true)] public ParticleEmitter itemParticles = null!;

    /// <summary>Plays for each reward, so that two alike can be told apart.</summary>
    [Authored] private ClipPlayer? _arrival = null;

    private IList<Reward> _rewards = [];
    private int _index;

    protected override Button AdvanceButton => closeButton!;

    public static Builder Build() => new();

    public override void OnStandaloneRun() => _rewards = SampleRewards.All;

    protected override void OnOpen()
    {
        base.OnOpen();
        if (_rewards.Count == 0)
            return;

        Unlocks = RewardFlow.FindUnlocks(_rewards);
        Show(0);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _rewards = [];
    }

    protected override void Advance()
    {
        if (_index + 1 < _rewards.Count)
            Show(_index + 1);
        else
            CloseAndContinue();
    }

    private void Show(int index)
    {
        _index = index;
        celebrationSound?.PlayOnce();
        rewardDisplay.Set(_rewards[index]);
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
                panel.Open();
            },
            skip: _onConfirm);
    }
}
