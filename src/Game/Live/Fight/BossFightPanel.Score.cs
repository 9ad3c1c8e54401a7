using System.Numerics;
using Engine.Drawing;
using Engine.Particles;
using Engine.Tweening;
using Game.Idle;
using Game.Rewards;

namespace Game.Live;

/// <summary>Shows a fight's score against the reward tiers: the next reward, the way to it, and the tiers reached.</summary>
public sealed class BossFightScoreBar : Component
{
    private const float FillSeconds = 0.5f;
    private const float PunchSeconds = 0.5f;

    [Authored(Required = true)] public RewardItem nextRewardDisplay = null!;
    [Authored(Required = true)] public Ring scoreSlider = null!;
    [Authored(Required = true)] public Text rewardCounter = null!;
    [Authored(Required = true)] public ParticleEmitter rewardParticle = null!;

    /// <summary>Takes the place of the next reward once there is none.</summary>
    [Authored(Required = true)] public SceneObject allReached = null!;

    private StageArchetype.AscensionRewards[] _rewards = [];
    private Tween? _fill;
    private Tween? _punch;
    private int _score;
    private int _celebratedTiers;

    /// <summary>The index of the first tier above the score, which is also the number of tiers reached.</summary>
    private int NextRewardIndex => _rewards.TakeWhile(tier => tier.score <= _score).Count();

    /// <param name="rewards">In ascending order of score.</param>
    public void Begin(StageArchetype.AscensionRewards[] rewards)
    {
        _fill?.Stop();
        _punch?.Finish();
        _rewards = rewards;
        _score = 0;
        scoreSlider.Amount = 0;
        CountTiers();
        ShowNextReward();
    }

    public void UpdateScore(int score)
    {
        _score = score;
        if (_rewards.Length == 0)
            return;

        _fill?.Stop();
        var next = NextRewardIndex;
        if (next == _rewards.Length)
        {
            _fill = new Sequence().For(this).Then(FillTo(1, FillSeconds)).Call(Celebrate);
            return;
        }

        var from = next > 0 ? _rewards[next - 1].score : 0;
        var share = (float)(score - from) / (_rewards[next].score - from);
        _fill = next > _celebratedTiers ? WrapAroundTo(share) : FillTo(share, FillSeconds);
    }

    private Tween FillTo(float amount, float seconds) =>
        Tween.To(() => scoreSlider.Amount, now => scoreSlider.Amount = now, amount, seconds).For(this);

    private Sequence WrapAroundTo(float share) => new Sequence().For(this)
        .Then(FillTo(1, FillSeconds / 2))
        .Call(Celebrate)
        .Then(Tween.Between(0, share, FillSeconds / 2, now => scoreSlider.Amount = now));

    private void Celebrate()
    {
        // A punch swings about the scale that it finds, so the last one has to be over.
        _punch?.Finish(Callbacks.None);
        _punch = nextRewardDisplay.Transform.WobbleScale(Vector2.One, Wobble.Punch(PunchSeconds)).WhenDone(ShowNextReward);
        CountTiers();
        rewardParticle.Play();
    }

    private void CountTiers()
    {
        _celebratedTiers = NextRewardIndex;
        rewardCounter.Value = $"{_celebratedTiers}";
    }

    private void ShowNextReward()
    {
        var reward = _rewards.ElementAtOrDefault(NextRewardIndex)?.rewards.FirstOrDefault();
        nextRewardDisplay.Owner.ActiveSelf = reward is not null;
        allReached.ActiveSelf = _rewards.Length > 0 && NextRewardIndex == _rewards.Length;
        if (reward is not null)
            nextRewardDisplay.Set(reward);
    }
}
