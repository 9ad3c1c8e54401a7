/*
 * Runs a CoroutineService through simulated frames and seconds to check its groups of routines and
 * its EverySecond event. Beat counts into _beats, which adds up over a whole test, so the expected
 * numbers are running totals.
 */
using System.Collections;
using Engine;
using Game.Framework;

namespace Game.Tests.Framework;

public sealed class CoroutineServiceTests : TestGame
{
    private readonly CoroutineService _service;
    private int _beats;

    public CoroutineServiceTests() => _service = ProvideComponent<CoroutineService>();

    [Fact]
    public void Stopping_a_group_stops_all_of_it_and_nothing_else()
    {
        Routine[] routines = [Start("a"), Start("a"), Start("b")];
        _service.StopAll("a");
        // An unused group name is accepted, and the stopped group "a" can be started again right
        // after.
        _service.StopAll("never used");
        var later = Start("a");
        Host.RunFrames(3);

        Assert.Equal([true, true, false, false], routines.Append(later).Select(routine => routine.IsDone));

        Routine Start(string group) => _service.StartNew(group, Forever(() => { }));
    }

    [Fact]
    public void A_routine_can_stop_its_own_group_in_its_first_step()
    {
        // The stop comes from inside the running step, yet the routine must not be resumed after
        // its yield.
        _service.StartNew("a", Forever(() => { Beat(); _service.StopAll("a"); }));
        Host.RunFrames(3);
        Assert.Equal(1, _beats);
    }

    [Fact]
    public void The_second_is_counted_from_the_first_subscription_in_scaled_time()
    {
        _service.EverySecond += Beat;
        Assert.Equal((0, 1, 2), (BeatsAfter(0.9), BeatsAfter(0.2), BeatsAfter(1.5)));

        // Subscribing anew restarts the count: 0.9 seconds later nothing has beaten, although the
        // old count, at 2.6, would have passed 3.
        _service.EverySecond -= Beat;
        _service.EverySecond += Beat;
        Assert.Equal((2, 3), (BeatsAfter(0.9), BeatsAfter(0.2)));

        Time.Scale = 0;
        Assert.Equal(3, BeatsAfter(5));
    }

    [Theory]
    [InlineData(4.5)]
    [InlineData(11)]
    [InlineData(60)]
    public void A_minute_has_sixty_seconds_at_every_frame_rate(double framesPerSecond)
    {
        _service.EverySecond += Beat;
        // At 4.5 frames per second a beat falls due between frames. Dropping the remainder would
        // beat every fifth frame, or 1.11 seconds, and give 54 instead of 60.
        Host.Run(60.3, step: 1 / framesPerSecond);
        Assert.Equal(60, _beats);
    }

    [Fact]
    public void A_countdown_that_throws_does_not_stop_the_others()
    {
        // The throwing handler is subscribed first, so Beat is reached only if its exception is
        // caught per handler. Two errors in two beats show that it stays subscribed.
        _service.EverySecond += () => throw new InvalidOperationException();
        _service.EverySecond += Beat;
        Assert.Equal((2, 2), (BeatsAfter(2.5), TakeErrors().Count));
    }

    private static IEnumerator Forever(Action step)
    {
        while (true)
        {
            step();
            yield return null;
        }
    }

    private void Beat() => _beats++;

    private int BeatsAfter(double seconds)
    {
        Host.Run(seconds);
        return _beats;
    }
}
