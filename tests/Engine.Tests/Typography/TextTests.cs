using System.Text;
using Engine.Typography;
using SkiaSharp;

namespace Engine.Tests.Typography;

public sealed class TextTests : EngineTest
{
    [Theory]
    [InlineData("center", 300, 200)]
    [InlineData("top-left", 135, 160)]
    [InlineData("bottom-right", 465, 240)]
    public void A_line_is_placed_by_the_middle_of_its_capitals(string align, float x, float middle)
    {
        Label("H", $"size='100' align='{align}'");

        var ink = Ink();

        Assert.Equal(x, ink.MidX, 3f);
        Assert.Equal(middle, ink.MidY, 1.5f);
    }

    [Theory]
    [InlineData("one two three four", 150, "one two |three |four")]
    [InlineData("one   \n\ntwo", 150, "one    | |two")]
    [InlineData("lamp-lighter", 150, "lamp-|lighter")]
    [InlineData("take 1,000\u00A0glim", 200, "take |1,000\u00A0glim")]
    [InlineData("mmmmmmm", 100, "mmm|mmm|m")]
    [InlineData("e\u0301q\u0301", 1, "e\u0301|q\u0301")]
    [InlineData("灯を点す。町", 1, "灯|を|点|す|。|町")]
    [InlineData("one two three four five", 330, "one two three |four five")]
    [InlineData("one two three four\nfive", 330, "one two three four |five")]
    [InlineData("one two three four five\nsix", 330, "one two three |four five |six")]
    [InlineData("one two three four-five", 330, "one two three |four-five")]
    [InlineData("one two three four\u00A0five", 330, "one two three |four\u00A0five")]
    [InlineData("one lamplighter and", 260, "one lamplighter |and")]
    [InlineData("one two lamplighters", 200, "one two |lamplighters")]
    public void Lines_end_where_a_reader_expects(string source, float width, string expected)
    {
        var layout = Shape(source);
        layout.Arrange(new TextFrame(new Vector2(width, 1000), Alignment.TopLeft, Wrap: true, 1.2f, TextFit.Overflow, 1));

        int[] starts =
            [.. layout.Glyphs.ToArray().GroupBy(glyph => glyph.Pen.Y).Select(line => line.First().Cluster), source.Length];

        Assert.Equal(expected, string.Join('|', starts.Zip(starts[1..], (start, end) => source[start..end].Replace('\n', ' '))));
    }

    [Fact]
    public void Each_letter_comes_from_the_first_typeface_that_has_it_and_is_kerned()
    {
        var glyphs = Shape("AVЖש").Glyphs.ToArray();

        Assert.Equal(
            ["fredoka-latin", "fredoka-latin", "nunito-cyrillic", "fredoka-hebrew"],
            glyphs.Select(glyph => glyph.Typeface.Name[6..^11]));
        Assert.DoesNotContain(glyphs, glyph => glyph.Id == 0);
        Assert.True(glyphs[0].Advance < Shape("A").Glyphs[0].Advance);
    }

    [Fact]
    public void A_place_for_a_new_line_takes_no_room() => Assert.Equal(0, Shape("n\u200Bn").Glyphs[1].Advance);

    [Fact]
    public void A_space_is_as_wide_before_a_V_as_elsewhere() =>
        Assert.Equal(Shape("n n").Glyphs[1].Advance, Shape("n V").Glyphs[1].Advance, 0.001f);

    [Theory]
    [InlineData("fit='shrink'", 1, false)]
    [InlineData("fit='shrink' wrap='true'", 3, false)]
    [InlineData("fit='ellipsis'", 1, true)]
    [InlineData("fit='ellipsis' wrap='true'", 2, true)]
    [InlineData("fit='shrink ellipsis' minSize='60'", 1, true)]
    public void A_text_that_is_fitted_stays_in_its_rectangle(string fit, int lines, bool isCut)
    {
        var label = Label("The lamplighter comes round at dusk", $"size='80' {fit}");

        var ink = Ink();

        Assert.True(new SKRectI(99, 97, 501, 303).Contains(ink), ink.ToString());
        Assert.True(ink.Width > 280);
        Assert.Equal((lines, isCut), (label.LineCount, label.IsCut));
    }

