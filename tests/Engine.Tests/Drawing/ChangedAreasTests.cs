/*
 * Compares drawing by changed areas with drawing whole frames. Every theory case shows the same
 * scene, draws it into a bitmap that is kept, makes one change from the table and lets DrawChanges
 * patch that bitmap, which must then match a fresh picture. A second test looks at the returned
 * rectangles, to make sure that the saving is real and not a full redraw each time.
 */
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Tests.Drawing;

/// <summary>Drawing only what has changed must leave the same picture as drawing everything.</summary>
public sealed class ChangedAreasTests : DrawingTest
{
    /// <summary>
    /// The keys double as the names of the theory's cases, so a new entry is tested without further
    /// code. "place" moves the box 70 units to the left, farther than its width of 40, so its old
    /// and new places are separate areas that both need drawing.
    /// </summary>
    private static readonly Dictionary<string, Action<SceneObject>> Changes = new()
    {
        ["colour"] = screen => screen.Find("Box")!.Get<Box>()!.Color = Color.Black,
        ["hidden"] = screen => screen.Find("Box")!.Get<Box>()!.Alpha = 0,
        ["disabled"] = screen => screen.Find("Box")!.Get<Box>()!.Enabled = false,
        ["place"] = screen => screen.Find("Box")!.Transform.Position += new Vector2(-70, 30),
        ["parent's place"] = screen => screen.Find("Group")!.Transform.Position += new Vector2(60, 0),
        ["group's alpha"] = screen => screen.Find("Group")!.Get<CanvasGroup>()!.Alpha = 0.5f,
        ["mask"] = screen => screen.Find("Group")!.Get<Mask>()!.Radius = 40,
        ["room's alpha"] = screen => screen.Find("Room")!.Get<LayeredImage>()!.Alpha = 0.5f,
        ["room's angle"] = screen => screen.Find("Room")!.Transform.Rotation = 30,
        ["behind the room"] = screen => screen.Find("Wall")!.Get<Box>()!.Color = Color.White,
    };

    public static TheoryData<string> Names => [.. Changes.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_change_leaves_the_picture_that_a_whole_frame_would(string change)
    {
        var screen = ShowScene();
        using var kept = new SKBitmap(400, 300);
        using var canvas = new SKCanvas(kept);
        // The first call draws the whole scene. The bitmap is not cleared afterwards, so an area
        // that the second call misses keeps its old pixels and shows in the comparison.
        Runtime.Renderer.DrawChanges(canvas);

        Changes[change](screen);
        Runtime.Renderer.DrawChanges(canvas);

        using var whole = Host.TakePicture();
        // A difference of 1 in a colour byte is allowed for rounding where areas are blended anew.
        Assert.InRange(kept.Bytes.Zip(whole.Bytes, (a, b) => Math.Abs(a - b)).Max(), 0, 1);
    }

    [Fact]
    public void Only_the_surroundings_of_a_change_are_drawn()
    {
        var screen = ShowScene();
        // Nothing is painted on this canvas; only the rectangles that DrawChanges returns matter.
        using var canvas = new SKNoDrawCanvas(400, 300);
        Assert.Equal([SKRectI.Create(400, 300)], Runtime.Renderer.DrawChanges(canvas).ToArray());
        Assert.Empty(Runtime.Renderer.DrawChanges(canvas).ToArray());

        Changes["colour"](screen);

        var drawn = Assert.Single(Runtime.Renderer.DrawChanges(canvas).ToArray());
        // The box covers 40 by 40 pixels. The limit of 60 by 60 leaves room for a margin around
        // it, but not for the 400 by 300 screen.
        Assert.InRange(drawn.Width * drawn.Height, 1, 60 * 60);
    }

    private SceneObject ShowScene()
    {
        // The objects overlap on purpose: the wall lies behind everything, the box covers a corner
        // of the room, and the mask cuts the group's 120-unit child to 80. A change to one thus
        // needs its neighbours drawn again in the right order.
        AddPicture("""<rect width="100" height="100" fill="#00FF00"/>""");
        var screen = Show("""
            <object name="Wall" rect="0 0 300 200"><Box color="#0000FF"/></object>
            <object name="Room" rect="20 20 100 100"><LayeredImage picture="test/picture"/></object>
            <object name="Box" rect="100 100 40 40"><Box color="#FF0000"/></object>
            <object name="Group" rect="200 100 80 80">
              <CanvasGroup/><Mask/>
              <object rect="0 0 120 120"><Box color="#FFFF00"/></object>
            </object>
            """);
        Host.Step();
        return screen;
    }
}
