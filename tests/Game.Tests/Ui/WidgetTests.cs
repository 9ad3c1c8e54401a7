/*
 * Tests small widgets one by one: fill bars, tween sequences, countdowns, number tickers, drags
 * across nested lists and swipes. Most build their object from a snippet of markup, act on it, let
 * the host run for a set time and read what is shown. The gesture tests send pointer input through
 * the host instead, and collect what the handlers hear in a list.
 */
using Engine;
using Engine.Drawing;
using Engine.Hosting;
using Engine.Typography;
using Engine.Widgets;
using Game.Framework;
using Game.IdleScreen;
using Game.Serialization;
using Game.Ui;

namespace Game.Tests.Ui;

public sealed class WidgetTests : CanvasTest
{
    [Fact]
    public void A_fill_skips_small_steps_but_reaches_its_ends()
    {
        // Each step is compared with the value shown last: 0.505 is too near 0.5 and is skipped,
        // while 0.51 is far enough. The step from 0.995 to 1 is just as small as the skipped one,
        // but must show or the bar would never look full.
        var bar = Show("""<use template="kit/bar"><UIMaterialFill/></use>""");
        (float, float)[] steps = [(0.5f, 0.5f), (0.505f, 0.5f), (0.51f, 0.51f), (0.995f, 0.995f), (1, 1)];
        foreach (var (amount, shown) in steps)
        {
            bar.Get<UIMaterialFill>()!.SetFill(amount);
            Assert.Equal(shown, bar.Get<Slider>()!.Value);
        }
    }

    [Fact]
    public void A_fill_maps_its_range_onto_a_material_of_its_own()
    {
        var bar = Show("""
            <object><Image material="materials/bar"/><UIMaterialFill normalizedRangeValues="0.2 0.8"/></object>
            """);
        // The amount is limited to 1 and then mapped onto 0.2 to 0.8, which gives 0.8.
        bar.Get<UIMaterialFill>()!.SetFill(1.5f);
        Assert.Equal(0.8f, bar.Get<Image>()!.Material!.GetFloat("_SecondaryShapeFill"));
        // Writing to the shared asset would change whatever else uses that material.
        Assert.NotSame(Runtime.Assets.Load<Material>("materials/bar"), bar.Get<Image>()!.Material);
    }

