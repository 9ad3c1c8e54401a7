using System.Collections;
using Engine.Authoring;

namespace Engine;

/// <summary>
/// One thing that a <see cref="SceneObject"/> is or does. Its callbacks come in this order: created, enabled, first frame,
/// then frame and late frame over and over, disabled, destroyed. One that throws is logged, and the frame goes on.
/// </summary>
public abstract class Component : IDestroyable
{
    private enum Age { Unborn, BeingCreated, Created, Started }

    private Age _age;
    private bool _hasHeardEnabled;
    private List<Routine>? _routines;
    private Subscriptions? _whileAlive, _whileEnabled;

    /// <summary>The object that it is on, not yet set in the constructor: wire things up in <see cref="OnCreated"/>.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    public Transform Transform => Owner.Transform;

    [Authored]
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            Reconcile();
        }
    } = true;

    /// <summary>Enabled, on an object that is active: between <see cref="OnEnabled"/> and <see cref="OnDisabled"/>.</summary>
    public bool IsRunning { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Its place in each list of per-frame callbacks, counted from 1.</summary>
    internal HookSlots Slots;

    internal bool HasStarted => _age == Age.Started;

    /// <summary>Subscriptions that end after <see cref="OnDestroyed"/>, also if the object was never active.</summary>
    protected Subscriptions WhileAlive => _whileAlive ??= new Subscriptions();

    /// <summary>Subscriptions that end each time the component stops running, and when it is destroyed.</summary>
    protected Subscriptions WhileEnabled => _whileEnabled ??= WhileAlive.Nested();

    /// <summary>
    /// Runs the first step at once. The routine ends when the object is deactivated, but not when this component is disabled.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        if (IsDestroyed || !Owner.IsActive)
        {
            Log.Error("A routine cannot start on an object that is inactive or destroyed.", this);
            routine.Stop();
            return routine;
        }

        (_routines ??= []).Add(routine);
        Runtime.Routines.Start(routine);
        return routine;
    }

    public void StopRoutine(IEnumerator steps) => _routines?.Find(routine => routine.Steps == steps)?.Stop();

    public void StopAllRoutines()
    {
        while (_routines is [.., var last])
            last.Stop();
    }

    public void Destroy() => Runtime.LifeCycle.Condemn(this);

    public void DestroyNow()
    {
        if (IsDestroyed)
            return;

        IsDestroyed = true;
        Reconcile();
        StopAllRoutines();
        if (_age != Age.Unborn)
            Call(Hook.Destroyed);
        _whileAlive?.Clear();
        Owner.Forget(this);
    }

    public override string ToString() => $"{Owner?.Path} ({GetType().Name})";

    /// <summary>
    /// Once, inside the call that first makes the object active, even if this component is disabled. Authored fields are set.
    /// </summary>
    protected virtual void OnCreated() { }

    /// <summary>Each time it starts running. Everything that was activated together with it has been created.</summary>
    protected virtual void OnEnabled() { }

    /// <summary>Once, before its first <see cref="OnFrame"/> and before it is first drawn.</summary>
    protected virtual void OnFirstFrame() { }

    protected virtual void OnFrame() { }

    /// <summary>Called after every <see cref="OnFrame"/>, tween and routine of the frame.</summary>
    protected virtual void OnLateFrame() { }

    /// <summary>Called every <see cref="Time.FixedStep"/> of scaled time.</summary>
    protected virtual void OnFixedStep() { }

    protected virtual void OnDisabled() { }

    /// <summary>Called when it is destroyed, but only if it was created.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>Called while running, when the object's rectangle has another size.</summary>
    protected virtual void OnResized() { }

    /// <summary>Called while running, when the object, or one above it, has another parent.</summary>
    protected virtual void OnParentChanged() { }

    /// <summary>
    /// Called while running, when a child came, went, changed its place among the others, or was switched on or off.
    /// </summary>
    protected virtual void OnChildrenChanged() { }

    /// <summary>
    /// Called while running, when a canvas group on the object or above it allows interaction, or no longer does.
    /// </summary>
    protected virtual void OnGroupChanged() { }

    /// <summary>The window was minimised, or is back.</summary>
    protected virtual void OnPaused(bool paused) { }

    /// <summary>The program ends. Nothing has been destroyed yet.</summary>
    protected virtual void OnQuit() { }

    /// <summary>
    /// Called for the engine's own base classes, which must not depend on a subclass calling <c>base.OnEnabled()</c>.
    /// </summary>
    private protected virtual void OnRunningChanged() { }

    internal void Forget(Routine routine) => _routines?.Remove(routine);

    internal void Create()
    {
        if (_age != Age.Unborn || IsDestroyed || !Owner.IsActive)
            return;

        _age = Age.BeingCreated;
        Call(Hook.Created);
        _age = Age.Created;
    }

    /// <summary>
    /// Compares what is with what should be, so that callbacks may switch things on and off in any order and depth.
    /// </summary>
    internal void Reconcile()
    {
        var shouldRun = _age >= Age.Created && Enabled && !IsDestroyed && Owner.IsActive;
        if (shouldRun == IsRunning)
            return;

        IsRunning = shouldRun;
        Runtime.LifeCycle.Track(this);
        OnRunningChanged();

        // That may have switched it back already. Enabled and disabled always take turns.
        if (_hasHeardEnabled == IsRunning)
            return;

        _hasHeardEnabled = IsRunning;
        if (!IsRunning)
            _whileEnabled?.Clear();
        Call(IsRunning ? Hook.Enabled : Hook.Disabled);
    }

    internal void Start()
    {
        if (!IsRunning || HasStarted)
            return;

        _age = Age.Started;
        Call(Hook.FirstFrame);
    }

    internal void Call(Hook hook)
    {
        try
        {
            switch (hook)
            {
                case Hook.Frame: OnFrame(); break;
                case Hook.LateFrame: OnLateFrame(); break;
                case Hook.FixedStep: OnFixedStep(); break;
                case Hook.Created: OnCreated(); break;
                case Hook.Enabled: OnEnabled(); break;
                case Hook.FirstFrame: OnFirstFrame(); break;
                case Hook.Disabled: OnDisabled(); break;
                case Hook.Destroyed: OnDestroyed(); break;
                case Hook.Resized: OnResized(); break;
                case Hook.ParentChanged: OnParentChanged(); break;
                case Hook.ChildrenChanged: OnChildrenChanged(); break;
                case Hook.GroupChanged: OnGroupChanged(); break;
                case Hook.Paused: OnPaused(true); break;
                case Hook.Resumed: OnPaused(false); break;
                case Hook.Quit: OnQuit(); break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }
    }
}
