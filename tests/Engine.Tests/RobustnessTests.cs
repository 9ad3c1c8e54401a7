/*
 * Feeds the engine numbers, sizes and components that it cannot use, and then checks that frames
 * still end and the rest is still drawn. Most tests show a square, spoil something about it and
 * look at the pixel in its middle. Two private components serve as bad examples: Outgrowing keeps
 * a layout from settling, and Lost throws when asked for its bounds.
 */
using Engine.Drawing;
using Engine.Hosting;
using Engine.Layout;
using Engine.Particles;
using Engine.Skeletons;
using Engine.Tests.Drawing;
using Engine.Tweening;

namespace Engine.Tests;

/// <summary>What a caller's mistake may cost: a line in the log, but never the frame.</summary>
public sealed class RobustnessTests : DrawingTest
{
    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(float.NegativeInfinity)]
    [InlineData(float.MaxValue)]
    public void No_speed_or_rate_keeps_a_frame_from_ending(float number)
    {
        var square = ShowSquare("""<SkeletonView skeleton="varrow/varrow"/><ParticleEmitter picture="ui/icons#icon_glim"/>""");
        square.Get<SkeletonView>()!.Speed = number;
        square.Get<ParticleEmitter>()!.Rate = number;
        // Drawn before the time scale is changed too, so that speed and rate are first tried under
        // ordinary time.
        DrawFrames(2);
        Time.Scale = number;
        DrawFrames(2);
        // A single infinite or NaN step would spoil this sum for good, as nothing added later
        // makes it finite again.
        Assert.True(double.IsFinite(Time.SinceStart));
    }

    [Fact]
    public void A_length_of_time_that_is_no_number_is_over_at_once()
    {
        var idler = new SceneObject("Idler").Add<Objects.Idler>();
        // NaN compares as false with any number, so a wait that asks whether its time has been
        // reached would go on for ever.
        var routine = idler.StartRoutine(new[] { Wait.Seconds(float.NaN) }.GetEnumerator());
        // Both the length and the delay are NaN; each by itself could hold the tween up.
        var tween = idler.Transform.MoveXTo(5, float.NaN).After(float.NaN);
        Host.Step();
        Assert.True(routine.IsDone && tween.IsComplete);
    }

    [Fact]
    public void A_placement_that_is_not_finite_is_ignored_with_a_warning()
    {
        var square = ShowSquare("""<Box color="#FF0000"/>""").Transform;
        (square.Position, square.Scale, square.Rotation) = (new(float.NaN, 0), new(float.PositiveInfinity), float.NaN);
        Assert.Equal("#FF0000", Seen(50, 50));
        // One warning for each of position, scale and rotation. The square keeps its former place,
        // as the pixel shows.
        Assert.Equal(3, Host.Logged.Count(entry => entry.Level == LogLevel.Warning));
    }

    [Fact]
    public void A_graphic_that_cannot_say_where_it_is_is_logged_and_the_others_are_drawn()
    {
        var square = ShowSquare("");
        // Added ahead of the box, so that its exception has the chance to stop the box from being
        // drawn.
        square.Add<Lost>();
        square.Add(new Box { Color = new Color(1, 0, 0) });
        Assert.Equal("#FF0000", Seen(50, 50));
        Assert.Contains("(Lost)", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_screen_without_a_size_is_survived()
    {
        ShowSquare("""<Box color="#FF0000"/>""");
        Host.Resize(Vector2.Zero);
        // Drawing at size zero has to work, and must leave nothing behind that spoils the picture
        // after the size is back.
        Host.TakePicture().Dispose();
        Host.Resize(new Vector2(400, 300));
        Assert.Equal("#FF0000", Seen(50, 50));
    }

    [Fact]
    public void A_picture_that_outlives_its_host_gives_its_pixels_back_and_is_drawn_by_the_next()
    {
        var picture = Picture.Placeholder;
        ShowSquare("<Image/>").Get<Image>()!.Picture = picture;
        DrawFrames(1);
        // Kept now, because Rasters means the next host's cache once that host is running.
        var firstCache = Rasters;
        Host.Dispose();

        using var next = new HeadlessHost();
        var stage = new SceneObject("Stage");
        stage.Add<Canvas>();
        stage.Add(new Image { Picture = picture });
        next.TakePicture().Dispose();
        // The old cache holds no bytes after its host has gone, and the new one had to make the
        // raster once for itself.
        Assert.Equal((0, 1), (firstCache.Bytes, Rasters.Made));
    }

    [Fact]
    public void A_layout_that_never_settles_holds_up_no_other()
    {
        var screen = Show("""
            <object name="Restless" size="10"><AspectRatio/></object>
            <object><object name="Calm" size="10"><AspectRatio/></object></object>
            """);
        // Calm sits one level deeper than the restless pair and is resized after it, so its layout
        // would suffer if the pair used up the whole frame.
        var (restless, calm) = (screen.Children[0], screen.Children[1].Children[0]);
        var rival = new SceneObject("Rival", screen);
        rival.Add<AspectRatio>();
        // These two drive each other: a width of 20 makes restless 20 by 20, which makes rival 21
        // wide, which makes restless 22 wide, and so on without end.
        restless.Add(new Outgrowing(rival.Transform));
        rival.Add(new Outgrowing(restless.Transform));

        restless.Transform.Resize(Axis.Horizontal, 20);
        calm.Transform.Resize(Axis.Horizontal, 30);
        Host.Step();
        Assert.Equal(new Vector2(30), calm.Transform.Size);
    }

    private sealed class Outgrowing(Transform other) : Component
    {
        protected override void OnResized()
        {
            // Waits until the aspect ratio has made the object square, so the other is pushed on
            // after a finished layout and not halfway through one.
            if (Transform.Size.X == Transform.Size.Y)
                other.Resize(Axis.Horizontal, Transform.Size.X + 1);
        }
    }

    private sealed class Lost : Graphic
    {
        protected internal override Rect Bounds => throw new InvalidOperationException("Oops");

        /// <summary>
        /// Empty, since the failure wanted here is the one from Bounds.
        /// </summary>
        protected internal override void Draw(Painter painter) { }
    }
}
