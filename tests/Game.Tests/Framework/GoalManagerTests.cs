/*
 * Runs goals made of coroutine tasks through a GoalManager and compares the events it raises, in
 * order, with an expected transcript. The constructor subscribes to the manager's events and
 * writes each into _heard, which Heard joins into one line. Tasks come from After, which waits
 * some frames, lets the test report a result and then waits until the task is complete.
 */
using System.Collections;
using Game.Framework.Utility;
using Task = Game.Framework.Utility.Task;

namespace Game.Tests.Framework;

public sealed class GoalManagerTests : TestGame
{
    private readonly List<string> _heard = [];
    private readonly GoalManager _manager;

    public GoalManagerTests()
    {
        _manager = Spawn<GoalManager>();
        _manager.OnGoalStart += goal => _heard.Add($"start {goal.Name}");
        _manager.OnGoalComplete += goal => _heard.Add($"done {goal.Name}");
        _manager.OnGoalRetry += goal => _heard.Add($"retry {goal.Name}");
        _manager.OnGoalFailed += goal => _heard.Add($"failed {goal.Name}: {goal.LastError}");
        _manager.OnProgress += progress => _heard.Add($"{progress:0.00}");
        _manager.OnFinished += succeeded => _heard.Add($"finished {succeeded}");
    }

    private string Heard => string.Join(", ", _heard);

    [Fact]
    public void Goals_run_one_after_another_and_one_that_needs_no_frame_counts_as_done_at_once()
    {
        _manager.AddGoalWithTasks("a", After(2, task => task.Success()), After(5, task => task.Success()));
        _manager.AddGoalWithTasks("b", After(0, task => task.Success()));
        _manager.AddGoalWithTasks("c");
        _manager.AddGoalWithTasks("d", After(1, task => task.Success()));

        Assert.Equal((true, false), (_manager.Run(), _manager.Run()));
        // Run only schedules the goals: nothing is heard before the next frame.
        Assert.Empty(_heard);
        Host.RunFrames(4);
        // The first task of "a" has succeeded by now, but the goal waits for the one that takes
        // five frames.
        Assert.Equal("start a, 0.00", Heard);

        Host.RunUntil(() => !_manager.IsRunning);
        // Progress is reported after a goal's start, as goals done out of four. "b" completes
        // during its start, so its report is already 2/4 = 0.50, while "d" still has to wait and
        // repeats 0.75.
        Assert.Equal(
            "start a, 0.00, done a, start b, done b, 0.50, start c, done c, 0.75, start d, 0.75, done d, finished True", Heard);
    }

    [Fact]
    public void A_retry_waits_for_the_other_tasks_and_runs_only_those_that_asked()
    {
        var (flakyRuns, steadyRuns) = (0, 0);
        var words = new GoalError("Title", "Body");
        // The first task asks for a retry on its first run and succeeds on the second. The other
        // takes three frames, which delays the retry event.
        var goal = _manager.AddGoalWithTasks("a",
            After(0, task => (++flakyRuns == 1 ? () => task.Retry("no line", words) : (Action)task.Success)()),
            After(3, task => { steadyRuns++; task.Success(); }));
        // Before any task has asked for it, a retry is refused.
        Assert.False(goal.Retry());

        _manager.Run();
        Host.RunFrames(2);
        Assert.Equal("start a, 0.00", Heard);
        Host.RunFrames(60);
        Assert.Equal(("start a, 0.00, retry a", "no line", words), (Heard, goal.LastError, goal.DisplayError));

        Assert.True(goal.Retry());
        // The repeated task needs no frame, so the goal and the whole run finish inside the call
        // to Retry.
        Assert.EndsWith("retry a, done a, finished True", Heard);
        // The task that had succeeded is not run again, and the goal keeps only the repeated one.
        // Its duration includes the wait for the retry.
        Assert.Equal((2, 1, 1, null), (flakyRuns, steadyRuns, goal.Tasks.Count, goal.DisplayError));
        Assert.InRange(goal.Duration, 1, 1.1);
    }

    [Fact]
    public void A_failure_stops_the_other_tasks_and_all_later_goals()
    {
        var goal = _manager.AddGoalWithTasks("a", After(1, task => task.Failed("too old")), After(9, task => task.Success()));
        _manager.AddGoalWithTasks("b");
        _manager.Run();
        Host.RunFrames(20);

        Assert.Equal("start a, 0.00, failed a: too old, finished False", Heard);
        // Twenty frames would have been enough for the nine-frame task, so its status shows that
        // it was stopped.
        Assert.Equal(Task.Status.Executing, goal.Tasks[1].CurrentStatus);
    }

    [Fact]
    public void A_task_that_throws_fails_instead_of_holding_up_the_start_for_ever()
    {
        _manager.AddGoalWithTasks("a", Nested);
        _manager.Run();
        Host.RunFrames(5);

        Assert.EndsWith("failed a: broken, finished False", Heard);
        Assert.Single(TakeErrors());

        // The exception is thrown in an inner routine, from where it still has to reach the task
        // that waits on it.
        static IEnumerator Nested(Task task)
        {
            yield return After(1, _ => throw new InvalidOperationException("broken"))(task);
        }
    }

    [Fact]
    public void A_listener_that_throws_does_not_hold_up_the_start()
    {
        _manager.OnGoalStart += _ => throw new InvalidOperationException();
        _manager.AddGoalWithTasks("a");
        _manager.Run();
        Host.Step();

        Assert.Contains("finished True", _heard);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Nothing_from_before_a_clear_reaches_the_next_run()
    {
        // Keeps hold of a task that has not reported, so that it can succeed after the clear.
        Task? pending = null;
        var old = _manager.AddGoalWithTasks("old", After(0, task => pending = task));
        _manager.Run();
        Host.Step();
        _manager.Clear();
        _heard.Clear();

        var fresh = _manager.AddGoalWithTasks("new", After(99, task => task.Success()));
        _manager.Run();
        Host.Step();
        old.OnGoalCompleted += _ => _heard.Add("old completed");
        pending!.Success();
        Host.RunFrames(3);

        // Even the start of "new" goes unheard, because Clear also drops the manager's listeners.
        // The late success reaches neither the old goal's new listener nor the current run.
        Assert.Empty(_heard);
        Assert.Same(fresh, _manager.CurrentGoal);
    }

    [Fact]
    public void A_goal_whose_retry_nobody_hears_counts_as_completed()
    {
        // The goal is not added to the manager, so nobody listens for its retry, and waiting for
        // an answer would never end.
        var goal = new Goal("a", 0, _manager, After(0, task => task.Retry()));
        goal.OnGoalCompleted += _ => _heard.Add("completed");

        Assert.Equal((true, false), (goal.Run(), goal.Run()));
        Assert.Equal("completed", Heard);
    }

    private static GoalManager.PerformTask After(int frames, Action<Task> report)
    {
        // Each call of the returned delegate makes a new iterator, so a repeated task counts its
        // frames from zero. With zero frames it reports in its first step.
        return Steps;

        IEnumerator Steps(Task task)
        {
            for (var frame = 0; frame < frames; frame++)
                yield return null;
            report(task);
            yield return task.WaitForComplete();
        }
    }
}
