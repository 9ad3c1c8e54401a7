/*
 * Tests whole screens: curtains that close over their content, a world seen through windows, and a
 * busy screen that must cost nothing more once it has settled.
 */
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class ScreenTests : DrawingTest
{
    [Theory]
    [InlineData("fade", "#808080", "#808080")]
    [InlineData("iris", "#FFFFFF", "#000000")]
    [InlineData("clouds", "#FFFFFF", "#000000")]
    public void A_curtain_follows_the_alpha_of_its_group(string style, string aboveHalfway, string belowHalfway)
    {
        // The focus counts y from the bottom, so 0.9 is the pixel at y 10, where the iris stays
        // open longest. The pixel at 2, 98 is far from it and closes first.
        var group = ShowSquare(
            $"""<Box/><object stretch="all"><CanvasGroup/><Curtain style="{style}" color="black" focus="0.5 0.9"/></object>""")
            .GetInChildren<CanvasGroup>()!;
        (float, string, string)[] stages =
            [(1, "#000000", "#000000"), (0.498f, aboveHalfway, belowHalfway), (0.004f, "#FFFFFF", "#FFFFFF")];
        foreach (var (alpha, above, below) in stages)
        {
            group.Alpha = alpha;
            // Compares only the first digit of red, because a faded curtain at alpha 0.004 still
            // darkens white from FF to FE.
            Assert.Equal([above[..2], below[..2]], [Seen(50, 10)[..2], Seen(2, 98)[..2]]);
        }
    }

    [Fact]
    public void The_world_moves_with_what_it_follows_and_is_seen_only_through_open_windows()
    {
        var screen = Show("""
            <object name="List"/>
            <object>
              <WorldLayer unitSize="20" camera="1 0" follows="#List"/>
              <object x="1" y="-2" size="2"><WorldWindow/><object size="50"><Box/></object></object>
            </object>
            """);
        screen.Find("List")!.Transform.Position = new Vector2(0, 40);
        // The window lies two units of 20 pixels below the camera, and the list's 40 pixels lift
        // it back to the middle at 200, 150. Its two units cover x 180 to 219 and y 130 to 169;
        // the larger box is cut off there.
        Assert.Equal(["#FFFFFF", "#000000", "#000000"], [Seen(219, 169), Seen(220, 169), Seen(219, 170)]);
        Assert.Equal(new Vector2(200, 150), screen.GetInChildren<WorldLayer>()!.ToScreen(new Vector2(1, -2)));

        screen.GetInChildren<WorldWindow>()!.Enabled = false;
        Assert.Equal("#000000", Seen(200, 150));
    }

    [Fact]
    public void A_busy_screen_neither_allocates_nor_rasterises_once_it_has_settled()
    {
        var screen = Show("""
            <object rect="0 0 400 148"><WorldWindow radius="8"/><LayeredImage picture="room_kettle_lamp/picture"/></object>
            <object rect="0 150 124 46">
              <MaterialGroup material="specimens/materials/hologram"/><LayeredImage picture="room_orrery/picture"/>
            </object>
            <use template="effects/motes" scale="0.3"/>
            <object name="Ring" size="40">
                <Image picture="icons#icon_glim" fill="clockwise" color="tide.2" material="materials/grey"/></object>
            <object size="90 50"><Image picture="specimens/frame" border="32" borderScale="0.5"/></object>
            <object size="30"><Image material="specimens/materials/ring"/><Curtain style="iris" cover="0.4"/></object>
            """);
        var ring = screen.Find("Ring")!.Get<Image>()!;
        // The amount runs from 1/61 to at most 60/61, so the ring is always partly filled and
        // changes in every frame. The delegate is made before the measuring and does not count as
        // an allocation.
        Action<int> fill = frame => ring.FillAmount = (frame + 1) / 61f;
        DrawFrames(60, fill);

        // The thread pool may start a thread in any one stretch; what a frame allocates shows in all of them.
        var made = Rasters.Made;
        var least = Enumerable.Range(0, 4).Min(_ => Allocations.Of(() => DrawFrames(30, fill)));
        // The changing ring must also get by without a new raster.
        Assert.Equal((0, made), (least, Rasters.Made));
    }
}
