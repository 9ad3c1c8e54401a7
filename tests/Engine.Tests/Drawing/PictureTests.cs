/*
 * Tests how SVG pictures and bitmaps are read, drawn on images and kept as rasters. A test puts a
 * picture into the bundle "test", shows an object that refers to it, runs frames and then compares
 * single pixels or the counts in Rasters. Pixels are counted from the upper left, where the square
 * of 100 units starts, so the expected colours can be worked out from the markup. Frame callbacks
 * count from 0, and the expected sizes and numbers of rasters depend on that.
 */
using Engine.Assets;
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Tests.Drawing;

public sealed class PictureTests : DrawingTest
{
    private const string Red = """<rect width="100" height="100" fill="#FF0000"/>""";

    /// <summary>
    /// Each case depends on a rule of SVG at the middle pixel. The 4 by 4 square is scaled to 12,
    /// turned and then moved, and so covers x 43 to 55 and y 45 to 57; in another order it would
    /// miss. Group opacity applies once to both rectangles: 0.2 * 255 = 51 = 0x33. The clipping
    /// circle lies around the origin and ends far from the middle. The gradient spans the rectangle
    /// rather than the picture: (49.5 - 45) / 55 = 0.08 is still before the first stop, hence pure
    /// red.
    /// </summary>
    [Theory]
    [InlineData("""<g fill="#00FF00"><circle cx="50" cy="50" r="10"/></g>""", "#00FF00")]
    [InlineData("""<path d="M0 50H100" fill="none" stroke="#0000FF" stroke-width="8"/>""", "#0000FF")]
    [InlineData("""<path d="M0 0H100V100H0ZM40 40H60V60H40Z" fill="#FF0000" fill-rule="evenodd"/>""", "#000000")]
    [InlineData("""<rect width="4" height="4" fill="#FF0000" transform="translate(55 45) rotate(90) scale(3)"/>""", "#FF0000")]
    [InlineData($"""<g opacity="0.2">{Red}{Red}</g>""", "#330000")]
    [InlineData($"""<clipPath id="c"><circle r="30"/></clipPath><g clip-path="url(#c)">{Red}</g>""", "#000000")]
    [InlineData("""
        <symbol id="s" viewBox="5 5 2 2"><circle cx="6" cy="6" r="1" fill="#FF0000"/></symbol>
        <use href="#s" x="40" y="40" width="20" height="20"/>
        """, "#FF0000")]
    [InlineData("""
        <linearGradient id="g">
          <stop offset="0.1" stop-color="#FF0000"/><stop offset="20%" stop-color="#0000FF"/>
        </linearGradient>
        <rect x="45" width="55" height="100" fill="url(#g)"/>
        """, "#FF0000")]
    public void Svg_is_painted_as_it_is_written(string content, string middle)
    {
        AddPicture(content);
        ShowSquare("""<Image picture="test/picture"/>""");
        Assert.Equal(middle, Seen(49, 49));
    }

    [Theory]
    [InlineData("<text>Hello</text>", "cannot hold <text>")]
    [InlineData("""<rect width="wide"/>""", "Expected a number for \"width\"")]
    [InlineData("""<rect width="9" height="9" fill="url(#nothing)"/>""", "the id of an element")]
    [InlineData("""<g id="loop"><use href="#loop"/></g>""", "uses itself")]
    public void What_cannot_be_painted_is_an_error_with_its_line(string content, string message)
    {
        AddPicture("\n\n" + content);
        var error = Assert.Single(Assert.Throws<ContentException>(() => Runtime.Assets.Find<Picture>("test/picture")).Errors);
        Assert.Equal(3, error.Line);
        Assert.Contains(message, error.Message);
    }

