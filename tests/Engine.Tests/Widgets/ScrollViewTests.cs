/*
 * Drives a scroll list of twenty buttons through simulated input and checks where its content ends
 * up. The constructor builds the list and counts the clicks of all its buttons in one field, so
 * that a test can tell a drag from a click. Tests then press, drag, turn the wheel or move the
 * focus, let the host run for some time and read the content's position. One test leaves the host
 * out and advances the motion by itself; another nests a second view that passes its drags
 * outwards.
 */
using Engine.Drawing;
using Engine.Hosting;
using Engine.Interaction;
using Engine.Widgets;

namespace Engine.Tests.Widgets;

public sealed class ScrollViewTests : EngineTest
{
    /// <summary>
    /// The furthest scroll position: 20 rows of 100 make 2000, less the 400 that the view shows.
    /// </summary>
    private const float End = 1600;

    private static readonly Vector2 Middle = new(552, 310);

    private readonly ScrollView _view;
    private int _clicks;

    public ScrollViewTests()
    {
        var rows = string.Concat(Enumerable.Repeat("""<use template="plain/button" height="100"/>""", 20));
        _view = Show($"""<use template="plain/scroll-list" size="400"><with object="Content">{rows}</with></use>""")
            .GetInChildren<ScrollView>()!;
        foreach (var button in _view.Owner.GetAllInChildren<Button>())
            button.Clicked.Add(() => _clicks++);
    }

    private float Scrolled => _view.Content.Position.Y;

    [Fact]
    public void The_content_follows_a_drag_and_stays_if_the_hand_has_stopped()
    {
        // Holding still for half a second before the release lets the speed of the drag die away,
        // so the content rests at exactly 150. The 40 sideways are ignored.
        Host.Press(Middle);
        Host.MovePointer(Middle + new Vector2(40, 150));
        Host.Run(0.5);
        Host.Release();
        Host.Run(1);

        Assert.Equal(new Vector2(0, 150), _view.Content.Position);
        Assert.Equal(0, _clicks);
    }

    [Fact]
    public void A_fling_coasts_and_the_press_that_stops_it_is_no_click()
    {
        Host.Drag(Middle, Middle + new Vector2(0, 150));
        Host.Run(0.2);
        // This click lands while the content still coasts. It has to stop the motion at once and
        // must not reach the button below it.
        Host.Click(Middle);
        var stopped = Scrolled;
        Host.Run(1);

        Assert.InRange(stopped, 220, 400);
        Assert.Equal((stopped, 0), (Scrolled, _clicks));
    }

    /// <summary>
    /// Replays one flick, timed independently of frames, at several frame rates. At 4 frames a
    /// second the first frame ends at 0.25, so the whole flick arrives in it: the press with an age
    /// of 0.2, the release with 0.105. At 240 the same events are spread over many frames.
    /// </summary>
    [Theory]
    [InlineData(4)]
    [InlineData(12)]
    [InlineData(60)]
    [InlineData(240)]
    public void A_quick_flick_goes_equally_far_at_every_frame_rate(int framesPerSecond)
    {
        var events = new Queue<(double Time, HostEvent Event)>();
        for (var time = 0.05; time <= 0.14; time += 0.01)
        {
            var kind = events.Count == 0 ? HostEventKind.PointerDown : HostEventKind.PointerMoved;
            events.Enqueue((time, new(kind) { Position = Middle + new Vector2(0, 10 * events.Count) }));
        }
        events.Enqueue((0.145, new(HostEventKind.PointerUp) { Position = Middle + new Vector2(0, 90) }));

        for (var frame = 1; frame <= 3 * framesPerSecond; frame++)
        {
            var (now, due) = ((double)frame / framesPerSecond, new List<HostEvent>());
            // Takes all events that have happened by the end of this frame, oldest first; the
            // queue is filled in order of time, so the first one that is not yet due ends the
            // search.
            while (events.TryPeek(out var next) && next.Time <= now)
                due.Add(events.Dequeue().Event with { Age = now - next.Time });
            Host.SendInOneFrame(1.0 / framesPerSecond, [.. due]);
        }

        Assert.InRange(Scrolled, 420, 480);
    }

    [Fact]
    public void Beyond_an_end_it_resists_and_springs_back()
    {
        // Only part of the 200 shows, as the content is pulled beyond its beginning.
        Host.Drag(Middle, Middle - new Vector2(0, 200));
        Assert.InRange(Scrolled, -120, -50);

        Host.Run(1);
        Assert.Equal(0, Scrolled);
    }

    [Fact]
    public void With_hard_ends_it_never_passes_them()
    {
        _view.Elastic = false;
        // The normalized position is 1 at the top and 0 at the end, so 0.2 is 1280 scrolled. The
        // drag of 200 brings it to 1480 and coasting has to cover the rest, while the listener
        // checks each reported position on the way.
        _view.VerticalNormalizedPosition = 0.2f;
        _view.ValueChanged.Add(position => Assert.InRange(position.Y, 0, 1));

        Host.Drag(Middle, Middle + new Vector2(0, 200), frames: 4);
        Host.Run(2);

        Assert.Equal(End, Scrolled);
    }

