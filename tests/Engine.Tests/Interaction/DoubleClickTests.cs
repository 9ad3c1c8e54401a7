/*
 * Tests that a quick second click or Enter does not trigger something that has only just taken the
 * place of the first target. Two buttons lie on top of each other and count their clicks; in most
 * tests the upper one hides itself when clicked and so uncovers the lower. Time passes only as the
 * tests run the host, which makes the pauses exact. Other tests cover the limits of the rule: an
 * unchanged button, another place and focus moved by a key.
 */
using Engine.Hosting;
using Engine.Widgets;

namespace Engine.Tests.Interaction;

/// <summary>Two buttons at one place, of which one shows: the upper one goes when it is clicked.</summary>
public sealed class DoubleClickTests : EngineTest
{
    private static readonly Vector2 Place = new(552, 310);

    private readonly Button _upper, _lower;
    private int _upperClicks, _lowerClicks;

    public DoubleClickTests()
    {
        // The later sibling is drawn on top, so Upper takes the first click.
        var buttons = Show("""
            <object name="Lower" size="200"><Box/><Button/></object>
            <object name="Upper" size="200"><Box/><Button/></object>
            """).Children;
        (_lower, _upper) = (buttons[0].Get<Button>()!, buttons[1].Get<Button>()!);
        _lower.Clicked.Add(() => _lowerClicks++);
        _upper.Clicked.Add(() => _upperClicks++);
    }

    [Theory]
    [InlineData(0.02, 0)]
    [InlineData(0.15, 0)]
    [InlineData(0.3, 0)]
    [InlineData(0.43, 0)]
    [InlineData(0.6, 1)]
    public void The_second_half_of_a_double_click_is_not_for_what_has_just_appeared(double pause, int expected)
    {
        _upper.Clicked.Add(() => _upper.Owner.ActiveSelf = false);

        Host.Click(Place);
        Host.Run(pause);
        Host.Click(Place);

        Assert.Equal((1, expected), (_upperClicks, _lowerClicks));
    }

    /// <summary>
    /// In the first three cases no time passes before the long frame, so Lower was not yet on view,
    /// and even a click after 2.5 seconds is not for it. With 0.3 seconds on view, a click 0.7
    /// later comes after a full second and counts, but one 0.1 later is too early.
    /// </summary>
    [Theory]
    [InlineData(0, 0.2, 0)]
    [InlineData(0, 0.7, 0)]
    [InlineData(0, 2.5, 0)]
    [InlineData(0.3, 0.1, 0)]
    [InlineData(0.3, 0.7, 1)]
    public void A_click_that_has_waited_for_a_long_frame_is_for_what_could_be_seen_when_it_was_made(
        double seen, double pause, int expected)
    {
        _upper.Clicked.Add(() => _upper.Owner.ActiveSelf = false);

        Host.Click(Place);
        Host.Run(seen);
        // Age counts back from the end of the frame: with a pause of 0.7 the click is 2.3 seconds
        // old when the frame of 3 seconds handles it.
        Host.SendInOneFrame(3,
            new(HostEventKind.PointerDown) { Position = Place, Age = 3 - pause },
            new(HostEventKind.PointerUp) { Position = Place, Age = 3 - pause });

        Assert.Equal((1, expected), (_upperClicks, _lowerClicks));
    }

    /// <summary>As happens when the player is quick or a frame is slow.</summary>
    [Fact]
    public void Clicks_that_go_down_and_up_in_one_frame_are_not_for_what_has_just_appeared_either()
    {
        _upper.Clicked.Add(() => _upper.Owner.ActiveSelf = false);

        for (var click = 0; click < 2; click++)
        {
            Host.SendInOneFrame(HeadlessHost.FrameTime,
                new(HostEventKind.PointerDown) { Position = Place }, new(HostEventKind.PointerUp) { Position = Place });
        }

        Assert.Equal((1, 0), (_upperClicks, _lowerClicks));
    }

