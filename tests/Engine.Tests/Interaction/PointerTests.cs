using Engine.Hosting;
using Engine.Interaction;

namespace Engine.Tests.Interaction;

public sealed class PointerTests : EngineTest
{
    private static readonly Vector2 OnKnob = new(552, 310), OnPad = new(700, 310), Outside = new(5, 5);

    private readonly List<string> _heard = [];
    private readonly SceneObject _pad, _knob;

    public PointerTests()
    {
        _pad = Show("""
            <object name="Pad" size="400"><Box/>
              <object name="Knob" size="100"><object stretch="all"><Box/></object></object>
            </object>
            """).Children[0];
        _knob = _pad.Children[0];
        _pad.Add(new Dragged(_heard));
        _knob.Add(new Pressed(_heard));
    }

    [Fact]
    public void A_press_that_strays_less_than_the_threshold_is_a_click()
    {
        Runtime.Pointer.DragThreshold = 20;
        Host.Drag(OnKnob, OnKnob + new Vector2(19, 0));
        Host.Click(OnKnob);

        AssertHeard("enter down potential up click1 down potential up click2");
    }

    [Fact]
    public void A_drag_takes_the_press_away()
    {
        Host.Drag(OnKnob, OnKnob + new Vector2(12, 0), frames: 2);

        AssertHeard("enter down potential up begin12 drag6 exit end enter");
    }

    [Fact]
    public void A_release_elsewhere_is_no_click()
    {
        _pad.Get<Dragged>()!.Enabled = false;
        Host.Drag(OnKnob, OnPad);

        AssertHeard("enter down exit up");
    }

    [Fact]
    public void A_long_press_comes_once_and_is_no_click()
    {
        Host.Press(OnKnob);
        Host.Run(2);
        Host.Release();

        AssertHeard("enter down potential long up");
    }

    [Fact]
    public void Things_that_move_under_a_still_pointer_are_entered_and_left()
    {
        Host.MovePointer(OnPad);
        _knob.Transform.WorldPosition = OnPad;
        Host.Step();
        Assert.Equal(CursorShape.Hand, Host.Cursor);

        _knob.ActiveSelf = false;
        Host.Step();
        Assert.Equal(CursorShape.Arrow, Host.Cursor);

        _knob.ActiveSelf = true;
        Host.Step();
        Host.Send(new(HostEventKind.PointerLeft));
        AssertHeard("enter exit enter exit");
    }

    [Fact]
    public void An_object_that_goes_in_the_middle_of_a_drag_leaves_nothing_stuck()
    {
        Host.Press(OnPad);
        Host.MovePointer(OnPad + new Vector2(30, 0));
        _pad.DestroyNow();
        Host.Step();

        Assert.False(Runtime.Pointer.IsDragging);
        Host.MovePointer(Outside);
        Host.Release();
        AssertHeard("potential begin30 drag30");
    }

    [Fact]
    public void Losing_the_window_ends_a_press_without_a_click()
    {
        Host.Press(OnKnob);
        Host.Send(new(HostEventKind.FocusLost));

        Assert.False(Input.IsPointerDown);
        Host.Release();
        AssertHeard("enter down potential up");
    }

    [Fact]
    public void A_handler_that_throws_is_logged_and_the_next_is_called()
    {
        _knob.Get<Pressed>()!.DestroyNow();
        _knob.Add<Thrower>();
        _knob.Add(new Pressed(_heard));

        Host.Click(OnKnob);

        Assert.Contains("/Pad/Knob", Assert.Single(TakeErrors()));
        Assert.Contains("click1", _heard);
    }

    [Fact]
    public void The_mouse_is_a_finger_for_those_who_ask()
    {
        List<TouchPhase?> phases = [];
        foreach (var act in (Action[])[
            () => Host.Press(Outside), () => Host.Step(), () => Host.MovePointer(OnPad), Host.Release, () => Host.Step()])
        {
            act();
            phases.Add(Input.Touches is [var touch] ? touch.Phase : null);
        }

        Assert.Equal([TouchPhase.Began, TouchPhase.Stationary, TouchPhase.Moved, TouchPhase.Ended, null], phases);
    }

    private void AssertHeard(string expected) => Assert.Equal(expected, string.Join(' ', _heard));

    private sealed class Pressed(List<string> heard)
        : Component, IHoverHandler, IPressHandler, IClickHandler, ILongPressHandler, ICursorSource
    {
        public void OnPointerEnter(PointerEvent pointer) => heard.Add("enter");
        public void OnPointerExit(PointerEvent pointer) => heard.Add("exit");
        public void OnPointerDown(PointerEvent pointer) => heard.Add("down");
        public void OnPointerUp(PointerEvent pointer) => heard.Add("up");
        public void OnClick(PointerEvent pointer) => heard.Add($"click{pointer.ClickCount}");
        public void OnLongPress(PointerEvent pointer) => heard.Add("long");
        public CursorShape? CursorAt(Vector2 position) => CursorShape.Hand;
    }

    private sealed class Dragged(List<string> heard) : Component, IDragHandler
    {
        public void OnPotentialDrag(PointerEvent pointer) => heard.Add("potential");
        public void OnBeginDrag(PointerEvent pointer) => heard.Add($"begin{pointer.Delta.X}");
        public void OnDrag(PointerEvent pointer) => heard.Add($"drag{pointer.Delta.X}");
        public void OnEndDrag(PointerEvent pointer) => heard.Add("end");
    }

    private sealed class Thrower : Component, IClickHandler
    {
        public void OnClick(PointerEvent pointer) => throw new InvalidOperationException();
    }
}
