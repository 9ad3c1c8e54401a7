/*
 * Tests the making of rasters on other threads ahead of need, and the budget of bytes that limits
 * how many are kept. Tests draw frames until Rasters.Made shows that the background work is done,
 * then check what was painted, where and how often. Most frames are forced with Invalidate,
 * because the renderer would otherwise not be drawn when nothing changed. Since timing varies,
 * waiting goes by conditions and not by a number of frames.
 */
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Tests.Drawing;

/// <summary>As in the window, where frames do not wait for other threads.</summary>
public sealed class LookAheadTests() : DrawingTest(waitsForWork: false)
{
    /// <summary>
    /// Taken while the test object is built, on the thread that then runs the test; Paint compares
    /// against it.
    /// </summary>
    private readonly int _mainThread = Environment.CurrentManagedThreadId;
    private int _paintedInFrames;

    [Theory]
    [InlineData("below the screen")]
    [InlineData("faint")]
    public void What_nobody_misses_yet_is_rasterised_beside_the_frames(string where)
    {
        var image = ShowSquare("<Image/>").Get<Image>()!;
        var (home, group) = (image.Transform.WorldPosition, image.Owner.Add<CanvasGroup>());
        // No frame is drawn before the image is made faint or moved away, or the picture would be
        // painted for the view at once.
        image.Picture = new Picture(new Rect(0, 0, 100, 100), Paint);
        if (where == "faint")
            group.Alpha = 0.1f;
        else
            image.Transform.WorldPosition = home with { Y = -200 };

        RealTime.RepeatUntil(() => Rasters.Made > 0, () => DrawFrames(1, _ => Runtime.Renderer.Invalidate()));
        (image.Transform.WorldPosition, group.Alpha) = (home, 1);

        Assert.Equal("#FF0000", Seen(50, 50));
        // One raster, and none painted on the main thread: the one made in advance was used when
        // the image came into full view.
        Assert.Equal((1, 0), (Rasters.Made, _paintedInFrames));
    }

    [Fact]
    public void A_large_picture_that_grows_is_stretched_until_another_thread_has_made_it_anew()
    {
        var image = ShowSquare("<Image/>").Get<Image>()!;
        image.Picture = new Picture(new Rect(0, 0, 100, 100), Paint);
        DrawFrames(2, _ => Runtime.Renderer.Invalidate());

        image.Transform.Scale = new Vector2(1.6f);
        // This pixel lies outside the first 100 by 100, so red here, before any wait for a new
        // raster, means the old one is stretched.
        Assert.Equal("#FF0000", Seen(120, 50));
        RealTime.RepeatUntil(() => Rasters.Made > 1, () => DrawFrames(1));

        Assert.Equal(1, _paintedInFrames);
    }

    [Fact]
    public void Pictures_near_the_view_that_have_no_room_together_do_not_push_each_other_out()
    {
        // Not quite enough for four, since half a pixel takes a whole one.
        Rasters.Budget = 4 * 100 * 100 * sizeof(uint) - 1;
        foreach (var y in (int[])[0, 350, 350, 350, 350])
            Show($"""<object rect="0 {y} 99.5 99.5"><Image/></object>""").GetInChildren<Image>()!.Picture =
                new Picture(new Rect(0, 0, 99.5f, 99.5f), Paint);

        // Each raster takes 100 * 100 * 4 = 40,000 bytes, and the budget is 159,999: three fit,
        // and a fourth would be one byte too many.
        RealTime.RepeatUntil(() => Rasters.Made >= 3, () => DrawFrames(1, _ => Runtime.Renderer.Invalidate()));
        // If the pictures kept displacing each other, these extra frames would push Made above 3.
        DrawFrames(100, _ => Runtime.Renderer.Invalidate());

        Assert.Equal((3, 3 * 100 * 100 * sizeof(uint)), (Rasters.Made, Rasters.Bytes));
    }

    [Fact]
    public void Neither_do_the_layers_of_one_picture_that_has_lost_some_to_what_is_in_view()
    {
        AddPicture(string.Concat(Enumerable.Repeat("""<g data-motion="glow"><rect x="2" y="2" width="96" height="96"/></g>""", 5)));
        Rasters.Budget = 4 * 100 * 100 * sizeof(uint) - 1;
        var screen = Show("""
            <object rect="0 0 100 100"><Image/></object>
            <object rect="0 350 100 100"><LayeredImage picture="test/picture"/></object>
            """);

        // The Image has no picture yet, so the first three rasters are all layers of the picture
        // below the screen.
        RealTime.RepeatUntil(() => Rasters.Made >= 3, () => DrawFrames(1, _ => Runtime.Renderer.Invalidate()));
        screen.GetInChildren<Image>()!.Picture = new Picture(new Rect(0, 0, 100, 100), Paint);
        DrawFrames(2000, _ => Runtime.Renderer.Invalidate());

        // Three for the layers and one for the picture in view. A higher count would mean that
        // layers were being made again in turn.
        Assert.Equal(4, Rasters.Made);
    }

    [Fact]
    public void What_is_painted_for_the_view_is_not_dropped_before_it_is_shown_however_small_the_budget()
    {
        // A gate for the painter: open for the first painting, then closed to hold the second one
        // halfway while frames go on.
        using var mayPaint = new ManualResetEventSlim(initialState: true);
        var painted = 0;
        var image = Show("""<object rect="0 0 200 200"><Image/></object>""").GetInChildren<Image>()!;
        image.Picture = new Picture(new Rect(0, 0, 200, 200), _ =>
        {
            mayPaint.Wait();
            // Interlocked, because painting may happen on any thread.
            Interlocked.Increment(ref painted);
        });
        Rasters.Budget = 1;
        DrawFrames(2, _ => Runtime.Renderer.Invalidate());

        mayPaint.Reset();
        image.Transform.Scale = new Vector2(1.2f);
        // These frames run while the new size cannot be finished. If it were painted on this
        // thread, the test would hang at the gate.
        DrawFrames(20);
        mayPaint.Set();
        RealTime.RepeatUntil(() => !Runtime.Renderer.NeedsDrawing, () => DrawFrames(1));

        // Once for each size. With a budget of one byte, a raster dropped before its first showing
        // would have to be painted a third time.
        Assert.Equal(2, painted);
    }

    private void Paint(SKCanvas canvas)
    {
        canvas.Clear(SKColors.Red);
        // Counts only on the main thread, so the field needs no lock although Paint itself runs on
        // several.
        if (Environment.CurrentManagedThreadId == _mainThread)
            _paintedInFrames++;
    }
}
