using Engine.Drawing;
using Engine.Particles;
using Game.Collection;
using Game.Idle;
using Game.Online.GameServer;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>One storey of the building: a machine under its sheet until that is bought, then its room and two agents.</summary>
public sealed partial class IdleRoomRig : Component
{
    [Authored(Required = true)] public AgentRig leftAgent = null!;
    [Authored(Required = true)] public AgentRig rightAgent = null!;

    /// <summary>The parent of the room's template.</summary>
    [Authored(Required = true)] public SceneObject roomLocation = null!;

    /// <summary>Walls and ceiling, shown while the storey is in use.</summary>
    [Authored(Required = true)] public SceneObject corners = null!;

    /// <summary>Played when the machine is bought, and at its milestones.</summary>
    [Authored] public ParticleEmitter? sparks;

    [Authored] public CurveAnimator? curveAnimator;
    [Authored] public CurveSequenceJukebox? fadeInJukebox;
    [Authored] public CurveSequenceJukebox? fadeOutJukebox;
    [Authored] public CurveSequenceJukebox? fadeOutAndStayJukebox;
    [Authored] public CurveSequenceJukebox? constantJukebox;
    [Authored] public CurveSequenceJukebox? flickerJukebox;

    [Authored(Required = true)] private SceneObject _unbuiltRoom = null!;

    private GeneratorLoadInfo? _loadInfo;
    private SceneObject? _currentRoom;
    private DravellaOfficeRig? _dravellaOffice;
    private IAntFarmCamera? _antFarmCamera;
    private PendingTransition _pendingTransition;
    private bool _stoppered;

    private enum PendingTransition { None, Build, BuildNoAgents }

    /// <summary>True once the room is built, while no effect is playing on it.</summary>
    public bool HasBuiltRoom => _loadInfo is { IsEmpty: false } && curveAnimator is { IsPlaying: false };

    public void SetCamera(IAntFarmCamera camera)
    {
        _antFarmCamera = camera;

        // The roaming agent stays in front of the room. Inside it, the room's effect would reach the visitor too.
        camera.AddTransparent(leftAgent.Stand);
        camera.AddTransparent(rightAgent.Stand);
    }

    public void Show(GeneratorLoadInfo loadInfo)
    {
        Occupy(loadInfo);
        SwitchToUnbuilt();
        if (!loadInfo.IsEmpty)
            QueueTransition(PendingTransition.Build);
    }

    /// <summary>The office is there at once, and has places of its own for its agents.</summary>
    public void ShowDravellaOffice(GeneratorLoadInfo loadInfo)
    {
        Occupy(loadInfo);
        SetupRoom();
        ShowUnbuiltRoom(false);
        _dravellaOffice = _currentRoom?.Get<DravellaOfficeRig>();
        _dravellaOffice?.SetAgents(loadInfo);
    }

    /// <summary>The machine has just been bought. That is never held back.</summary>
    public void ShowBuiltRoom()
    {
        _stoppered = false;
        QueueTransition(PendingTransition.Build);
        sparks?.Play();
    }

    public void SwitchToUnbuilt()
    {
        ReturnCurrentRoom();
        ShowUnbuiltRoom(true);
    }

    /// <inheritdoc cref="AntFarmRig.Stopper"/>
    public bool Stopper(bool stoppered)
    {
        _stoppered = stoppered;
        return !stoppered && PlayTransition();
    }

    public void Clear()
    {
        _pendingTransition = PendingTransition.None;
        ReturnCurrentRoom();
        Occupy(null);
        ShowUnbuiltRoom(false);
        ResetRoamingAgent();
    }

    /// <param name="next">Runs when the effect is over, or is stopped.</param>
    public void PlayCurveAnimation(HologramAnimationType animationType, Action? next)
    {
        if (curveAnimator is null)
            return;

        // The effect that gives way must call its own follow-up, not this one's.
        curveAnimator.Stop();
        curveAnimator.OnSequencesStopped = next;
        if (JukeboxOf(animationType)?.GetRandomSequence() is { } sequence)
            curveAnimator.PlaySequence(sequence);
        else
            curveAnimator.Stop();
    }

    public void PlayAgentReveal(int index)
    {
        if (_loadInfo?.GetAgent(index) is not null)
            (index == 0 ? leftAgent : rightAgent).PlayFancyReveal();
    }

    /// <summary>Null unless the left agent can flicker.</summary>
    public AgentSkeletonAnimation? RandomOwnedAgent() => !leftAgent.CanFlicker
        ? null
        : (rightAgent.CanFlicker && Dice.Range(0, 2) == 1 ? rightAgent : leftAgent).skeletonView;

