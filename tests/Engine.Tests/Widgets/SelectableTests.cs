/*
 * Checks how selectable widgets change state and how their looks follow. Telling, a button that
 * records the calls to its overrides, shows which states are reported and in what order. The Looks
 * markup gives each condition its own radius, so that a single number tells which condition has
 * won. The remaining tests cover the timing of blends and the messages for faulty looks.
 */
using Engine.Assets;
using Engine.Drawing;
using Engine.Widgets;

namespace Engine.Tests.Widgets;

public sealed class SelectableTests : EngineTest
{
    /// <summary>
    /// The authored radius is 1 and the conditions give 2 to 5. Inner has a button of its own, so
    /// its look belongs to that button and must not turn when the toggle is on.
    /// </summary>
    private const string Looks = """
        <object size="100">
          <Toggle/><Box radius="1"/><Look property="Box.Radius" highlighted="2" pressed="3" on="4" disabled="5"/>
          <object name="Mark" active="false"><Look property="Active" on="true"/></object>
          <object name="Inner"><Button/><Look property="Rotation" on="90"/></object>
        </object>
        """;

    private static readonly Vector2 Middle = new(552, 310);

    [Fact]
    public void A_subclass_hears_of_each_change_of_state()
    {
        var screen = Show("""<object size="100"><Box/><Telling/></object>""");
        var button = screen.GetInChildren<Telling>()!;
        var group = screen.Add<CanvasGroup>();
        var clicks = 0;
        button.Clicked.Add(() => clicks++);

        Host.Click(Middle);
        group.Interactable = false;
        Host.Click(Middle);
        group.Interactable = true;
        Host.Press(Middle);
        // Switching the button off in mid-press clears its state. The pointer leaves while it is
        // off, so it comes back as Normal, at once, and the later release makes no second click.
        // The click made while the group was not interactable leaves no trace either.
        button.Owner.ActiveSelf = false;
        Host.MovePointer(default);
        button.Owner.ActiveSelf = true;
        Host.Release();

        Assert.Equal(
            "Normal! Highlighted Pressed Highlighted Disabled Highlighted Pressed clear Normal!", string.Join(' ', button.Told));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_widget_that_is_switched_off_under_the_pointer_shows_nothing_more()
    {
        var button = Show("""<object size="100"><Box/><Telling/></object>""").GetInChildren<Telling>()!;
        Host.Press(Middle);

        button.Owner.ActiveSelf = false;
        Host.Step();

        Assert.Equal("clear", button.Told[^1]);
    }

    [Fact]
    public void Looks_follow_the_condition_that_counts_most_and_go_back_to_what_was_authored()
    {
        var toggle = Show(Looks).GetInChildren<Toggle>()!;
        var box = toggle.Owner.Get<Box>()!;

        // The pointer stays on the toggle after the release, so 4 shows that being on outweighs
        // being highlighted. Disabled then outweighs on, and with every condition gone the
        // authored 1 returns.
        After(() => Host.MovePointer(Middle), 2);
        After(() => Host.Press(Middle), 3);
        After(Host.Release, 4);
        Assert.True(toggle.Owner.Find("Mark")!.IsActive);
        Assert.Equal(0, toggle.Owner.Find("Inner")!.Transform.Rotation);
        After(() => toggle.Interactable = false, 5);
        After(() => Host.MovePointer(default), 5);
        After(() => (toggle.IsOn, toggle.Interactable) = (false, true), 1);

        void After(Action change, float radius)
        {
            change();
            // Gives the blend time to finish, as the radius is compared exactly.
            Host.Run(0.3);
            Assert.Equal(radius, box.Radius);
        }
    }

    [Fact]
    public void A_look_blends_in_real_time_but_not_in_the_frame_in_which_its_widget_appears()
    {
        var toggle = Show(Looks).GetInChildren<Toggle>()!;
        var box = toggle.Owner.Get<Box>()!;
        // Game time stands still from here, so a radius between 1 and 4 after three frames can
        // only come from real time.
        Time.Scale = 0;
        Host.Step();

        toggle.IsOn = true;
        Host.RunFrames(3);
        Assert.InRange(box.Radius, 1.1f, 3.9f);

        // Off and on again makes the widget appear anew in this frame. The radius must be 5
        // without another step of the host.
        toggle.Owner.ActiveSelf = false;
        toggle.Owner.ActiveSelf = true;
        toggle.Interactable = false;
        Assert.Equal(5, box.Radius);
    }

    [Theory]
    [InlineData("""property="Box.Colour" on="ink" """, "Did you mean \"Color\"?")]
    [InlineData("""property="Box.Color" on="inc" """, "Did you mean \"ink\"?")]
    public void A_wrong_look_is_an_error_of_its_file(string look, string expected) =>
        Assert.Contains(
            expected, Assert.Throws<ContentException>(() => Build($"<object><Box/><Look {look}/></object>")).Message);

    private sealed class Telling : Button
    {
        public List<string> Told { get; } = [];

        protected override void ShowState(SelectionState state, bool instant)
        {
            var told = $"{state}{(instant ? "!" : "")}";
            // Drops a repeat of the last entry, so the list holds changes and not calls. An
            // instant change carries a "!" and counts as different from a blended one.
            if (Told.Count == 0 || Told[^1] != told)
                Told.Add(told);
        }

        protected override void ClearStateInstantly()
        {
            Told.Add("clear");
            base.ClearStateInstantly();
        }
    }
}