    /// <summary>
    /// Without a reset the first run is completed at 20 and the second adds 10 more, giving 30.
    /// With a reset each run returns to 10 when it completes.
    /// </summary>
    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 10)]
    public void A_sequencer_that_is_played_again_finishes_first(bool resets, float y)
    {
        var sequencer = Show($"""
            <object y="10"><CanvasGroup/>
              <QZSequencer resetOnComplete="{(resets ? "true" : "false")}"><tweenList>
                <step animationType="local-move" endValueV3="0 10 0" relativeValue="true" delay="1"/>
                <step animationType="fade" stepType="with-previous" duration="0.5" delay="9"/>
                <step animationType="scale" isActive="false"/>
              </tweenList></QZSequencer>
            </object>
            """).Get<QZSequencer>()!;
        // The total is the move with its delay of 1. Neither the inactive step nor the delay of 9
        // counts, as the fade starts along with the step before it.
        Assert.Equal(2, sequencer.PlaySequence().Duration);
        Host.Run(0.75);
        // The move is still waiting out its delay, while the fade of 0.5 seconds is over.
        Assert.Equal((10, 0), (sequencer.Transform.Position.Y, sequencer.Owner.Get<CanvasGroup>()!.Alpha));

        sequencer.PlaySequence();
        Host.Run(3);
        Assert.Equal(y, sequencer.Transform.Position.Y);
    }

    [Fact]
    public void The_end_of_a_countdown_may_set_the_next()
    {
        ProvideComponent<CoroutineService>();
        var timer = Show("""<object><Text/><SimpleTimerDisplay valueText="#"/></object>""").Get<SimpleTimerDisplay>()!;
        var ends = 0;
        // The inner call comes from within the timer's own end, so the timer must not clear its
        // state after the callback, or it would wipe out the new countdown. The 60.5 seconds are
        // counted from that moment.
        timer.Set(Timestamp.FromOffset(1.9f), () => timer.Set(Timestamp.FromOffset(60.5f), () => ends++));
        Assert.Equal("00:00:01", timer.valueText!.Value);

        Host.Run(2.5);
        Assert.Equal("00:01:00", timer.valueText.Value);
        Host.Run(70, step: 0.25);
        // Each end is reported once, and the text is emptied when no countdown follows.
        Assert.Equal(("", 1), (timer.valueText.Value, ends));
    }

    /// <remarks>A sentence such as "Starts in 1s" would end too soon.</remarks>
    [Theory]
    [InlineData(180_100, "2d 2h", "2d")]
    [InlineData(61, "1m 1s", "1m")]
    [InlineData(0, "1s", "1s")]
    public void A_countdown_in_words_says_something_also_in_its_last_second(int seconds, string countdown, string largestUnit) =>
        Assert.Equal((countdown, largestUnit), (TimeFormatters.Countdown(seconds), TimeFormatters.LargestUnit(seconds)));

    /// <summary>
    /// A change of about 5 percent counts up over the second, one of 1.25 percent jumps at once,
    /// and one of 0.4 percent leaves the old text, even though 1,240,000 would read 1.24 M. From 0
    /// to 1 it counts.
    /// </summary>
    [Theory]
    [InlineData(1_234_567, 1_300_000, "1.23 M", "1.30 M")]
    [InlineData(1_234_567, 1_250_000, "1.25 M", "1.25 M")]
    [InlineData(1_234_567, 1_240_000, "1.23 M", "1.23 M")]
    [InlineData(0, 1, "0", "1")]
    public void A_ticker_counts_jumps_or_stays_by_the_size_of_the_change(double from, double to, string atOnce, string later)
    {
        var label = Show("<object><Text/></object>").Get<Text>()!;
        new IdleCurrencyTextNumberTicker(label, from).AnimateTo(to, 1);
        Assert.Equal(atOnce, label.Value);
        Host.Run(1.1);
        Assert.Equal(later, label.Value);
    }

    [Fact]
    public void Counting_and_breathing_allocate_nothing()
    {
        var label = Show("""
            <object size="600 80">
              <Text style="hero running"/><UIAnimator stateMachineData="states/inviting" rectTarget="#"/>
              <VexorButton statePrefix="full"/>
            </object>
            """).Get<Text>()!;
        var ticker = new RatioIdleCurrencyTicker(label, 2e6, "9.00 M");
        // A first count runs before the measurement, so that whatever is allocated once is already
        // there.
        ticker.AnimateTo(4e6, 1);
        Host.Run(2);
        ticker.AnimateTo(8e6, 1);
        Assert.Equal(0, Allocations.Of(() => Host.RunFrames(70)));
        // The final text proves that the count was at work, and ended, within the measured frames.
        Assert.Equal("8.00 M/9.00 M", label.Value);
    }

    /// <summary>
    /// The list scrolls vertically, so it keeps upright and diagonal drags, and passes a sideways
    /// one to the nearest handler around it; the other view passes it to both.
    /// </summary>
    [Theory]
    [InlineData("ScrollRectExBeCareful", 120, 10, "Inner")]
    [InlineData("ScrollRectExBeCareful", 10, 120, "")]
    [InlineData("ScrollRectExBeCareful", 120, 120, "")]
    [InlineData("ScrollableSelectableHandler", 120, 10, "Inner Outer")]
    public void A_drag_across_a_list_goes_to_those_around_it(string view, float x, float y, string hearers)
    {
        var outer = Show($"""
            <object name="Outer"><DragHandler/><object name="Inner"><DragHandler/>
              <object size="900"><Box/><{view} content="#Content"/><object name="Content" size="900 5000"/></object>
            </object></object>
            """);
        var heard = new List<string>();
        foreach (var handler in outer.GetAllInChildren<DragHandler>())
            handler.onEndDragEvent.Add(() => heard.Add(handler.Owner.Name));

        Host.Step();
        Host.Drag(new Vector2(500, 300), new Vector2(500 + x, 300 + y));
        Assert.Equal(hearers, string.Join(' ', heard));
        // Either the list moved or a handler heard the drag, never both.
        Assert.Equal(hearers == "", outer.GetInChildren<ScrollView>()!.Content.Position.Y != 0);
    }

    /// <summary>
    /// A slant of 150 to 260 still counts as straight, but 200 to 200 has no clear direction. A
    /// distance of 30 is too short, and 30 frames are too slow. Down is negative y.
    /// </summary>
    [Theory]
    [InlineData(300, 0, 4, SwipeDirection.Right)]
    [InlineData(-260, 150, 4, SwipeDirection.Left)]
    [InlineData(150, -260, 4, SwipeDirection.Down)]
    [InlineData(200, 200, 4, null)]
    [InlineData(30, 0, 1, null)]
    [InlineData(200, 0, 30, null)]
    public void A_swipe_is_long_quick_and_straight(float x, float y, int frames, SwipeDirection? expected)
    {
        var heard = HearSwipes();
        Host.Drag(new Vector2(500, 300), new Vector2(500 + x, 300 + y), frames);
        Assert.Equal(expected, heard.SingleOrDefault());
    }

    [Fact]
    public void A_swipe_may_lie_between_two_frames()
    {
        var heard = HearSwipes();
        // Both events arrive in one frame, and their ages put them 0.1 seconds apart. Timing by
        // frames could not tell how long the swipe took.
        Host.SendInOneFrame(0.25,
            new(HostEventKind.PointerDown) { Position = new Vector2(500, 300), Age = 0.15 },
            new(HostEventKind.PointerUp) { Position = new Vector2(620, 300), Age = 0.05 });
        Host.Step(0.25);
        Assert.Equal([SwipeDirection.Right], heard);
    }

    /// <summary>
    /// The elements are nullable so that SingleOrDefault gives null when nothing was heard, and not
    /// the first direction of the enum. It also throws if one drag is reported twice.
    /// </summary>
    private List<SwipeDirection?> HearSwipes()
    {
        var (detector, heard) = (new SwipeDetector(), new List<SwipeDirection?>());
        detector.Swipe += direction => heard.Add(direction);
        Spawn<CoroutineService>().StartRoutine(Poll());
        return heard;

        System.Collections.IEnumerator Poll()
        {
            while (true)
            {
                detector.Update();
                yield return null;
            }
        }
    }
}