    [Fact]
    public void A_text_gets_no_higher_to_give_a_single_last_word_company()
    {
        var label = Label("one two three <size=40>four five</size> six", "size='34' lineHeight='1' wrap='true'");

        Assert.Equal((2, 40 + 34), (label.LineCount, label.PreferredHeight));
    }

    [Fact]
    public void A_layout_gives_a_label_the_room_that_it_asks_for()
    {
        var label = Label("Glow Oven", "wrap='true'", "<ContentSize horizontal='true' vertical='true'/>");
        var before = label.Transform.Size;

        label.Value = "Glow Oven and more<br>below";
        Host.Step();

        Assert.True(label.Transform.Size.X > before.X * 1.5f);
        Assert.Equal((2, before.Y * 2), (label.LineCount, label.Transform.Size.Y));
    }

    [Fact]
    public void A_key_follows_the_language_even_while_the_label_is_hidden()
    {
        Runtime.Texts.Use(key => key == "Buy" ? "Buy" : null);
        var label = Label("", "key='Buy'");
        Assert.Equal("Buy", label.Value);

        label.Owner.ActiveSelf = false;
        Runtime.Texts.Use(_ => "<b>Kaufen</b>");

        Assert.Equal("Kaufen", label.PlainText);
    }

    [Fact]
    public void A_link_is_found_under_its_words_only()
    {
        var label = Label("mm<link=terms>mm</link>mm", "size='60'");
        var middle = label.Transform.WorldRect.Center;

        Assert.Equal("terms", label.LinkAt(middle));
        Assert.Null(label.LinkAt(middle + new Vector2(80, 0)));
        Assert.Null(label.LinkAt(middle + new Vector2(0, 60)));
    }

    [Fact]
    public void A_typewriter_shows_letters_where_they_will_stay()
    {
        var label = Label("HH<color=#FFFF00>HH</color>", "size='60'");
        var whole = Ink();

        label.VisibleCharacters = 3;
        var begun = Ink();

        Assert.Equal((4, whole.Left), (label.CharacterCount, begun.Left));
        Assert.Equal(whole.Width * 0.75, begun.Width, 4.0);
    }

    [Fact]
    public void A_running_number_keeps_its_width_and_allocates_nothing()
    {
        var label = Label("1111", "style='hero running'");
        Assert.Equal(4 * 0.566f * 72, label.PreferredWidth, 0.1f);

        using var surface = SKSurface.Create(new SKImageInfo(1104, 621));
        var (canvas, words) = (surface.Canvas, new StringBuilder(100));
        void Count(int from)
        {
            for (var value = from; value < from + 100; value++)
            {
                label.Set(words.Clear().Append("<picture=icons#icon_glim><color=ink>").Append(value).Append(".5 million"));
                Runtime.Renderer.Draw(canvas);
            }
        }

        Count(1000);
        Assert.Equal(0, Allocations.Of(() => Count(7000)));

        label.Set(words);
        Assert.False(Runtime.Renderer.NeedsDrawing);
    }

    private static TextLayout Shape(string source)
    {
        var layout = new TextLayout();
        layout.Shape(source, Font.Default, 34, isRich: false, tabular: false);
        layout.Arrange(new TextFrame(Vector2.Zero, Alignment.Left, Wrap: false, 1.2f, TextFit.Overflow, 1));
        return layout;
    }

    private Text Label(string value, string settings, string beside = "") =>
        Show($"<object name='L' rect='100 100 400 200'><Text value='{value.Replace("<", "&lt;")}' {settings}/>{beside}</object>")
            .Children[0].Get<Text>()!;

    /// <summary>The box around all that is drawn.</summary>
    private SKRectI Ink()
    {
        using var picture = Host.TakePicture();
        var lit = picture.Pixels.Index().Where(pixel => pixel.Item.Red > 127)
            .Select(pixel => (X: pixel.Index % picture.Width, Y: pixel.Index / picture.Width)).ToArray();
        return new SKRectI(lit.Min(at => at.X), lit.Min(at => at.Y), lit.Max(at => at.X) + 1, lit.Max(at => at.Y) + 1);
    }
}
