using System.Collections;
using System.Text;

namespace Game.Online.GameServer.Tutorial;

// The one queue through which all commands run, one at a time.
public partial class TutorialManager
{
    private const string RoutineGroup = "tutorial";

    private readonly Queue<TutorialCommand> _queue = [];
    private bool _started;
    private bool _paused;
    private bool _executeOnEnqueue;
    private TutorialCommand? _runningCommand;

    /// <summary>Counts executions, so that the completion of an earlier one can be told from that of the current one.</summary>
    private int _execution;

    /// <summary>The wait between two commands.</summary>
    private Routine? _gap;

    /// <summary>Raised when commands come while nothing is queued or running.</summary>
    public event Action? OnTutorialQueueActivated;

    public bool HasCommands => _queue.Count > 0 || _runningCommand is not null;

    /// <summary>The number of commands that wait, without the running one.</summary>
    public int QueueSize => _queue.Count;

    /// <summary>The active tutorial and the queue, for developers. Empty while no tutorial is active.</summary>
    public string QueueInfo
    {
        get
        {
            if (StateMachineManager.ActiveStateMachine is not { } active)
                return "";

            var info = new StringBuilder($"{active.Symbol} - {active.CurrentState?.Id}\n");
            if (_runningCommand is not null)
                info.Append($"* {_runningCommand.Info}\n");
            foreach (var command in _queue)
                info.Append($"  {command.Info}\n");
            if (active.NextState is { } next)
                info.Append($"\nNext State: {next.Id}");
            return info.ToString();
        }
    }

    public bool HasCommand(TutorialCommand command) => _runningCommand == command || _queue.Contains(command);

    /// <summary>Lets commands run. Those that were queued during the start-up have waited for this.</summary>
    public void StartProcessingCommands()
    {
        _started = true;
        ExecuteNextCommand();
    }

    /// <summary>Appends the commands, and asks the running one to give way, even if the list is empty.</summary>
    public virtual void QueueCommands(IReadOnlyList<TutorialCommand?>? commands)
    {
        if (commands is null)
            return;

        if (!HasCommands && commands.Count > 0)
            Guard.Raise(OnTutorialQueueActivated);
        foreach (var command in commands.OfType<TutorialCommand>())
            _queue.Enqueue(command);
        _runningCommand?.CheckInterrupt();
        if (_executeOnEnqueue)
            ExecuteNextCommand();
    }

    /// <summary>Holds the queue back. The running command goes on.</summary>
    public void Pause(bool paused)
    {
        if (paused == _paused)
            return;

        _paused = paused;
        if (!paused)
            ExecuteNextCommand();
    }

    public void ClearQueuedCommands()
    {
        _queue.Clear();
        if (!HasCommands)
            HandleEmptyQueue();
    }

    /// <summary>Removes commands from the head of the queue for as long as they are of this tutorial.</summary>
    /// <returns>Whether there were any.</returns>
    public bool ClearQueuedCommands(string forTutorial)
    {
        var before = _queue.Count;
        while (_queue.TryPeek(out var head) && head.Tutorial == forTutorial)
            _queue.Dequeue();
        var hasRemoved = _queue.Count < before;
        if (!HasCommands)
            HandleEmptyQueue();
        return hasRemoved;
    }

    public void PrepareSkip()
    {
        _queue.Clear();
        _executeOnEnqueue = _started;
    }

    /// <summary>Ends the running command if it is of this tutorial. The queue goes on after the usual gap.</summary>
    public void AbandonRunningCommand(string forTutorial)
    {
        if (_runningCommand?.Tutorial != forTutorial)
            return;

        Once.Take(ref _runningCommand)!.Abandon();
        ExecuteAfterGap();
    }

    /// <summary>Starts the command at the head of the queue, unless one is running.</summary>
    public void ExecuteNextCommand()
    {
        if (_runningCommand is not null)
            return;

        if (_queue.Count == 0)
            HandleEmptyQueue();
        else if (!_paused)
            Execute(_queue.Dequeue());
    }

    public void HandleEmptyQueue()
    {
        _gap?.Stop();
        _executeOnEnqueue = _started;
        StateMachineManager.FireEvent(new() { ["event"] = "command_queue_emptied" });
    }

    private void Execute(TutorialCommand command)
    {
        _gap?.Stop();
        _executeOnEnqueue = false;
        _runningCommand = command;
        var execution = ++_execution;
        try
        {
            command.Execute(() => OnCompleted(execution));

            // Another tutorial may have queued its commands before this one began. They must not wait for an ignored hint.
            if (execution == _execution && _queue.Any(waiting => waiting.Tutorial != command.Tutorial))
                _runningCommand?.CheckInterrupt();
        }
        catch (Exception failure)
        {
            // A faulty tutorial must leave neither a mask on the screen nor the queue blocked.
            Log.Exception(failure, command.Info);
            command.Abandon();
            OnCompleted(execution);
        }
    }

    private void OnCompleted(int execution)
    {
        if (execution != _execution || Once.Take(ref _runningCommand) is null)
            return;

        if (_queue.TryPeek(out var next) && !next.SupportsImmediateExecution)
            ExecuteAfterGap();
        else
            ExecuteNextCommand();
    }

    private void ExecuteAfterGap()
    {
        _gap = ServiceManager.Resolve<CoroutineService>().StartNew(RoutineGroup, Steps());

        IEnumerator Steps()
        {
            yield return Yielders.EndOfFrame;
            yield return Yielders.EndOfFrame;
            _gap = null;
            ExecuteNextCommand();
        }
    }

    private void StopQueue()
    {
        _queue.Clear();
        _runningCommand = null;
        _paused = _executeOnEnqueue = _started = false;
        var routines = ServiceManager.Find<CoroutineService>();
        routines?.StopAll(RoutineGroup);
        routines?.StopAll(TutorialCommand.RoutineGroup);
    }
}