    [Theory]
    [InlineData(0.06)]
    [InlineData(0.2)]
    public void Whoever_goes_on_clicking_is_heard_once_it_has_been_there_for_half_a_second(double pause)
    {
        _upper.Clicked.Add(() => _upper.Owner.ActiveSelf = false);

        // The first click hides Upper; those that follow within half a second find Lower and are
        // ignored.
        for (var end = Time.RealSinceStart + 0.5; Time.RealSinceStart < end; Host.Run(pause))
            Host.Click(Place);
        Assert.Equal(0, _lowerClicks);

        Host.Run(0.1);
        // The last ignored click is less than half a second old here, so ignored clicks must not
        // start the wait again. Once Lower is accepted, a fast pair counts twice.
        Host.Click(Place);
        Host.Click(Place);
        Assert.Equal(2, _lowerClicks);
    }

    [Fact]
    public void A_button_that_stays_the_same_takes_every_click_however_fast()
    {
        // No time is left between the clicks, yet none is dropped, because nothing has changed
        // under the pointer.
        for (var click = 0; click < 20; click++)
            Host.Click(Place);

        Assert.Equal(20, _upperClicks);
    }

    [Fact]
    public void A_button_that_now_does_something_else_does_not_do_it_for_the_same_double_click()
    {
        Host.Click(Place);
        Runtime.Pointer.NoteChange();
        Host.Click(Place);
        Assert.Equal(1, _upperClicks);

        // The press comes before the change and the release after it, so the click must not count,
        // although the last one is more than half a second ago.
        Host.Press(Place);
        Host.Run(0.6);
        Runtime.Pointer.NoteChange();
        Host.Release();
        Assert.Equal(1, _upperClicks);

        // Also if both happen in one frame.
        Host.Run(1);
        Host.Press(Place);
        Runtime.Pointer.NoteChange();
        Host.Release();
        Assert.Equal(1, _upperClicks);

        Host.Run(1);
        Host.Click(Place);
        Assert.Equal(2, _upperClicks);

        _upper.Select();
        Host.Tap(Key.Enter);
        // The first Enter has counted as the third click; after the change the second must do
        // nothing.
        Runtime.Pointer.NoteChange();
        Host.Tap(Key.Enter);
        Assert.Equal(3, _upperClicks);
    }

    [Fact]
    public void A_click_elsewhere_is_never_taken_for_the_second_half()
    {
        _upper.Clicked.Add(() => _upper.Owner.ActiveSelf = false);

        Host.Click(Place);
        // 50 units aside, the click still lands on Lower and counts at once: the rule needs the
        // same place as well as a short time.
        Host.Click(Place + new Vector2(50, 0));

        Assert.Equal(1, _lowerClicks);
    }

    [Fact]
    public void Enter_twice_is_a_double_click_too()
    {
        _lower.Transform.LocalPosition = new Vector2(300, 0);
        Host.Step();
        // Here code moves the focus in answer to the first Enter, so the second one, 0.15 seconds
        // later, was not meant for Lower.
        _upper.Clicked.Add(_lower.Select);
        _upper.Select();

        Host.Tap(Key.Enter);
        Host.Run(0.15);
        Host.Tap(Key.Enter);
        Assert.Equal((1, 0), (_upperClicks, _lowerClicks));

        Host.Run(0.6);
        Host.Tap(Key.Enter);
        Assert.Equal(1, _lowerClicks);
    }

    [Fact]
    public void The_second_Enter_of_a_field_is_not_for_the_button_that_the_first_has_brought_up()
    {
        var field = Show("""<use template="kit/input-field" y="-200"/>""").Children[0].Get<InputField>()!;
        // Submitting the field selects Upper, which must then wait as if it had just appeared.
        field.Submitted.Add(_ => _upper.Select());
        field.Select();

        Host.Tap(Key.Enter);
        Host.Run(0.15);
        Host.Tap(Key.Enter);
        Assert.Equal(0, _upperClicks);

        Host.Run(0.6);
        Host.Tap(Key.Enter);
        Assert.Equal(1, _upperClicks);
    }

    [Fact]
    public void Enter_is_meant_for_what_a_key_has_just_moved_the_focus_to()
    {
        _lower.Transform.LocalPosition = new Vector2(300, 0);
        Host.Step();
        _upper.Select();

        Host.Tap(Key.Enter);
        // Unlike focus moved by code, Tab is the player's own choice, so the next Enter counts
        // without any pause.
        Host.Tap(Key.Tab);
        Host.Tap(Key.Enter);

        Assert.Equal((1, 1), (_upperClicks, _lowerClicks));
    }
}
