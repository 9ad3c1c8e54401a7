using System.Collections;

namespace Engine.Tests.Objects;

public sealed class RoutineTests : EngineTest
{
    private readonly Idler _owner;
    private int _cleanUps;

    public RoutineTests() => _owner = new SceneObject("Owner").Add<Idler>();

    public static TheoryData<string> Endings =>
        ["handle", "iterator", "all", "deactivated", "destroyed", "from inside", "throws"];

    [Theory]
    [InlineData(1, false, 60)]
    [InlineData(2, false, 30)]
    [InlineData(0, false, null)]
    [InlineData(0, true, 60)]
    public void Timed_waits_follow_their_clock_and_can_be_shared(float scale, bool isReal, int? frames)
    {
        Time.Scale = scale;
        var second = isReal ? Wait.RealSeconds(1) : Wait.Seconds(1);
        int?[] ended = [null, null];
        _owner.StartRoutine(After(second, () => ended[0] = Time.Frame));
        Host.RunFrames(10);
        _owner.StartRoutine(After(second, () => ended[1] = Time.Frame));
        Host.Run(3);
        Assert.Equal([frames, frames + 10], ended);
    }

    [Fact]
    public void Only_a_wait_for_a_date_goes_on_while_the_computer_sleeps()
    {
        var ended = new List<string>();
        _owner.StartRoutine(After(Wait.RealSeconds(3600), () => ended.Add("seconds")));
        _owner.StartRoutine(After(Wait.UntilDate(Time.UtcNow.AddHours(1)), () => ended.Add("date")));
        Host.Run(1);
        Assert.Empty(ended);

        Host.Clock.Sleep(TimeSpan.FromHours(1));
        Host.Step();
        Assert.Equal(["date"], ended);

        // Otherwise work that is due and starts itself anew would never end.
        _owner.StartRoutine(After(Wait.UntilDate(Time.UtcNow), () => ended.Add("at once")));
        Assert.Equal(["date"], ended);
        Host.Step();
        Assert.Equal(["date", "at once"], ended);
    }

    [Fact]
    public void Nested_iterators_awaited_routines_and_finished_waits_cost_no_extra_frame()
    {
        var frames = new List<int>();
        _owner.StartRoutine(Parent());
        Host.RunFrames(5);
        Assert.Equal([0, 1, 2, 2, 3], frames);

        IEnumerator Parent()
        {
            yield return Wait.Until(() => true);
            frames.Add(Time.Frame);
            yield return After(null, () => { });
            frames.Add(Time.Frame);
            yield return _owner.StartRoutine(After(null, () => { }));
            frames.Add(Time.Frame);
            yield return Wait.EndOfFrame;
            frames.Add(Time.Frame);
            yield return Wait.EndOfFrame;
            frames.Add(Time.Frame);
        }
    }

    [Theory]
    [MemberData(nameof(Endings))]
    public void However_a_routine_ends_all_its_iterators_are_disposed_and_it_takes_no_further_step(string ending)
    {
        var steps = 0;
        var outer = CleaningUp(CleaningUp(Count()));
        var routine = _owner.StartRoutine(outer);
        Host.Step();
        switch (ending)
        {
            case "handle": routine.Stop(); break;
            case "iterator": _owner.StopRoutine(outer); break;
            case "all": _owner.StopAllRoutines(); break;
            case "deactivated": _owner.Owner.ActiveSelf = false; break;
            case "destroyed": _owner.DestroyNow(); break;
        }
        _owner.Owner.ActiveSelf = true;
        Host.RunFrames(3);

        Assert.Equal((true, 2, 2), (routine.IsDone, _cleanUps, steps));
        Assert.Equal(ending == "throws" ? 1 : 0, TakeErrors().Length);

        IEnumerator Count()
        {
            while (true)
            {
                if (++steps == 2 && ending == "from inside")
                    _owner.DestroyNow();
                yield return steps == 2 && ending == "throws" ? throw new InvalidOperationException() : null;
            }
        }
    }

    [Fact]
    public void A_routine_survives_the_disabling_of_its_component_and_the_stop_of_one_it_waits_for()
    {
        var endless = _owner.StartRoutine(After(Wait.Until(() => false), () => { }));
        var follower = _owner.StartRoutine(After(endless, () => { }));
        _owner.Enabled = false;
        Host.Step();
        Assert.False(follower.IsDone);
        endless.Stop();
        Host.Step();
        Assert.True(follower.IsDone);
    }

    [Fact]
    public void A_loop_over_a_finished_wait_does_not_hold_the_frame()
    {
        var routine = _owner.StartRoutine(Spin());
        Host.RunFrames(3);
        Assert.True(routine.IsDone);

        static IEnumerator Spin()
        {
            while (Time.Frame < 3)
                yield return Wait.Until(() => true);
        }
    }

    private static IEnumerator After(object? wait, Action then)
    {
        yield return wait;
        then();
    }

    private IEnumerator CleaningUp(IEnumerator inner)
    {
        try
        {
            yield return inner;
        }
        finally
        {
            _cleanUps++;
        }
    }
}
