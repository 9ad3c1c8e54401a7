using Engine.Drawing;
using Engine.Particles;
using Engine.Tweening;
using Game.Idle;
using Game.Rewards;

namespace Game.Live;

// The score against the reward tiers: the next reward, the way to it, and the tiers reached.
public sealed partial class BossFightPanel
{
    private const float ScoreFillSeconds = 0.5f;
    private const float PunchSeconds = 0.5f;

    [Authored(Required = true)] public RewardItem nextRewardDisplay = null!;
    [Authored(Required = true)] public Ring scoreSlider = null!;
    [Authored(Required = true)] public Text rewardCounter = null!;
    [Authored(Required = true)] public ParticleEmitter rewardParticle = null!;

    /// <summary>Takes the place of the next reward once there is none.</summary>
    [Authored(Required = true)] public SceneObject allReached = null!;

    private StageArchetype.AscensionRewards[] _rewards = [];
    private Tween? _scoreTween;
    private Tween? _punch;
    private int _score;
    private int _grantedTiers;

    /// <summary>The index of the first tier above the score, which is also the number of tiers reached.</summary>
    private int NextRewardIndex => _rewards.TakeWhile(tier => tier.score <= _score).Count();

    public void UpdateScore(int score)
    {
        _score = score;
        if (_rewards.Length == 0)
            return;

        _scoreTween?.Stop();
        var next = NextRewardIndex;
        if (next == _rewards.Length)
        {
            _scoreTween = new Sequence().For(this).Then(FillScoreTo(1, ScoreFillSeconds)).Call(GrantReward);
            return;
        }

        var from = next > 0 ? _rewards[next - 1].score : 0;
        var share = (float)(score - from) / (_rewards[next].score - from);
        _scoreTween = next > _grantedTiers ? WrapAroundTo(share) : FillScoreTo(share, ScoreFillSeconds);
    }

    /// <param name="rewards">In ascending order of score.</param>
    private void BeginScore(StageArchetype.AscensionRewards[] rewards)
    {
        _scoreTween?.Stop();
        _punch?.Finish();
        _rewards = rewards;
        _score = 0;
        scoreSlider.Amount = 0;
        CountTiers();
        RefreshNextReward();
    }

    private Tween FillScoreTo(float amount, float seconds) =>
        Tween.To(() => scoreSlider.Amount, now => scoreSlider.Amount = now, amount, seconds).For(this);

    private Sequence WrapAroundTo(float share) => new Sequence().For(this)
        .Then(FillScoreTo(1, ScoreFillSeconds / 2))
        .Call(GrantReward)
        .Then(Tween.Between(0, share, ScoreFillSeconds / 2, now => scoreSlider.Amount = now));

    private void GrantReward()
    {
        // A punch swings about the scale that it finds, so the last one has to be over.
        _punch?.Finish(Callbacks.None);
        _punch = nextRewardDisplay.Transform.WobbleScale(Vector2.One, Wobble.Punch(PunchSeconds)).WhenDone(RefreshNextReward);
        CountTiers();
        rewardParticle.Play();
    }

    private void CountTiers()
    {
        _grantedTiers = NextRewardIndex;
        rewardCounter.Value = $"{_grantedTiers}";
    }

    private void RefreshNextReward()
    {
        var reward = _rewards.ElementAtOrDefault(NextRewardIndex)?.rewards.FirstOrDefault();
        nextRewardDisplay.Owner.ActiveSelf = reward is not null;
        allReached.ActiveSelf = _rewards.Length > 0 && NextRewardIndex == _rewards.Length;
        if (reward is not null)
            nextRewardDisplay.Set(reward);
    }
}
