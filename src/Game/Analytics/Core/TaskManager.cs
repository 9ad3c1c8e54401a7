using System.Collections;

namespace Game.Analytics.Core;

/// <summary>A component that runs tasks, so that they can be stopped together.</summary>
public class TaskGroup : Component
{
    public string ID { get; internal set; } = "";
}

/// <summary>Keeps the two objects on which tasks run, one ordinary and one persistent, and the named groups on each.</summary>
public sealed class TaskManager : TaskGroup
{
    private static TaskManager? _defaultGroup;
    private static TaskManager? _persistentGroup;

    private readonly Dictionary<string, TaskGroup> _groups = [];

    public static TaskState CreateTask(IEnumerator? routine, bool persistent) => new(routine, HostOf(persistent));

    public static TaskState CreateTask(IEnumerator? routine, string groupID, bool persistent)
    {
        var host = HostOf(persistent);
        if (!host._groups.TryGetValue(groupID, out var group))
        {
            group = host._groups[groupID] = host.Owner.Add<TaskGroup>();
            group.ID = groupID;
        }

        return new TaskState(routine, group);
    }

    /// <summary>Creates whichever of the two objects is missing.</summary>
    public static void CreateDefault()
    {
        if (!_defaultGroup.IsAlive())
            _defaultGroup = CreateHost("TaskManager", "DEFAULT_GROUP");
        if (!_persistentGroup.IsAlive())
            _persistentGroup = CreateHost("PersistentTaskManager", "PERSISTENT_GROUP");
    }

    /// <summary>Persistent groups are left alone.</summary>
    public static void StopAllTasksInGroup(string groupID) =>
        _defaultGroup?._groups.GetValueOrDefault(groupID)?.StopAllRoutines();

    /// <summary>Ends every task that is not persistent.</summary>
    public static void Reset()
    {
        if (Once.Take(ref _defaultGroup) is { } host && host.IsAlive())
            host.Owner.DestroyNow();
    }

    private static TaskManager HostOf(bool persistent)
    {
        CreateDefault();
        return persistent ? _persistentGroup! : _defaultGroup!;
    }

    private static TaskManager CreateHost(string name, string id)
    {
        var host = new SceneObject(name).Add<TaskManager>();
        host.ID = id;
        host.Owner.KeepAcrossScenes();
        return host;
    }

    /// <summary>One routine on one group.</summary>
    public sealed class TaskState(IEnumerator? routine, TaskGroup owner)
    {
        private Routine? _runningCoroutine;
        private bool _stopped;

        /// <inheritdoc cref="Task.Finished"/>
        public event FinishedHandler? Finished;

        public bool Running { get; private set; }

        public bool Paused { get; private set; }

        /// <summary>The first step runs before this returns.</summary>
        public Routine Start()
        {
            Running = true;
            return _runningCoroutine = owner.StartRoutine(CallWrapper());
        }

        public void Stop()
        {
            _stopped = true;
            Running = false;
            _runningCoroutine?.Stop();
        }

        public void Pause() => Paused = true;

        public void Unpause() => Paused = false;

        private IEnumerator CallWrapper()
        {
            var hasEnded = false;
            try
            {
                while (Running && (Paused || TryAdvance()))
                    yield return Paused ? null : routine!.Current;
                hasEnded = true;
            }
            finally
            {
                // Also reached when a nested routine throws, and when the group is stopped.
                Running = false;
                (routine as IDisposable)?.Dispose();
                if (!_stopped && (hasEnded || _runningCoroutine?.Failure is not null))
                    Finished?.Invoke(manual: false);
            }
        }

        private bool TryAdvance()
        {
            try
            {
                return routine?.MoveNext() ?? false;
            }
            catch (Exception problem)
            {
                Log.Exception(problem, owner);
                return false;
            }
        }
    }
}
