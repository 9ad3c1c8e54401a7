using System.Collections;
using System.Reflection;
using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <summary>
/// Base class of what a tutorial does. The queue executes one command at a time, and goes on when it calls back.
/// An <i>override</i> has an effect that lasts, and is executed again after a restart unless a later <i>reset</i> undid it.
/// </summary>
public abstract class TutorialCommand : ISerializable
{
    /// <summary>The group of the routines that end with the manager.</summary>
    public const string RoutineGroup = "tutorial_command";

    private Routine? _routine;

    /// <summary>The symbol of the tutorial that has queued it.</summary>
    public string Tutorial { get; set; } = "";

    /// <summary>The id of the state that has queued it.</summary>
    public string State { get; set; } = "";

    public int StateOrder { get; set; }

    public string Name => GetType().Name;

    /// <summary>Whether it starts in the frame in which the one before it ends, instead of two frames later.</summary>
    public virtual bool SupportsImmediateExecution => false;

    /// <summary>A description for developers.</summary>
    public virtual string Info => $"{Tutorial}/{State}/{Name}";

    public virtual bool IsOverride => false;

    public virtual bool IsReset => false;

    protected static TutorialManager Manager => TutorialManager.Current;

    /// <param name="callback">To be called once, when the command has finished.</param>
    public abstract void Execute(Action callback);

    public virtual void Serialize(IStreamSerializer s)
    {
    }

    /// <summary>Called on the running command when more are queued. One that should give way completes here.</summary>
    public virtual void CheckInterrupt()
    {
    }

    /// <summary>Stops waiting and takes away what it shows, without calling back. Its tutorial has been skipped.</summary>
    public virtual void Abandon() => Once.Take(ref _routine)?.Stop();

    /// <summary>
    /// Ends a pause that this command has made. Its tutorial has been skipped, and with it the command that would have ended it.
    /// </summary>
    public virtual void Resume()
    {
    }

    /// <summary>Lets this override stand for <paramref name="command"/> too, if it can.</summary>
    public virtual bool MergeOverride(TutorialCommand? command) => false;

    /// <summary>Takes what the reset <paramref name="command"/> undoes out of this override, if it applies to it.</summary>
    /// <param name="emptied">Whether nothing is left of this override.</param>
    public virtual bool SubtractReset(TutorialCommand? command, out bool emptied) => emptied = false;

    /// <summary>A copy of what the server has sent, without tutorial and state. Null if the class has no key.</summary>
    public TutorialCommand? Clone()
    {
        if (GetType().GetCustomAttribute<RegisterTutorialCommand>() is not { } registration)
            return null;

        var record = JsonSerializable.Serialize(this);
        record["command"] = registration.Key;
        var clone = Manager.TryCreateCommand(record);
        JsonSerializable.Deserialize(clone, record);
        return clone;
    }

    /// <summary>If this is an override, merges it into the first that takes it, or else appends a copy.</summary>
    public bool TryMergeOverride(List<TutorialCommand> overrides)
    {
        if (IsOverride && !overrides.Exists(collected => collected.MergeOverride(this)) && Clone() is { } clone)
            overrides.Add(clone);
        return IsOverride;
    }

    /// <summary>If this is a reset, subtracts it from the last override that it applies to.</summary>
    public bool TrySubtractReset(List<TutorialCommand> overrides)
    {
        if (!IsReset || overrides.Count == 0)
            return false;

        var emptied = false;
        var index = overrides.FindLastIndex(collected => collected.SubtractReset(this, out emptied));
        if (index >= 0 && emptied)
            overrides.RemoveAt(index);
        return true;
    }

    /// <summary>Runs <paramref name="then"/> after the wait, which may be at once. Abandoning ends the wait.</summary>
    /// <param name="wait">Anything that a routine can yield.</param>
    protected void After(object wait, Action then, string group = RoutineGroup)
    {
        var routine = ServiceManager.Resolve<CoroutineService>().StartNew(group, Steps());
        if (!routine.IsDone)
            _routine = routine;

        IEnumerator Steps()
        {
            yield return wait;
            _routine = null;
            then();
        }
    }
}