    [Theory]
    [InlineData("test/nothing")]
    [InlineData("ui/icons#nothing")]
    public void A_missing_picture_is_a_placeholder_and_one_line(string name)
    {
        ShowSquare($"""<Image picture="{name}"/>""");
        // Further frames draw the placeholder again, yet the error may be logged just once.
        // TakeErrors also clears the log, without which Dispose would fail the test.
        DrawFrames(3);
        Assert.Equal("#FF00FF", Seen(50, 10));
        Assert.Contains(name, Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_symbol_has_the_size_of_its_view_box_and_a_group_is_cropped_where_it_stands()
    {
        AddPicture("""
            <symbol id="s" viewBox="-8 -8 16 24"/>
            <g transform="translate(10 20)"><g id="g"><rect width="30" height="5"/></g></g>
            """);
        // The bounds start at zero although the view box starts at -8; a group instead keeps the
        // offset that its parents give it, here 10 and 20.
        Assert.Equal(new Rect(0, 0, 16, 24), Runtime.Assets.Load<Picture>("test/picture#s").Bounds);
        Assert.Equal(new Rect(10, 20, 30, 5), Runtime.Assets.Load<Picture>("test/picture#g").Bounds);
    }

    [Fact]
    public void A_symbol_that_is_read_later_can_use_a_shape_of_the_picture_itself()
    {
        // The shape stands in a group of opacity 0, so red can appear only if the symbol takes the
        // shape without the opacity of its surroundings.
        AddPicture($"""
            <g opacity="0"><g id="red">{Red}</g></g>
            <symbol id="s" viewBox="0 0 100 100"><use href="#red"/></symbol>
            """);
        ShowSquare("""<Image picture="test/picture#s"/>""");
        Assert.Equal("#FF0000", Seen(49, 49));
    }

    [Fact]
    public void A_sheet_has_the_files_in_the_folder_of_its_name_as_parts()
    {
        // The sheet itself is empty, so "#red" can be found only in the folder.
        AddPicture("");
        AddFile("picture/red.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">{Red}</svg>""");
        ShowSquare("""<Image picture="test/picture#red"/>""");
        Assert.Equal("#FF0000", Seen(49, 49));
    }

    [Fact]
    public void A_bitmap_is_shown_at_its_native_size()
    {
        using var bitmap = new SKBitmap(20, 10);
        bitmap.Erase(SKColors.Blue);
        var image = ShowSquare("<Image/>").Get<Image>()!;
        image.Picture = Picture.Decode(bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray());
        image.SetNativeSize();
        // Centred in the square, 20 by 10 pixels cover x 40 to 59 and y 45 to 54, so the first
        // pixel is the last blue one and its neighbour is background.
        Assert.Equal(["#0000FF", "#000000"], [Seen(59, 54), Seen(60, 54)]);
        Assert.Throws<InvalidDataException>(() => Picture.Decode([1, 2, 3]));
    }

    /// <summary>
    /// The four characters stand for the corners clockwise from the upper left. A ring starts at
    /// the top, so a clockwise quarter covers the upper right corner alone; with fillStart 90 it
    /// starts at the right, and three quarters leave out just that corner.
    /// </summary>
    [Theory]
    [InlineData("""fill="from-left" fillAmount="0.3" """, "X..X")]
    [InlineData("""fill="from-bottom" fillAmount="0.3" """, "..XX")]
    [InlineData("""fill="clockwise" fillAmount="0" """, "....")]
    [InlineData("""fill="clockwise" fillAmount="0.25" """, ".X..")]
    [InlineData("""fill="clockwise" fillAmount="0.5" """, ".XX.")]
    [InlineData("""fill="clockwise" fillAmount="0.501" """, ".XX.")]
    [InlineData("""fill="clockwise" fillAmount="0.75" fillStart="90" """, "X.XX")]
    [InlineData("""fill="counter-clockwise" fillAmount="0.25" """, "X...")]
    [InlineData("""fill="counter-clockwise" fillAmount="0.75" """, "X.XX")]
    [InlineData("""fill="counter-clockwise" fillAmount="0.9999" """, "XXXX")]
    public void An_image_is_filled_as_a_bar_or_a_ring(string fill, string cornersWithTheClock)
    {
        AddPicture(Red);
        ShowSquare($"""<Image picture="test/picture" {fill}/>""");
        string[] corners = [Seen(5, 5), Seen(95, 5), Seen(95, 95), Seen(5, 95)];
        Assert.Equal(cornersWithTheClock, string.Concat(corners.Select(seen => seen == "#FF0000" ? 'X' : '.')));
    }

    [Fact]
    public void A_sliced_border_keeps_its_width_and_the_tint_multiplies()
    {
        AddPicture(Red + """<rect x="10" y="10" width="80" height="80" fill="#FFFFFF"/>""");
        Show("""<object rect="0 0 400 50"><Image picture="test/picture" border="20" color="#FFFF00"/></object>""");
        // The red frame stays 10 pixels wide although the picture is stretched to 400 by 50: white
        // ends at x 389 and y 39. Stretched as a whole, the frame would be 40 wide and 5 high.
        // Yellow times white is yellow, and yellow times red stays red.
        Assert.Equal(["#FF0000", "#FFFF00", "#FFFF00", "#FF0000"], [Seen(9, 25), Seen(10, 25), Seen(389, 39), Seen(389, 40)]);
    }

    [Fact]
    public void A_picture_between_pixels_stays_sharp_and_is_not_rasterised_again()
    {
        AddPicture(Red);
        var place = ShowSquare("""<Image picture="test/picture"/>""").Transform;
        // 31 steps of 0.3 end at 9.3. Pixel 9 must still be pure red, so the picture is drawn at a
        // whole pixel instead of being blended across two.
        DrawFrames(31, _ => place.Position += new Vector2(0.3f, 0));
        Assert.Equal(["#000000", "#FF0000"], [Seen(8, 50), Seen(9, 50)]);
        Assert.Equal(1, Rasters.Made);
    }

    [Fact]
    public void A_growing_picture_is_rasterised_a_few_times_and_exactly_once_it_has_stopped()
    {
        AddPicture(Red + """<rect width="50" height="100" fill="#0000FF"/>""");
        var place = ShowSquare("""<Image picture="test/picture"/>""").Transform;
        // The scale grows from 1 to 3 over 101 frames, which may cost no more than four rasters.
        DrawFrames(101, frame => place.Scale = new Vector2(1 + frame / 50f));
        Assert.InRange(Rasters.Made, 2, 4);

        DrawFrames(10);
        Assert.False(NextFrameNeedsDrawing());
        // Scaling about the middle leaves the boundary of the colours at x 50, where a raster of
        // the final size shows no blended pixel.
        Assert.Equal(["#0000FF", "#FF0000"], [Seen(49, 50), Seen(50, 50)]);
    }

    [Fact]
    public void Rasters_stay_within_their_budget_and_go_with_their_bundle()
    {
        AddPicture(Red);
        Rasters.Budget = 200_000;
        var place = ShowSquare("""<Image picture="test/picture"/>""").Transform;
        // Integer division changes the size every ten frames, giving 20 sizes from 100 to 119. At
        // four bytes a pixel they would take about 960,000 bytes together, so older rasters must
        // go to stay within 200,000.
        DrawFrames(200, frame => place.Resize(new Vector2(100 + frame / 10)));
        Assert.Equal(20, Rasters.Made);
        Assert.InRange(Rasters.Bytes, 1, Rasters.Budget);

        Runtime.Assets.Unmount("test");
        Assert.Equal(0, Rasters.Bytes);
        // The image still holds its picture after the bundle has gone and can be drawn again.
        Assert.Equal("#FF0000", Seen(50, 50));
    }

    [Fact]
    public void What_stands_still_in_view_keeps_its_rasters_even_those_of_a_part_that_is_hidden_for_a_while()
    {
        AddPicture(Red + """<g id="lid"><rect width="50" height="50" fill="#0000FF"/></g>""");
        var screen = Show("""
            <object rect="0 0 100 100"><LayeredImage picture="test/picture"/></object>
            <object rect="200 0 100 100"><Image picture="test/picture"/></object>
            """);
        var (lid, other) = (screen.Children[0].Get<LayeredImage>()!.Part("lid"), screen.Children[1].Transform);
        using var canvas = new SKCanvas(new SKBitmap(400, 300));
        DrawChanges(1, _ => { });
        lid.Opacity = 0;
        Rasters.Budget = 100_000;
        // The growing neighbour needs 20 rasters, far more than the budget holds. This puts
        // pressure on the raster of the hidden lid, which must nevertheless survive.
        DrawChanges(200, frame => other.Resize(new Vector2(100 + frame / 10)));
        // Read before the lid returns, so that a raster made anew for it would show as a
        // difference.
        var made = Rasters.Made;

        lid.Opacity = 1;
        DrawChanges(1, _ => Runtime.Renderer.Invalidate());

        Assert.Equal(made, Rasters.Made);

        void DrawChanges(int frames, Action<int> before)
        {
            for (var frame = 0; frame < frames; frame++)
            {
                before(frame);
                Host.Step();
                Runtime.Renderer.DrawChanges(canvas);
            }
        }
    }

    [Fact]
    public void Of_a_picture_that_is_magnified_far_beyond_the_screen_only_what_is_in_view_takes_memory()
    {
        AddPicture(Red + """<rect width="50" height="100" fill="#0000FF"/>""");
        var place = ShowSquare("""<Image picture="test/picture"/>""").Transform;
        place.Scale = new Vector2(100);
        foreach (var (middle, left, right) in new[] { (0.25f, "#0000FF", "#0000FF"), (0.5f, "#0000FF", "#FF0000") })
        {
            // Puts the point at the fraction "middle" of the picture's width in the centre of the
            // screen, whatever the pivot is. At 0.5 the boundary between blue and red falls
            // between pixels 199 and 200.
            place.WorldPosition = Host.ScreenSize / 2 + (place.Pivot - new Vector2(middle, 0.5f)) * 10_000;
            Assert.Equal([left, right], [Seen(199, 150), Seen(200, 150)]);
        }
        // The whole picture would be 10,000 pixels wide and high and take 400 million bytes; the
        // limit is three screens, or 1,440,000 bytes.
        Assert.InRange(Rasters.Bytes, 1, 3 * 400 * 300 * sizeof(uint));
    }
}
