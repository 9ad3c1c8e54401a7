using System.Collections;
using Engine.Drawing;
using Engine.Particles;

namespace Game.Ui;

/// <summary>
/// Gives an object named looks, and moves it between them. The default state has no name: in it, everything is as it was
/// authored. The animator is enabled only while something moves.
/// </summary>
public class UIAnimator : UIEventReceiver, IChecked
{
    /// <summary>The look of a closed panel.</summary>
    public const string ExitState = "exit";

    [Authored] public UIAnimationStateMachineData? stateMachineData;
    [Authored] public Transform? rectTarget;
    [Authored] public Graphic? graphicTarget;
    [Authored] public ParticleEmitter[] particleSystems = [];
    [Authored] public CanvasGroup? canvasGroup;

    /// <summary>An effect is stopped by switching its object off, which also takes away the particles that are out.</summary>
    [Authored] public bool actOnSceneObjects = true;

    /// <summary>Whether effects go on while the animator is disabled. If not, all of them stop.</summary>
    [Authored] public bool managedDisable = true;

    /// <summary>
    /// Whether it goes on while the game is paused. Panels need that: one that never arrives can never be used.
    /// </summary>
    [Authored] public bool movesWhilePaused;

    /// <summary>An animator whose states this one plays too.</summary>
    [Authored] public UIAnimator? stateRelay;

    [Authored] public StateRelayDelay[] stateRelayDelays = [];

    private UIAnimationStateMachine? _stateMachine;
    private Routine? _delayedPlay;
    private bool _hasRelayedAnimationComplete;

    /// <summary>
    /// Raised before anything moves, with the state's full name, null for the default one, and whether it is instant.
    /// </summary>
    public event Action<string?, bool>? OnStateBegin;

    /// <summary>Null without data. What the targets have when this is first used are their values at rest.</summary>
    public UIAnimationStateMachine? StateMachine => _stateMachine ??= stateMachineData is null
        ? null
        : new UIAnimationStateMachine(stateMachineData, rectTarget, graphicTarget, null, canvasGroup);

    public IEnumerable<string> ParticleSystemNames => particleSystems.Select(effect => effect.Owner.Name);

    /// <summary>A delayed play is waiting.</summary>
    public bool inDelay => _delayedPlay is { IsDone: false };

    /// <summary>Does nothing if that state is the current one. One that the asset does not have is the default state.</summary>
    /// <param name="delay">Seconds. A later play that does something cancels this one.</param>
    public void Play(string? newState, bool instant = false, float delay = 0, string? newStatePrefix = null)
    {
        var machine = StateMachine;
        if (UIAnimationStateMachineData.EqualToFullyQualifiedState(machine?.CurrentState?.stateName, newState, newStatePrefix))
            return;

        if (!string.IsNullOrEmpty(newStatePrefix))
            newState = machine?.FindState(newState, newStatePrefix)?.stateName;

        _delayedPlay?.Stop();
        if (delay > 0 && Owner.IsActive)
        {
            _delayedPlay = StartRoutine(PlayLater(newState, delay));
            return;
        }

        StopEffects(onlyLooping: true);
        if (machine is null)
            return;

        if (machine.FindState(newState, null)?.particleAnimation is { isEnabled: true } particles)
            SetParticleSystem(particleSystems.ElementAtOrDefault(particles.particleSystemArrayIndex));

        Guard.Raise(OnStateBegin, newState is "" ? null : newState, instant, this);
        _hasRelayedAnimationComplete = false;
        Enabled = machine.PlayState(newState, instant);
    }

    /// <param name="skipToEnd">Also reports the current state as complete, and jumps to its end.</param>
    public void StopState(bool skipToEnd)
    {
        if (StateMachine is not { } machine)
            return;

        PauseState();
        if (!skipToEnd)
            return;

        RelayCompletedAnimation(machine.CurrentState);
        machine.SkipToEnd();
    }

    /// <summary>Lets the state play on, but leaves its effects alone when the animator is disabled.</summary>
    public virtual void PauseState() => managedDisable = true;

