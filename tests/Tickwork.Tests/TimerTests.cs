/*
 * Checks the timer service with the test object itself as the listener: the ITimerListener methods
 * at the end note each timer end, progress value and removal in fields, and the assertions compare
 * these notes. Logical end times are noted in seconds from _start, which equals the time at which
 * the clock of a new World stands. Most of the tests subscribe first and then move time through
 * World.Pass.
 */
namespace Tickwork.Tests;

public sealed class TimerTests() : WorldTest(Bus.Immediate), ITimerListener
{
    private readonly DateTime _start = new ManualClock().Now;
    private readonly List<(ulong Count, double At)> _ends = [];
    private readonly List<float> _progress = [];
    private int _removals;
    private bool _throws;

    private TimerService Timers => World.Timers;

    [Fact]
    public void A_loop_that_fell_behind_reports_its_whole_cycles_at_once_and_carries_the_rest()
    {
        Timers.Subscribe(this, 2, out _, loop: true);

        // Three cycles of 2 seconds fit into 7.5, so one call reports count 3 at second 6 and 1.5
        // seconds carry over. At 7.75 the progress is 1.75 / 2 = 0.875, and at 8 the next cycle
        // ends.
        World.Pass(7.5);
        World.Pass(0.25);
        World.Pass(0.25);

        Assert.Equal([(3, 6), (1, 8)], _ends);
        Assert.Equal([0.875f], _progress);
    }

    [Fact]
    public void A_single_timer_that_is_over_already_ends_inside_the_call()
    {
        // The logical end is 0.3 - 5 = -4.7 seconds from the start, not the moment of the call.
        Assert.False(Timers.Subscribe(this, 0.3f, _start.AddSeconds(-5), out var id, loop: false));

        Assert.Equal([(1, -4.7)], _ends);
        Assert.False(Timers.Contains(id));
    }

    [Fact]
    public void An_ended_timer_leaves_at_the_next_tick_and_only_once()
    {
        Timers.Subscribe(this, 1, out var id, loop: false);

        World.Pass(1);
        // The timer has ended by now, so this request must not bring a second OnUnsubscribe.
        Timers.Unsubscribe(id);
        Assert.True(Timers.Contains(id));
        World.Pass(1);

        Assert.False(Timers.Contains(id));
        Assert.Equal((1, 1), (_ends.Count, _removals));
    }

    [Fact]
    public void Short_frames_tick_at_the_frequency_asked_for()
    {
        Timers.Subscribe(this, 16, out _, loop: false);

        for (var frame = 0; frame < 12; frame++)
            World.Pass(0.016);

        // A frame adds 0.016 / 16, or 1 in these units. After the first frame, ticks fall on the
        // first frame past each multiple of 0.03 seconds: 0.032, 0.064, 0.096 and so on. Counting
        // from the previous tick instead would give 1, 3, 5.
        Assert.Equal([1, 2, 4, 6, 8, 10, 12], _progress.Select(progress => Math.Round(progress * 1000)));
    }

    [Fact]
    public void A_listener_that_throws_is_logged_and_the_others_are_served()
    {
        Timers.Subscribe(this, 1, out _, loop: true);
        Timers.Subscribe(new TimerTests { _throws = true }, 1, out _, loop: true);

        World.Pass(1);
        World.Pass(0.5);

        Assert.Single(_ends);
        Assert.Single(World.Log.Lines);
    }

    /// <summary>
    /// NaN needs its own case because it makes every ordered comparison false, so a check for "zero
    /// or less" alone would let it through.
    /// </summary>
    [Theory, InlineData(0), InlineData(float.NaN)]
    public void A_loop_without_length_is_refused_and_logged_once(float duration)
    {
        Assert.False(Timers.Subscribe(this, duration, out _, loop: true));
        Assert.False(Timers.Subscribe(this, duration, out _, loop: true));

        Assert.Single(World.Log.Lines);
    }

    [Fact]
    public void A_removal_from_before_a_cleanup_does_not_hit_the_next_owner_of_the_id()
    {
        Timers.Subscribe(this, 1, out var id, loop: true);
        Timers.Unsubscribe(id);
        Timers.Cleanup();
        Timers.Subscribe(this, 1, out _, loop: true);

        Timers.EvaluateAt(_start.AddSeconds(1));

        Assert.Single(_ends);
    }

    [Fact]
    public void Time_stamps_cut_the_fraction_off()
    {
        Timers.MoveTo(TimerService.EPOCH.AddSeconds(100.9));

        Assert.Equal((100, 100_900), (Timers.GetUnixTimeStampInSeconds(), Timers.GetUnixTimeStampInMilliseconds()));
    }

    void ITimerListener.UpdateProgression(float progression) => _progress.Add(progression);

    /// <summary>
    /// The throw is evaluated before Add is called, so a throwing listener notes nothing.
    /// </summary>
    void ITimerListener.OnTimerEnded(ulong count, DateTime logicalFireTime) =>
        _ends.Add(_throws ? throw new InvalidOperationException() : (count, (logicalFireTime - _start).TotalSeconds));

    void ITimerListener.OnUnsubscribe() => _removals++;
}
