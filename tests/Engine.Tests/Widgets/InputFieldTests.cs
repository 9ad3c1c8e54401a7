using Engine.Hosting;
using Engine.Widgets;

namespace Engine.Tests.Widgets;

public sealed class InputFieldTests : EngineTest
{
    private readonly InputField _field;

    public InputFieldTests()
    {
        _field = Show("<use template='plain/input-field' name='Field' rect='100 100 400 76'/>").Children[0].Get<InputField>()!;
        Host.Click(_field.Owner);
    }

    /// <summary>
    /// Keys are written with ^ for Control and + for Shift; the result has the selection in brackets, or the caret as a bar.
    /// </summary>
    [Theory]
    [InlineData("glow oven", "Left Left Backspace", "glow o|en")]
    [InlineData("glow, oven", "^Left ^Left ^+Right", "[glow], oven")]
    [InlineData("glow oven ", "^Backspace", "glow |")]
    [InlineData("glow", "Home Backspace Delete End Delete", "low|")]
    [InlineData("glow", "+Left +Left Left", "gl|ow")]
    [InlineData("glow", "+Left +Left ^X Home ^V ^V", "owow|gl")]
    [InlineData("glow", "^A ^C Right ^V", "glowglow|")]
    [InlineData("a😀e\u0301", "Left +Left", "a[😀]e\u0301")]
    [InlineData("a👩‍🔧e\u0301", "Backspace Backspace", "a|")]
    [InlineData("one\r\ntwo\u0007\n", "", "one two|")]
    public void Keys_edit_as_in_any_other_program(string typed, string keys, string expected)
    {
        Host.Type(typed);
        foreach (var key in keys.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var modifiers = (key.Contains('^') ? KeyModifiers.Control : 0) | (key.Contains('+') ? KeyModifiers.Shift : 0);
            Host.Tap(Enum.Parse<Key>(key.TrimStart('^', '+')), modifiers);
        }

        var (value, selected) = (_field.Value, _field.SelectedText);
        Assert.Equal(expected, selected == "" ? value.Insert(_field.CaretIndex, "|") : value.Replace(selected, $"[{selected}]"));
    }

    [Fact]
    public void The_pointer_places_the_caret_and_selects()
    {
        Host.Type("fine glow oven");

        Host.Click(Before(1));
        Assert.Equal((1, ""), (_field.CaretIndex, _field.SelectedText));

        Host.Drag(Before(12), Before(2));
        Assert.Equal("ne glow ov", _field.SelectedText);

        Host.Click(Before(7));
        Host.Click(Before(7));
        Assert.Equal("glow", _field.SelectedText);
    }

    [Fact]
    public void The_limit_cuts_between_letters()
    {
        _field.CharacterLimit = 4;

        Host.Type("abc😀");
        Assert.Equal("abc", _field.Value);

        _field.Value = "lantern";
        Host.Type("x");
        Assert.Equal("lant", _field.Value);
    }

    [Fact]
    public void A_password_is_neither_shown_nor_copied()
    {
        _field.IsPassword = true;
        Host.Type("a 😀");
        Host.Tap(Key.A, KeyModifiers.Control);
        Host.Tap(Key.X, KeyModifiers.Control);

        Assert.Equal(("a 😀", "•••", ""), (_field.Value, _field.Label.Value, Host.Clipboard));
    }

    [Fact]
    public void A_composition_is_shown_but_is_no_part_of_the_value_until_it_is_done()
    {
        Host.Type("<b>");
        Host.Send(new HostEvent(HostEventKind.Composition) { Text = "hi" });
        Host.Tap(Key.Backspace);
        Assert.Equal(("<b>", "<b>hi"), (_field.Value, _field.Label.PlainText));

        Host.Type("灯");
        Assert.Equal(("<b>灯", "<b>灯"), (_field.Value, _field.Label.PlainText));
    }

    [Fact]
    public void A_long_line_scrolls_to_keep_the_caret_in_sight()
    {
        var window = _field.Label.Transform.Parent!.WorldRect;

        Host.Type(new string('m', 40));
        Assert.Equal(window.Max.X, Host.TextInputArea!.Value.Max.X, 0.1f);

        Host.Tap(Key.Home);
        Assert.Equal(window.X, Host.TextInputArea!.Value.X, 0.1f);
    }

    [Fact]
    public void It_tells_of_changes_from_either_side_of_enter_and_of_the_end()
    {
        List<string> told = [];
        _field.Changed.Add(text =>
        {
            told.Add(text);
            _field.Value = text.ToUpperInvariant();
        });
        _field.Submitted.Add(text => told.Add($"submitted {text}"));
        _field.EditEnded.Add(text => told.Add($"ended {text}"));
        Assert.True(_field.Placeholder!.Enabled);

        Host.Type("a");
        Host.Tap(Key.Enter);
        Host.Click(Vector2.Zero);
        Host.Type("b");

        Assert.Equal(["a", "A", "submitted A", "ended A"], told);
        Assert.Equal((null, false), (Host.TextInputArea, _field.Placeholder.Enabled));
    }

    private Vector2 Before(int character)
    {
        var label = _field.Label.Transform.WorldRect;
        return new Vector2(label.X + _field.Label.OffsetOf(character) + 1, label.Center.Y);
    }
}
