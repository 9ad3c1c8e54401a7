/*
 * Tests what the renderer shows, what it picks under the pointer and when it asks for a new
 * drawing.
 */
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class RendererTests : EngineTest
{
    private const string Red = """<object name="Red" rect="0 0 100 100"><Box color="#FF0000"/></object>""";
    private const string Green = """<object name="Green" rect="0 0 100 100"><Box color="#00FF00"/></object>""";

    /// <summary>
    /// Green is larger than the 40-unit object around it, so pixel 50 lies on Green but outside its
    /// parent. A mask therefore uncovers Red there for eye and pointer alike. An alpha of 0.2
    /// leaves 0.8 * 255 = 0xCC of red below 0x33 of green, and Green is still hit.
    /// </summary>
    [Theory]
    [InlineData("", "#00FF00", "Green")]
    [InlineData("""<Canvas sortOrder="-1"/>""", "#00FF00", "Green")]
    [InlineData("""<Canvas sortOrder="-1" overrideSorting="true"/>""", "#FF0000", "Red")]
    [InlineData("""<Canvas enabled="false"/>""", "#FF0000", "Red")]
    [InlineData("""<CanvasGroup alpha="0.2"/>""", "#CC3300", "Green")]
    [InlineData("""<CanvasGroup blocksPointer="false"/>""", "#00FF00", "Red")]
    [InlineData("<Mask/>", "#FF0000", "Red")]
    [InlineData("""<Canvas overrideSorting="true"/><Mask enabled="false"/>""", "#00FF00", "Green")]
    public void Eye_and_pointer_obey_canvases_groups_and_masks(string around, string seen, string hit)
    {
        Show($"""{Red}<object rect="0 0 40 40">{around}{Green}</object>""");
        Assert.Equal(seen, PixelAt(50, 50).ToString());
        // Pick counts y from the bottom, PixelAt from the top.
        Assert.Equal(hit, Runtime.Renderer.Pick(new Vector2(50, Host.ScreenSize.Y - 50))?.Owner.Name);
    }

    [Fact]
    public void Only_a_change_that_shows_asks_for_drawing()
    {
        var screen = Show(Red + Green);
        var (red, green) = (screen.Children[0], screen.Children[1]);

        // The steps build on one another: this colour is the one Red already has, and the later
        // rotation of Green does not count because Green has been switched off before.
        Assert.False(AsksForDrawing(() => red.Get<Box>()!.Color = new Color(1, 0, 0)));
        Assert.True(AsksForDrawing(() => red.Get<Box>()!.Alpha = 0.5f));
        Assert.True(AsksForDrawing(() => green.SiblingIndex = 0));
        Assert.True(AsksForDrawing(() => green.ActiveSelf = false));
        Assert.False(AsksForDrawing(() => green.Transform.Rotation = 5));
        Assert.True(AsksForDrawing(() => red.Transform.Rotation = 5));
        Assert.True(AsksForDrawing(red.Destroy));
    }

    private bool AsksForDrawing(Action change)
    {
        // Taking a picture first settles what is pending, so that the answer depends on this
        // change alone.
        Host.TakePicture().Dispose();
        change();
        Host.Step();
        return Runtime.Renderer.NeedsDrawing;
    }
}