    public void Celebrate()
    {
        sparks?.Play();
        leftAgent.Cheer();
        rightAgent.Cheer();
    }

    public void TrySpinZinnow() => _dravellaOffice?.SpinZinnow();

    protected override void OnCreated() => WhileAlive.Listen(Agent.CreatedKey, CheckForAppear);

    private void Occupy(GeneratorLoadInfo? loadInfo)
    {
        _loadInfo?.OnRoomChanged -= OnRoomChanged;
        _loadInfo = loadInfo;
        _loadInfo?.OnRoomChanged += OnRoomChanged;

        leftAgent.SetupSpine(null);
        rightAgent.SetupSpine(null);
        roamingAgent.SetupSpine(null);
        corners.ActiveSelf = loadInfo is not null;
    }

    private void OnRoomChanged()
    {
        if (_loadInfo is not { IsEmpty: false })
            return;

        SwitchToUnbuilt();
        // A first build that is still held back has agents to bring along.
        QueueTransition(_pendingTransition == PendingTransition.None ? PendingTransition.BuildNoAgents : _pendingTransition);
    }

    private void QueueTransition(PendingTransition transition)
    {
        _pendingTransition = transition;
        if (!_stoppered)
            PlayTransition();
    }

    private bool PlayTransition()
    {
        var transition = _pendingTransition;
        _pendingTransition = PendingTransition.None;
        if (transition != PendingTransition.None)
            PlayBuild(updateAgents: transition == PendingTransition.Build);
        return transition == PendingTransition.BuildNoAgents;
    }

    private void PlayBuild(bool updateAgents)
    {
        if (_loadInfo is null)
            return;

        _loadInfo.IsEmpty = false;
        SetupRoom();
        ShowUnbuiltRoom(true);
        if (updateAgents)
        {
            leftAgent.SetupSpine(_loadInfo.GetAgent(0));
            rightAgent.SetupSpine(_loadInfo.GetAgent(1));
        }

        // Where the template could not be loaded, the sheet is better than a hole.
        if (_currentRoom is not null)
            PlayCurveAnimation(HologramAnimationType.HologramFadeIn, () => ShowUnbuiltRoom(_currentRoom is null));
    }

    private void SetupRoom()
    {
        ReturnCurrentRoom();
        if (_loadInfo?.CurrentRoomOp?.GetAsset<Template>() is not { } template)
            return;

        _currentRoom = template.Instantiate(roomLocation);
        HousePiece.ShowAll(_currentRoom, ServiceManager.Find<TickworkService>()?.ServerContent?.StageArchetype);
        _antFarmCamera?.SetRoot(_currentRoom);
        if (ServiceManager.Find<TickworkService>()?.ServerContent?.GetActiveTheme()?.texture is { } garland)
            Decorate(_currentRoom, garland);
        foreach (var (agent, place) in new[] { leftAgent, rightAgent }.Zip(_currentRoom.Get<GeneratorRoom>()?.places ?? []))
            agent.Stand.Transform.LocalPosition = place.LocalPosition;
    }

    /// <summary>An event borrows most of its rooms from the main operation, and hangs its garland over them.</summary>
    private static void Decorate(SceneObject room, Picture garland)
    {
        var overlay = new SceneObject("Garland", room);
        overlay.Transform.Stretch(default);
        overlay.Add(new Image { Picture = garland, CatchesPointer = false });
    }

    /// <summary>A room is not kept for later: its pictures go with its bundle.</summary>
    private void ReturnCurrentRoom()
    {
        PlayCurveAnimation(HologramAnimationType.Stop, null);
        _antFarmCamera?.ClearRoot();
        _dravellaOffice?.ClearAgents();
        _currentRoom?.DestroyNow();
        (_currentRoom, _dravellaOffice) = (null, null);
    }

    private void ShowUnbuiltRoom(bool enabled) => _antFarmCamera?.SetEarlyOpaque(enabled ? _unbuiltRoom : null);

    private void CheckForAppear()
    {
        foreach (var agent in _dravellaOffice?.agentRigs ?? [leftAgent, rightAgent])
            agent.CheckForAppear();
    }

    private CurveSequenceJukebox? JukeboxOf(HologramAnimationType type) => type switch
    {
        HologramAnimationType.HologramFadeIn => fadeInJukebox,
        HologramAnimationType.HologramFadeOut => fadeOutJukebox,
        HologramAnimationType.HologramFadeOutAndStay => fadeOutAndStayJukebox,
        HologramAnimationType.HologramConstant => constantJukebox,
        HologramAnimationType.HologramFlicker => flickerJukebox,
        _ => null,
    };
}
