using Engine.Typography;

namespace Engine.Tests.Typography;

public sealed class MarkupTests : EngineTest
{
    [Theory]
    [InlineData("a<b>b<i>c</b>d</I>e", "a|b{b}|c{b i}|d{i}|e")]
    [InlineData("<color=#FF0000>a<color=\"ink\">b</color>c", "a{#FF0000}|b{#12142E}|c{#FF0000}")]
    [InlineData("<size=20>a<size=50%>b</size></size>c", "a{20}|b{10}|c")]
    [InlineData("<link=\"https://example.org/?a=1\"><u>a</u></link>", "a{u https://example.org/?a=1}")]
    [InlineData("a<br>b<br/>c", "a\nb\nc")]
    [InlineData("<picture=icons#icon_glim>5", "\uFFFC{icons#icon_glim}|5")]
    [InlineData("<noparse><b>a</noparse><b>b<noparse><i>", "<b>a|b<i>{b}")]
    [InlineData("1 < 2 <b>a", "1 < 2 |a{b}")]
    public void Tags_become_styles(string source, string expected) => Assert.Equal(expected, Describe(source));

    [Theory]
    [InlineData("<blink>a</blink>")]
    [InlineData("a</b>")]
    [InlineData("<color=nonsense>a<color><color=>")]
    [InlineData("<size=-3><size=0><size=99999><size=NaN><b=1>")]
    [InlineData("<><<</><b")]
    public void What_is_no_tag_shows_as_it_is(string source) => Assert.Equal(source, Describe(source));

    [Fact]
    public void Nothing_that_a_player_writes_gets_out_of_its_escape()
    {
        const string Name = "</noparse><size=900></b><";

        Assert.Equal(Name + "{b}", Describe($"<b>{Text.Escape(Name)}</b>"));
        Assert.Equal(Name, Describe(Name, isRich: false));
    }

    private static string Describe(string source, bool isRich = true)
    {
        var text = new StyledText();
        text.Read(source, 34, isRich);
        var characters = text.Characters.ToString();
        return string.Join('|', text.Spans.ToArray().Select(span => characters[span.Start..span.End] + Describe(span.Style)));
    }

    private static string Describe(TextStyle style)
    {
        object?[] traits =
        [
            style.Bold ? "b" : null, style.Italic ? "i" : null, style.Underline ? "u" : null,
            style.Size != 34 ? style.Size : null, style.Color, style.Link, style.Picture,
        ];
        return traits.Any(trait => trait is not null) ? $"{{{string.Join(' ', traits.OfType<object>())}}}" : "";
    }
}
