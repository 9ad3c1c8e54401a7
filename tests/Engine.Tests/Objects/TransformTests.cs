using Engine.Drawing;

namespace Engine.Tests.Objects;

public sealed class TransformTests : EngineTest
{
    [Theory]
    [InlineData("""size="20 10" """, 40, 45, 20, 10, 90, 95, 20, 10)]
    [InlineData("""anchor="top-right" size="20 10" x="-5" y="-5" """, 75, 85, 20, 10, 175, 185, 20, 10)]
    [InlineData("""stretch="all" inset="1 2 3 4" """, 1, 4, 96, 94, 1, 4, 196, 194)]
    [InlineData("""stretch="horizontal" anchor="bottom" inset="10" height="30" y="5" """, 10, 5, 80, 30, 10, 5, 180, 30)]
    [InlineData("""rect="10 20 30 40" """, 10, 40, 30, 40, 10, 140, 30, 40)]
    [InlineData("""rect="10 20 30 40" anchor="bottom-right" """, 10, 40, 30, 40, 110, 40, 30, 40)]
    [InlineData("""rect="10 20 30 40" stretch="horizontal" """, 10, 40, 30, 40, 10, 140, 130, 40)]
    public void An_object_is_placed_as_written_and_follows_its_parent(
        string placement, float x, float y, float w, float h, float grownX, float grownY, float grownW, float grownH)
    {
        var parent = Build($"""<object name="Parent" size="100" pivot="0 0"><object name="Child" {placement}/></object>""");
        var child = parent.Children[0].Transform;
        Assert.Equal(new Rect(x, y, w, h), child.WorldRect);
        parent.Transform.Resize(new Vector2(200));
        Assert.Equal(new Rect(grownX, grownY, grownW, grownH), child.WorldRect);
    }

    [Fact]
    public void A_new_parent_keeps_either_the_numbers_or_the_place_on_the_screen()
    {
        var turned = Build("""<object size="100" x="300" y="200" rotation="90" scale="2"/>""");
        var (kept, moved) = (Build("""<object size="10 20" x="40"/>"""), Build("""<object size="10 20" x="40"/>"""));
        kept.SetParent(turned, keepWorldPlacement: true);
        moved.SetParent(turned);

        Assert.Equal(new Rect(35, -10, 10, 20), Rounded(kept.Transform.WorldRect));
        Assert.Equal(new Rect(280, 270, 40, 20), Rounded(moved.Transform.WorldRect));
        Assert.Throws<InvalidOperationException>(() => turned.SetParent(kept));
    }

    [Theory]
    [InlineData(1104, 621, null, 2208, 1242)]
    [InlineData(1104, 828, null, 2208, 1656)]
    [InlineData(1449, 621, null, 2898, 1242)]
    [InlineData(1104, 828, 1f, 1656, 1242)]
    public void A_canvas_fills_the_screen_at_every_shape(
        float width, float height, float? match, float unitsWide, float unitsHigh)
    {
        var canvas = new SceneObject("Canvas").Add(new Canvas { Match = match });
        Host.Resize(new Vector2(width, height));
        Assert.Equal(new Vector2(unitsWide, unitsHigh), Vector2.Round(canvas.Transform.Size));
        Assert.Equal(new Rect(0, 0, width, height), Rounded(canvas.Transform.WorldRect));
    }

    private static Rect Rounded(Rect rect) => new(Vector2.Round(rect.Min), Vector2.Round(rect.Size));
}
