using Engine.Tweening;
using Game.Audio;
using Game.Bundles;
using Game.Collection;
using Game.Idle;
using Game.Live;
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

    /// <summary>The parent of the scenery, which is that of the fight.</summary>
    [Authored(Required = true)] private SceneObject _place = null!;

    /// <summary>The fight of a panel that is looked at alone.</summary>
    [Authored(Required = true)] private ShootoutConfig _sampleFight = null!;

    private ShootingGallery? _gallery;

    protected override Transform Card => rewardItem.Transform;

    protected override SoundFX? CardSound => rewardSound;

    public static void OpenWith(Promise<IList<Reward>> rewardPromise, Action? next)
    {
        // The next stage may have begun when it is this panel's turn.
        var fight = TickworkService.Current.ServerContent.StageArchetype?.shootoutConfig;
        InTurn<ShootOutRewardMomentPanel>(
            panel =>
            {
                panel.ShowPlaceOf(fight);
                panel.OpenFor(rewardPromise, next);
            },
            skip: () => rewardPromise.Then(_ => next?.Invoke()));
    }

    public override void OnStandaloneRun()
    {
        base.OnStandaloneRun();
        ShowPlaceOf(null);
    }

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
        ClearPlace();
        base.OnExitComplete();
    }

    private void ShowPlaceOf(AssetBundleReference? fight)
    {
        ClearPlace();
        var config = fight is null ? null : Runtime.Assets.Find<ShootoutConfig>(fight.ToString());
        _gallery = (config ?? _sampleFight).gallery.Instantiate(_place);
        _gallery.foreground?.ActiveSelf = false;
        _gallery.town?.Scale = Vector2.One;
    }

    private void ClearPlace() => Once.Take(ref _gallery)?.Owner.Destroy();
}