    /// <summary>
    /// Covers the same 0.3 seconds in 6 and in 72 steps, from inside the range, at high speed
    /// towards the end, and from 80 outside it at rest.
    /// </summary>
    [Theory]
    [InlineData(0, 1000)]
    [InlineData(1200, 3000)]
    [InlineData(-80, 0)]
    public void Its_way_is_the_same_at_every_frame_rate(float from, float speed)
    {
        Assert.Equal(After(frames: 6), After(frames: 72), 0.5f);

        float After(int frames)
        {
            var (motion, position) = (new ScrollMotion { Velocity = speed }, from);
            for (var frame = 0; frame < frames; frame++)
                position = motion.Advance(position, new ScrollRange(0, End, 400), friction: 2.5f, 0.3f / frames);
            return position;
        }
    }

    [Fact]
    public void Notches_of_the_wheel_glide_add_up_and_stop_at_the_end()
    {
        Host.MovePointer(Middle);
        Host.TurnWheel(-Vector2.UnitY);
        Host.TurnWheel(-Vector2.UnitY);
        // Two notches have been turned, yet less than one step is covered: the wheel sets a goal
        // to glide to and does not jump.
        Assert.InRange(Scrolled, 1, _view.WheelStep);

        Host.Run(1);
        Assert.Equal(2 * _view.WheelStep, Scrolled);

        Host.TurnWheel(new Vector2(0, -100));
        Host.Run(1);
        Assert.Equal((End, 0), (Scrolled, _view.VerticalNormalizedPosition));
    }

    [Fact]
    public void A_move_by_code_is_told_once()
    {
        List<float> told = [];
        _view.ValueChanged.Add(position => told.Add(position.Y));
        // Lets the notifications of the first layout pass, so that only those of the move below
        // are counted. A position of 400 out of 1600 is told as 1 - 0.25 = 0.75.
        Host.Step();
        told.Clear();

        _view.Content.Position = new Vector2(0, End / 4);
        Host.Run(1);

        Assert.Equal([0.75f], told);
    }

    [Fact]
    public void Content_that_becomes_short_goes_back_to_the_side_of_its_pivot()
    {
        _view.VerticalNormalizedPosition = 0;
        // The two rows left are 200 high and fit into the view, so the old position at the end is
        // no longer possible.
        foreach (var row in _view.Content.Owner.Children.Skip(2))
            row.Destroy();
        Host.Run(2);

        Assert.Equal((0, 1), (Scrolled, _view.VerticalNormalizedPosition));
    }

    [Fact]
    public void The_focus_scrolls_what_it_reaches_into_view_and_rushes_past_nothing()
    {
        Host.Tap(Key.Tab, KeyModifiers.Shift);
        // With nothing focused, going backwards reaches the last row. The view is near the end at
        // once but not yet there; the remainder glides.
        Assert.InRange(Scrolled, End - 200, End - 1);
        Host.Run(1);

        Assert.Equal(_view.Content.Owner.Children[^1], Runtime.Focus.Current?.Owner);
        Assert.Equal(End, Scrolled);
    }

    [Fact]
    public void The_focus_reaches_what_a_bar_hides_at_the_foot_of_the_list_and_brings_it_up()
    {
        // The bar covers the lowest 150 of the view and ClearView leaves out the same strip.
        // Scrolled by 50, row 2 lies at 150 to 250 from the top, just above the bar, and row 3 at
        // 250 to 350, fully behind it.
        var bar = new SceneObject("Bar", _view.Owner);
        bar.Add<Box>();
        bar.Transform.Stretch(new Edges(0, 250, 0, 0));
        _view.ClearView = new SceneObject("ClearView", _view.Owner).Transform;
        _view.ClearView.Stretch(new Edges(0, 0, 0, 150));
        _view.Content.Position = new Vector2(0, 50);
        Host.Click(_view.Content.Owner.Children[2]);

        Host.Tap(Key.Tab);
        Host.Run(1);

        var hidden = _view.Content.Owner.Children[3];
        Assert.Equal(hidden, Runtime.Focus.Current?.Owner);
        Assert.True(hidden.Transform.WorldRect.Y > bar.Transform.WorldRect.Max.Y);
    }

    [Fact]
    public void A_view_inside_it_can_hand_a_drag_on()
    {
        var row = _view.Content.Owner.Children[1];
        row.Add(new Handing { Content = row.Find("Face")!.Transform, Vertical = false });

        Host.Drag(row.Transform.WorldRect.Center, row.Transform.WorldRect.Center + new Vector2(0, 100), frames: 5);

        Assert.True(Scrolled >= 100);
    }

    private sealed class Handing : ScrollView
    {
        /// <summary>
        /// The search starts at the parent, since this view handles drags too and would otherwise
        /// find itself.
        /// </summary>
        private SceneObject? Outer => Owner.Parent.NearestWith<IDragHandler>();

        public override void OnBeginDrag(PointerEvent pointer) =>
            Outer.Send(pointer, static (IDragHandler to, PointerEvent handed) => to.OnBeginDrag(handed));

        public override void OnDrag(PointerEvent pointer) =>
            Outer.Send(pointer, static (IDragHandler to, PointerEvent handed) => to.OnDrag(handed));
    }
}
