using Engine.Skeletons;
using Engine.Tweening;
using Game.Audio;
using Game.Ui;

namespace Game.Live;

/// <summary>The root of a stage set: scenery with marks for the characters and angles for the camera, known by name.</summary>
public sealed class PlotPointStage : Component
{
    [Authored] public ActorMark[] actorMarks = [];

    /// <summary>Each is the middle of a view. Its scale is the camera's: at a half, the set is shown twice as large.</summary>
    [Authored] public Transform?[] cameraAngles = [];

    /// <summary>Plays hologram effects on a part of the scenery.</summary>
    [Authored] public CurveAnimator? curveAnimator;

    [Authored] public SoundFX? stageAmbient;

    private readonly Dictionary<string, ActorMark> _marksByName = [];
    private readonly Dictionary<string, Transform> _anglesByName = [];
    private PlotPointFovCam? _activeCamera;
    private Transform? _activeCameraAngle;

    /// <summary>The walks of the current shot, while any is under way.</summary>
    public Sequence? moveSequence { get; private set; }

    public IEnumerable<string> MarkNames => actorMarks.Select(mark => mark.transform?.Owner.Name).OfType<string>();

    public IEnumerable<string> AngleNames => cameraAngles.Select(angle => angle?.Owner.Name).OfType<string>();

    public void Init(PlotPointFovCam camera)
    {
        foreach (var mark in actorMarks.Where(mark => mark.transform is not null))
            _marksByName[mark.transform!.Owner.Name] = mark;

        foreach (var angle in cameraAngles.OfType<Transform>())
            _anglesByName[angle.Owner.Name] = angle;

        SetActiveCamera(camera);
    }

    public void SetActiveCamera(PlotPointFovCam camera)
    {
        _activeCamera = camera;
        if (_activeCameraAngle is not null)
            camera.LookThrough(_activeCameraAngle);
    }

    /// <summary>An empty or unknown name leaves the camera where it is.</summary>
    public void SetCameraAngle(string name)
    {
        if (_activeCamera is not null && _anglesByName.TryGetValue(name, out var angle))
            _activeCamera.LookThrough(_activeCameraAngle = angle);
    }

    /// <summary>Stands the character on a mark, and lets it walk from there if the set has the end mark.</summary>
    /// <returns>False if the set has no such mark.</returns>
    public bool SetActorToMark(SkeletonView actor, string mark, string endMark, float moveTime)
    {
        if (!_marksByName.TryGetValue(mark, out var start) || actor.Skeleton is not { } skeleton)
            return false;

        var offset = new Vector2(0, skeleton.worldOffset);
        actor.Owner.SetParent(start.transform!.Owner);
        actor.Transform.LocalPosition = offset;
        actor.Transform.Scale = new Vector2(skeleton.worldScale);
        actor.Flip = start.flip;
        if (!_marksByName.TryGetValue(endMark, out var end))
            return true;

        actor.Owner.SetParent(end.transform!.Owner, keepWorldPlacement: true);
        actor.Flip = end.flip;
        moveSequence ??= new Sequence().For(this).WhenDone(() => moveSequence = null);
        moveSequence.With(actor.Transform.MoveLocalTo(offset, moveTime));
        return true;
    }

    /// <summary>Stops the walks where they are, without completing them.</summary>
    public void StopMoves()
    {
        moveSequence?.Stop();
        moveSequence = null;
    }

    public void PlayCurveAnimation(CurveSequenceJukebox? jukebox)
    {
        curveAnimator?.EnableRenderers(true);
        curveAnimator?.PlaySequence(jukebox?.GetRandomSequence());
    }

    /// <summary>A place for a character's feet, named by its object.</summary>
    [Authored]
    public sealed class ActorMark
    {
        public Transform? transform;

        /// <summary>Whoever stands here faces left.</summary>
        public bool flip;
    }
}
