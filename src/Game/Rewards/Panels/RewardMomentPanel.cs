using System.Collections;
using Engine.Animation;
using Engine.Particles;
using Game.Audio;
using Game.Bundles;
using Game.Online.Platform;
using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <summary>Opens a loot box, and deals what was in it. A box whose looks cannot be loaded goes straight to the cards.</summary>
public sealed class RewardMomentPanel : MomentPanel
{
    [Authored(Required = true)] public ParticleEmitter rewardParticles = null!;
    [Authored(Required = true)] public SceneObject lootboxParent = null!;
    [Authored(Required = true)] public Transform rewardToShake = null!;
    [Authored] public SoundFX? rewardPopSound;
    [Authored] public SoundFX? openSound;

    private LootBoxRevealAsset? _revealAsset;
    private AssetBundleLoadAssetOperation? _revealLoad;
    private SceneObject? _reveal;
    private ClipPlayer? _opening;
    private Routine? _awaitingOpening;

    protected override Transform Card => rewardToShake;

    protected override SoundFX? CardSound => rewardPopSound;

    /// <summary>Takes over <paramref name="loadOperation"/>, that of the box's reveal asset, and unloads it.</summary>
    public static void OpenWith(AssetBundleLoadAssetOperation? loadOperation, Promise<IList<Reward>> rewardPromise, Action? next)
    {
        InTurn<RewardMomentPanel>(Present, skip: () =>
        {
            loadOperation?.Unload();
            rewardPromise.Then(_ => next?.Invoke());
        });

        void Present(RewardMomentPanel panel)
        {
            if (rewardPromise.Failure is not null)
            {
                loadOperation?.Unload();
            }
            else if (loadOperation is { IsDone: false })
            {
                panel.StartRoutine(AwaitReveal(panel, loadOperation));
            }
            else
            {
                panel.ReleaseReveal();
                (panel._revealLoad, panel._revealAsset) = (loadOperation, loadOperation?.GetAsset<LootBoxRevealAsset>());
                panel.OpenFor(rewardPromise, next);
            }
        }

        IEnumerator AwaitReveal(RewardMomentPanel panel, AssetBundleLoadAssetOperation load)
        {
            using (panel.uiMgr.MakeLockScope(load))
                yield return Wait.Until(() => load.IsDone || rewardPromise.Failure is not null);
            OpenWith(load, rewardPromise, next);
        }
    }

    public override void OnStandaloneRun()
    {
        base.OnStandaloneRun();
        _revealAsset = SampleRewards.Parcel;
    }

    protected override void PrepareOpening()
    {
        openSound?.PlayOnce();
        _reveal = _revealAsset?.Create(lootboxParent);
        _opening = _reveal?.Get<ClipPlayer>();
        _opening?.Rewind();
    }

    protected override void PlayOpening()
    {
        rewardParticles.Play();
        if (_opening is not null && !uiMgr.IsQuick)
        {
            _awaitingOpening = StartRoutine(AwaitOpening(_opening));
            return;
        }

        SkipOpening();
        CompleteOpening();
    }

    protected override void SkipOpening()
    {
        _awaitingOpening?.Stop();
        _opening?.Stop();
        _opening?.Sample(_opening.Length);
    }

    protected override void OnRewardsRetrieved(IList<Reward> rewards) => Unlocks = RewardFlow.FindUnlocks(rewards);

    protected override void OnClose()
    {
        base.OnClose();
        _awaitingOpening?.Stop();
        rewardParticles.Stop();
    }

    protected override void OnExitComplete()
    {
        ReleaseReveal();
        base.OnExitComplete();
    }

    private IEnumerator AwaitOpening(ClipPlayer opening)
    {
        opening.Play();
        yield return Wait.Seconds(opening.Length);
        CompleteOpening();
    }

    private void ReleaseReveal()
    {
        _reveal?.Destroy();
        _revealLoad?.Unload();
        _reveal = null;
        _opening = null;
        _revealAsset = null;
        _revealLoad = null;
    }
}
