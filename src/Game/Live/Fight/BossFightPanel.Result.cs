using Engine.Drawing;
using Engine.Particles;
using Engine.Tweening;
using Game.Ui;

namespace Game.Live;

// The end of a fight: a banner drops, and the reward appears and hops until the player moves on.
public sealed partial class BossFightPanel
{
    private const float HiddenRewardScale = 0.1f;

    private static readonly Vector2 BannerRest = new(0, 1000.6f);
    private static readonly Vector2 TapTextRest = new(315.04f, 362);
    private static readonly Vector2 RewardHop = new(0, 10);

    [Authored(Required = true)] public QZSequencer bannerSequence = null!;
    [Authored(Required = true)] public QZSequencer endRewardSequence = null!;
    [Authored(Required = true)] public ParticleEmitter endRewardParticles = null!;
    [Authored(Required = true)] public Image rewardObject = null!;
    [Authored(Required = true)] public Transform gameOverBanner = null!;
    [Authored(Required = true)] public Text gameOverTapText = null!;

    private void PresentResult()
    {
        bannerSequence.PlaySequence();
        endRewardParticles.Play();
        endRewardSequence.PlaySequence().Completed += HopReward;
    }

    /// <summary>Puts everything back out of sight for the next fight.</summary>
    private void ResetResult()
    {
        bannerSequence.KillSequence();
        endRewardSequence.KillSequence();
        endRewardParticles.Clear();

        gameOverBanner.Position = BannerRest;
        gameOverTapText.Transform.Position = TapTextRest;
        gameOverTapText.Alpha = 0;

        Tween.StopAll(rewardObject.Transform);
        rewardObject.Transform.LocalPosition = Vector2.Zero;
        rewardObject.Transform.Scale = new Vector2(HiddenRewardScale);
        rewardObject.Alpha = 0;
    }

    private void HopReward() => rewardObject.Transform.JumpBy(RewardHop, height: 2, hops: 2, seconds: 1).Yoyo();
}