    public void ResumeState() => Enabled |= StateMachine is not null;

    public void SetParticleSystem(ParticleEmitter? effect) => StateMachine?.SetParticleSystem(effect);

    public void RelayCompletedAnimation(UIAnimationStateData? state)
    {
        _hasRelayedAnimationComplete = true;
        RelayCustomEvent(state?.stateName, 0, begin: false, playForwards: false);
    }

    public override void ProcessRelay(UIEventType type, float delay = 0, bool begin = true)
    {
        if (!begin)
            ShareMaterialAtRest();
        else if (type is UIEventType.Open or UIEventType.Close)
            Play(type == UIEventType.Close ? ExitState : null, delay: delay);
    }

    public override void ProcessCustomRelay(string? name, float delay = 0, bool begin = true, bool playForwards = true)
    {
        if (!begin)
            ShareMaterialAtRest();
        else if (stateMachineData?.HasStateWithName(name) == true)
            Play(name, delay: delay);
    }

    void IChecked.Check()
    {
        foreach (var state in stateMachineData?.animationStates ?? [])
        {
            if (state.particleAnimation is { isEnabled: true, particleSystemArrayIndex: var index }
                && particleSystems.Length > 0 && particleSystems.ElementAtOrDefault(index) is null)
                throw new FormatException($"\"{state.stateName}\" plays effect {index} of {particleSystems.Length}.");

            if (state.materialAnimation.isEnabled)
            {
                state.materialAnimation.ValidateMaterialProperties(graphicTarget?.Material
                    ?? throw new FormatException($"\"{state.stateName}\" needs a graphicTarget that has a material."), this);
            }
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Enabled &= StateMachine is not null;
        if (FollowsItself())
            Log.Error($"Cycle detected when subscribing state relay of {Owner.Name}. Referencer is {Owner.Name}", this);
        else
            stateRelay?.OnStateBegin += Follow;
    }

    protected override void OnFrame()
    {
        if (StateMachine is not { } machine)
            return;

        var seconds = movesWhilePaused && Time.Scale == 0 ? Math.Min(Time.UnscaledDelta, Time.LongestFrame) : Time.Delta;
        var finished = machine.Update(seconds, out var completedCycle);
        if (completedCycle && !_hasRelayedAnimationComplete)
            RelayCompletedAnimation(machine.CurrentState);

        // Whoever heard of the end may have played another state, which must not be cut short.
        if (finished && _hasRelayedAnimationComplete && !inDelay)
            Enabled = false;
    }

    protected override void OnDisabled()
    {
        _stateMachine?.SkipToEnd();
        if (!managedDisable)
            StopEffects(onlyLooping: false);
    }

    protected override void OnDestroyed()
    {
        stateRelay?.OnStateBegin -= Follow;
        StopEffects(onlyLooping: false);
    }

    private IEnumerator PlayLater(string? state, float delay)
    {
        yield return Wait.Seconds(delay);
        _delayedPlay = null;
        Play(state);
    }

    private void Follow(string? state, bool instant) =>
        Play(state, instant, instant ? 0 : Array.Find(stateRelayDelays, entry => entry.state == (state ?? ""))?.delay ?? 0);

    private bool FollowsItself()
    {
        if (stateRelay is null)
            return false;

        // The chain may also run into a circle of others.
        var seen = new HashSet<UIAnimator>();
        var leader = stateRelay;
        while (leader is not null && seen.Add(leader))
            leader = leader.stateRelay;
        return seen.Contains(this);
    }

    private void ShareMaterialAtRest()
    {
        if (StateMachine is { CurrentState: null } machine)
            machine.MakeGraphicMaterialOriginal();
    }

    private void StopEffects(bool onlyLooping)
    {
        foreach (var effect in particleSystems)
        {
            if (!effect.IsAlive() || onlyLooping && effect is not { IsPlaying: true, Loop: true })
                continue;

            if (actOnSceneObjects)
                effect.Owner.ActiveSelf = false;
            else
                effect.Stop();
        }
    }
}
