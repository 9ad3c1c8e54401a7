using Engine.Tweening;
using Game.Audio;
using Game.Collection;
using Game.Online.Platform;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

/// <summary>Deals the rewards of a boss fight, after an opening in which Varrow sends the enemies home.</summary>
public sealed class ShootOutRewardMomentPanel : MomentPanel
{
    public const string SpineBundle = "shootout_rewards";

    private const string SpineAnimation = "animation";

    [Authored(Required = true)] public QZSequencer openSequence = null!;
    [Authored] public SoundFX? bgMusic;
    [Authored] public SoundFX? rewardSound;
    [Authored(Required = true)] public WebSpine varrowSpine = null!;

    protected override Transform Card => rewardItem.Transform;

    protected override SoundFX? CardSound => rewardSound;

    public static void OpenWith(Promise<IList<Reward>> rewardPromise, Action? next) => InTurn<ShootOutRewardMomentPanel>(
        panel => panel.OpenFor(rewardPromise, next),
        skip: () => rewardPromise.Then(_ => next?.Invoke()));

    protected override void PrepareOpening()
    {
        openSequence.RewindSequence();
        varrowSpine.Set(SpineBundle);
        varrowSpine.PlayAnimationOnce(SpineAnimation);
        bgMusic?.PlayOnce();
    }

    protected override void PlayOpening() => openSequence.PlaySequence().Completed += CompleteOpening;

    protected override void SkipOpening() => openSequence.Sequence.Finish(Callbacks.None);

    protected override void CloseAndContinue()
    {
        Unlocks = RewardFlow.FindUnlocks(Rewards!);
        base.CloseAndContinue();
    }

    protected override void OnClose()
    {
        base.OnClose();
        bgMusic?.Stop();
    }

    protected override void OnExitComplete()
    {
        varrowSpine.Set(null);
        base.OnExitComplete();
    }
}
