using Engine.Hosting;
using Engine.Interaction;
using Engine.Typography;
using Engine.Widgets;

namespace Engine.Tests.Widgets;

/// <summary>The widgets that hold a value.</summary>
public sealed class ChoiceTests : EngineTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        var screen = Show("""
            <object name="Row" size="400 60"><ToggleGroup/><HorizontalGroup/>
              <use template="plain/radio" name="A" on="true"/><use template="plain/radio" name="B"/>
            </object>
            <use template="plain/radio" name="C" y="100"><Toggle group="#Row"/></use>
            """);
        var toggles = screen.GetAllInChildren<Toggle>().ToArray();
        foreach (var toggle in toggles)
            toggle.ValueChanged.Add(isOn => _heard.Add($"{toggle.Owner.Name}{(isOn ? '+' : '-')}"));

        Host.Click(toggles[0].Owner);
        Host.Click(toggles[1].Owner);
        toggles[2].IsOn = true;
        toggles[0].SetIsOnWithoutNotify(true);

        Assert.Equal(["A-", "B+", "B-", "C+"], _heard);
        Assert.Equal([true, false, false], toggles.Select(toggle => toggle.IsOn));
    }

    [Fact]
    public void A_slider_jumps_to_a_press_on_its_track_but_not_to_one_on_its_knob()
    {
        var slider = Show("""<use template="plain/slider" rect="100 100 400 64" value="0.5"/>""").GetInChildren<Slider>()!;
        var y = slider.Transform.WorldRect.Center.Y;

        Host.Click(new Vector2(320, y));
        Assert.Equal(0.5f, slider.Value);

        Host.Drag(new Vector2(320, y), new Vector2(420, y + 200));
        Assert.Equal(0.75f, slider.Value, 0.001f);
        Assert.Equal(400, slider.Handle!.WorldPosition.X, 0.01f);

        Host.Click(new Vector2(140, y));
        Host.Tap(Key.Right);
        Assert.Equal(0.15f, slider.Value, 0.001f);
        Assert.Equal(60, slider.Fill!.Size.X, 0.01f);
    }

    [Theory]
    [InlineData(3.4f, 3)]
    [InlineData(-1, 2)]
    [InlineData(float.PositiveInfinity, 10)]
    [InlineData(float.NaN, 2)]
    public void A_slider_keeps_to_its_range(float given, float expected) =>
        Assert.Equal(expected, new Slider { Min = 2, Max = 10, WholeNumbers = true, Value = given }.Value);

    [Fact]
    public void A_stepper_stops_at_its_ends()
    {
        var stepper = Show("""<use template="plain/stepper" value="2" min="1" max="3"/>""").GetInChildren<Stepper>()!;

        Host.Click(stepper.More.Owner);
        Host.Click(stepper.More.Owner);

        Assert.Equal((3, "3", false), (stepper.Value, stepper.Label.Value, stepper.More.Interactable));

        for (var click = 0; click < 3; click++)
            Host.Click(stepper.Less.Owner);

        Assert.Equal((1, "1", false), (stepper.Value, stepper.Label.Value, stepper.Less.Interactable));
        Assert.True(stepper.More.Interactable);
    }

    [Fact]
    public void A_dropdown_is_chosen_from_by_pointer_and_by_keys()
    {
        var dropdown = ShowDropdown("top");

        Host.Click(dropdown.Owner);
        Host.Run(0.5);
        Host.Click(dropdown.Popup.GetAllInChildren<Text>().Single(text => text.Value == "Three").Owner);
        Assert.Equal(("Three", false), (dropdown.Caption.Value, dropdown.IsOpen));

        foreach (var key in (Key[])[Key.Enter, Key.Up, Key.Enter])
            Host.Tap(key);
        Assert.Equal(["2", "1"], _heard);
        Assert.True(dropdown.HasFocus);
    }

    [Fact]
    public void What_closes_a_dropdown_does_nothing_else()
    {
        var dropdown = ShowDropdown("top");
        var behind = dropdown.Owner.Parent!.Find("Behind")!;
        behind.Get<Button>()!.Clicked.Add(() => _heard.Add("behind"));

        dropdown.Open();
        Host.Click(behind);
        Assert.False(dropdown.IsOpen);

        dropdown.Open();
        Host.Tap(Key.Escape);
        Assert.False(dropdown.IsOpen || Input.WasBackReleased);
        Assert.Empty(_heard);
    }

    [Fact]
    public void A_dropdown_at_the_bottom_of_the_screen_opens_upwards()
    {
        var dropdown = ShowDropdown("bottom");

        dropdown.Open();
        Host.Run(0.5);

        Assert.True(dropdown.List.Transform.WorldRect.Y > dropdown.Transform.WorldRect.Max.Y);
    }

    private Dropdown ShowDropdown(string anchor)
    {
        var dropdown = Show($"""
            <use template="plain/dropdown" anchor="{anchor}" options="One Two Three"/>
            <use template="plain/button" name="Behind" anchor="left"/>
            """).GetInChildren<Dropdown>()!;
        dropdown.ValueChanged.Add(index => _heard.Add($"{index}"));
        return dropdown;
    }
}
