using System.Collections;
using Engine.Skeletons;
using Game.Analytics;
using Game.Collection;

namespace Game.Live;

/// <summary>
/// Plays a <see cref="PlotPointScript"/> shot by shot in a scene of its own: the set, the camera, the characters and the
/// ambient sound. The text of each shot is left to whoever listens to <see cref="OnShotChanged"/>.
/// </summary>
public sealed partial class PlotPointPlayer : SceneLoadedServiceResolver<PlotPointPlayer>
{
    private const string IdleAnimation = "Idle";

    [Authored(Required = true)] public PlotPointFovCam plotPointCamera = null!;
    [Authored(Required = true)] public AgentSkeletonAnimation actorPrefab = null!;

    /// <summary>Out of sight: where characters wait while they are not in the shot.</summary>
    [Authored(Required = true)] public Transform wings = null!;

    private readonly Dictionary<Skeleton, AgentSkeletonAnimation> _actors = [];
    private PlotPointTranslation? _translation;
    private int _stageNumber;
    private int _plotPointNumber;

    public event Action<PlotPointShot, PlotPointTranslation.Shot?>? OnShotChanged;
    public event Action? OnPlotPointComplete;

    public enum ShotState { Playing, WaitingForAdvance, Complete }

    public PlotPointScript? script { get; private set; }
    public PlotPointStage stage { get; private set; } = null!;
    public int shotIndex { get; private set; } = -1;
    public ShotState State { get; private set; } = ShotState.Complete;

    public IReadOnlyDictionary<Skeleton, AgentSkeletonAnimation> actors => _actors;

    /// <summary>Sets up the first shot at once. The two numbers are only for analytics.</summary>
    public void PlayScript(PlotPointScript script, int stageNumber, int plotPointNumber, PlotPointTranslation? translation)
    {
        ClearStage();
        this.script = script;
        _translation = translation;
        _stageNumber = stageNumber;
        _plotPointNumber = plotPointNumber;
        BeginSound();

        stage = script.stage.Instantiate(plotPointCamera.Owner);
        stage.Init(plotPointCamera);
        foreach (var skeleton in script.AllActors)
        {
            _actors[skeleton] = actorPrefab.Instantiate(wings.Owner);
            _actors[skeleton].Skeleton = skeleton;

            // So that a group does not breathe and blink in step.
            _actors[skeleton].Advance(Dice.Range(0f, 3));
        }

        shotIndex = -1;
        AdvanceShot(clicked: false);
    }

    /// <summary>Advances in the next frame, as after a walk.</summary>
    public void NextShot() => RequestAdvance(clicked: false);

    /// <summary>Advances in the next frame because the player has clicked. Further clicks until then are ignored.</summary>
    public void ForceNextShot()
    {
        if (State == ShotState.Playing)
            stage.curveAnimator?.JumpToComplete();

        RequestAdvance(clicked: true);
    }

    /// <summary>Silences the scene and destroys it, this player included.</summary>
    public void Cleanup()
    {
        ClearStage();
        _translation = null;
        Owner.Destroy();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EndSound();
    }

    private static void SetAnimationSafe(SkeletonView actor, string name, AnimationEndBehavior endBehavior)
    {
        if (actor.Skeleton?.Find(name) is null)
        {
            Log.Warning($"Actor {actor.Skeleton?.Name} missing animation {name}.");
            return;
        }

        // A new shot is a cut, so nothing blends into it.
        actor.Clear();
        actor.HoldsLastPose = endBehavior == AnimationEndBehavior.Clamp;
        actor.Play(name, endBehavior == AnimationEndBehavior.Loop ? SkeletonView.Endless : 1);
        if (endBehavior != AnimationEndBehavior.GoToIdle)
            return;

        if (actor.Skeleton.Find(IdleAnimation) is null)
            Log.Warning($"Actor {actor.Skeleton.Name} missing idle animation.");
        else
            actor.Enqueue(IdleAnimation, SkeletonView.Endless);
    }

    private static void Direct(AgentSkeletonAnimation actor, PlotPointBlocking entry)
    {
        if (entry.HasAnimation)
            SetAnimationSafe(actor, entry.animation, entry.animationEndBehavior);

        if (entry.curveAnimation != HologramAnimationType.None)
            actor.PlayCurveAnimation(entry.curveAnimation);
        else if (entry.hologram)
            actor.PlayCurveAnimation(HologramAnimationType.HologramConstant);
        else
            actor.StopAllCurveAnimation();
    }

    private void ClearStage()
    {
        StopAllRoutines();
        EndSound();
        foreach (var actor in _actors.Values)
            actor.Owner.DestroyNow();

        _actors.Clear();
        stage?.Owner.DestroyNow();
        State = ShotState.Complete;
    }

    private void RequestAdvance(bool clicked)
    {
        if (State != ShotState.Playing)
            return;

        State = ShotState.WaitingForAdvance;
        StartRoutine(AdvanceInNextFrame());

        IEnumerator AdvanceInNextFrame()
        {
            yield return null;
            AdvanceShot(clicked);
        }
    }

    private void AdvanceShot(bool clicked)
    {
        if (script!.shots.ElementAtOrDefault(++shotIndex) is not { } shot)
        {
            State = ShotState.Complete;
            EndSound();
            Guard.Raise(OnPlotPointComplete, this);
            return;
        }

        State = ShotState.Playing;
        EventBuilder.PlotPointNextShot(script.ShortName, shotIndex, _stageNumber, _plotPointNumber, clicked).Track();
        OnShotChanged?.Invoke(shot, _translation?.GetShot(shotIndex));
        SetStageToShot(shot);
    }

    private void SetStageToShot(PlotPointShot shot)
    {
        stage.StopMoves();
        stage.SetCameraAngle(shot.cameraAngle);
        PlayCurveAnimation(shot.stageHologramAnimation);

        HashSet<AgentSkeletonAnimation> offStage = [.. _actors.Values];
        foreach (var entry in shot.blocking)
        {
            if (entry.actor is null || !stage.SetActorToMark(_actors[entry.actor], entry.mark, entry.endMark, entry.moveTime))
                continue;

            Direct(_actors[entry.actor], entry);
            offStage.Remove(_actors[entry.actor]);
        }

        foreach (var actor in offStage)
            actor.Owner.SetParent(wings.Owner);

        if (shot.textStyle == TextStyle.None)
            stage.moveSequence?.Completed += NextShot;
    }
}
