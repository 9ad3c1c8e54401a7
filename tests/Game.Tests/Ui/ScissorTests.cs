/*
 * Tests the cameras that limit drawing to a rectangle: how one derives it from the screen's shape,
 * and what a given one does to drawing and pointing. Both tests get their camera from one helper,
 * which fills the canvas with a box so that white pixels and hits reveal what is let through.
 */
using Engine;
using Engine.Drawing;
using Game.Ui;
using SkiaSharp;

namespace Game.Tests.Ui;

public sealed class ScissorTests : TestGame
{
    [Theory]
    [InlineData(1080, 2400, 0, 120, 1080, 2160)]
    [InlineData(1080, 1920, 0, 0, 1080, 1920)]
    [InlineData(2400, 1080, 120, 0, 2160, 1080)]
    public void A_picture_is_at_most_twice_as_long_as_it_is_wide(
        int screenWidth, int screenHeight, int x, int y, int width, int height)
    {
        Host.Resize(new(screenWidth, screenHeight));
        Assert.Equal(new Rect(x, y, width, height), WhiteScreenThrough<ScissorAspectCamera>().ScissorRect);
    }

    [Theory]
    [InlineData(100, false)]
    [InlineData(-900, true)]
    public void Only_the_rectangle_is_drawn_and_pointed_at_unless_it_lies_outside(int left, bool showsAll)
    {
        WhiteScreenThrough<ScissorCamera>().ScissorRect = new Rect(left, 20, 200, 100);
        using var picture = Host.TakePicture();

        // With left at 100 the rectangle spans x 100 to 300 and y 20 to 120, so the points lie
        // inside, above and left of it. At -900 it misses the screen and must cut nothing.
        foreach (var (x, y, shows) in new[] { (150, 30, true), (150, 130, showsAll), (90, 30, showsAll) })
        {
            // Rows of the picture count from the top, but y counts from the bottom.
            Assert.Equal(shows, picture.GetPixel(x, picture.Height - y) == SKColors.White);
            Assert.Equal(shows, Runtime.Renderer.Pick(new(x, y)) is not null);
        }
    }

    private T WhiteScreenThrough<T>() where T : ScissorCamera, new()
    {
        var owner = Spawn<Canvas>().Owner;
        owner.Add<Box>();
        var camera = owner.Add<T>();
        Host.Step();
        return camera;
    }
}
