using Engine.Drawing;
using Engine.Hosting;
using Engine.Interaction;
using Engine.Widgets;

namespace Engine.Tests.Interaction;

public sealed class KeyboardTests : EngineTest
{
    private readonly SceneObject _screen;
    private int _clicks;

    public KeyboardTests()
    {
        _screen = Show("""
            <use template="plain/button" name="A" rect="0 0 200 90"/>
            <use template="plain/button" name="B" rect="300 0 200 90"><Button interactable="false"/></use>
            <use template="plain/button" name="C" rect="600 0 200 90"/>
            <use template="plain/button" name="D" rect="0 300 200 90"/>
            <object name="Dialog" stretch="all" active="false"><Box/><use template="plain/button" name="E"/></object>
            """);
        _screen.Find("A")!.Get<Button>()!.Clicked.Add(() => _clicks++);
    }

    private static string? Focused => Runtime.Focus.Current?.Owner.Name;

    [Theory]
    [InlineData("Tab Tab Tab Tab", "A C D A")]
    [InlineData("Right Right Right Left Down Up", "A C C A D A")]
    public void The_focus_passes_over_what_is_disabled(string keys, string expected) =>
        Assert.Equal(expected, string.Join(' ', keys.Split(' ').Select(key =>
        {
            Host.Tap(Enum.Parse<Key>(key));
            return Focused;
        })));

    [Fact]
    public void Shift_goes_backwards()
    {
        Host.Tap(Key.Tab, KeyModifiers.Shift);

        Assert.Equal("D", Focused);
    }

    [Fact]
    public void The_focus_shows_only_while_the_keyboard_is_used()
    {
        Host.Click(_screen.Find("A")!);
        Assert.False(_screen.Find("A/FocusRing")!.IsActive);

        Host.Tap(Key.Tab);
        Assert.True(_screen.Find("C/FocusRing")!.IsActive);

        Host.Click(_screen.Find("C")!);
        Assert.False(_screen.Find("C/FocusRing")!.IsActive);

        Host.Tap(Key.Enter);
        Assert.True(_screen.Find("C/FocusRing")!.IsActive);
    }

    [Fact]
    public void Enter_and_space_click_once_however_long_they_are_held()
    {
        Host.Tap(Key.Tab);
        Host.Tap(Key.Space);
        Host.Send(new(HostEventKind.KeyDown) { Key = Key.Enter });
        Host.Send(new(HostEventKind.KeyDown) { Key = Key.Enter, IsRepeat = true });
        Assert.Equal(SelectionState.Pressed, _screen.Find("A")!.Get<Button>()!.State);

        Host.Send(new(HostEventKind.KeyUp) { Key = Key.Enter });
        Assert.Equal(2, _clicks);
    }

    [Fact]
    public void A_key_that_is_released_in_another_window_leaves_nothing_pressed()
    {
        Host.Tap(Key.Tab);
        Host.Send(new(HostEventKind.KeyDown) { Key = Key.Space });
        Host.Send(new(HostEventKind.FocusLost));

        Assert.Equal((SelectionState.Highlighted, 0), (_screen.Find("A")!.Get<Button>()!.State, _clicks));
    }

    [Fact]
    public void What_a_dialog_covers_is_out_of_reach()
    {
        Host.Click(_screen.Find("A")!);
        _screen.Find("Dialog")!.ActiveSelf = true;

        Host.Tap(Key.Enter);
        Host.Tap(Key.Tab);
        Host.Tap(Key.Tab);

        Assert.Equal((1, "E"), (_clicks, Focused));
    }

    [Fact]
    public void Enter_presses_nothing_that_nobody_has_chosen()
    {
        for (var press = 0; press < 3; press++)
        {
            Host.Tap(Key.Enter);
            Host.Run(1);
        }

        Assert.Equal(0, _clicks);
    }

    [Fact]
    public void What_is_locked_for_a_moment_keeps_the_focus_but_hears_no_keys()
    {
        Host.Tap(Key.Tab);
        var group = _screen.Add<CanvasGroup>();
        group.Interactable = false;
        Host.Tap(Key.Enter);
        Assert.Equal(("A", 0), (Focused, _clicks));

        group.Interactable = true;
        Host.Tap(Key.Enter);
        Assert.Equal(1, _clicks);
    }

    /// <summary>"+" opens a dialog or shows a button, "-" closes or hides it. After each step there is time to settle.</summary>
    [Theory]
    [InlineData("Tab Tab +Dialog", "E")]
    [InlineData("Tab Tab +Dialog -Dialog", "C")]
    [InlineData("Tab Tab +Dialog Tab -Dialog", "C")]
    [InlineData("Tab Tab +Dialog Tab +Second Tab -Dialog -Second", "C")]
    [InlineData("Tab Tab +Second Tab -C -Second", "A")]
    [InlineData("+Second Tab -Second Tab +Second -Second", "A")]
    [InlineData("Tab -A", "D")]
    public void The_focus_follows_into_a_dialog_and_returns_to_where_it_was_or_to_the_nearest_place(string steps, string expected)
    {
        var other = Show("<object name='Second' stretch='all' active='false'><Box/><use template='plain/button' name='F'/></object>");
        foreach (var step in steps.Split(' '))
        {
            if (step == "Tab")
                Host.Tap(Key.Tab);
            else
                (_screen.Find(step.AsSpan(1)) ?? other.Find(step.AsSpan(1)))!.ActiveSelf = step[0] == '+';
            Host.Run(0.5);
        }

        Assert.Equal((expected, true), (Focused, Runtime.Focus.Current!.Owner.Find("FocusRing")!.IsActive));
    }

    [Fact]
    public void Back_is_the_frame_in_which_escape_is_released()
    {
        Host.Send(new(HostEventKind.KeyDown) { Key = Key.Escape });
        Assert.Equal((true, false), (Input.WasPressed(Key.Escape), Input.WasBackReleased));

        Host.Send(new(HostEventKind.KeyUp) { Key = Key.Escape });
        Assert.True(Input.WasBackReleased);

        Host.Step();
        Assert.False(Input.WasBackReleased);
    }
}
