/*
 * Tests materials, that is shaders with their properties, on boxes, images and whole groups. Most
 * tests use the swap shader that the constructor adds with its keyword on, and read single pixels
 * to see whether and how often it was applied. Others set textures, floats and colours on a
 * material and compare the result, and the last checks that a mistake in either the shader or the
 * material file is reported in the right one.
 */
using Engine.Assets;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class MaterialTests : DrawingTest
{
    /// <summary>
    /// Changes the left half only. The order brga turns red into green and green into blue, so a
    /// pixel's colour tells how many times the shader ran over it; the right half stays as a
    /// control.
    /// </summary>
    private const string Swap = """
        uniform shader content;
        uniform float2 size;
        uniform float SWAP;
        half4 main(float2 at) { half4 drawn = content.eval(at); return SWAP > 0 && at.x < size.x / 2 ? drawn.brga : drawn; }
        """;

    public MaterialTests()
    {
        AddFile("swap.sksl", Swap);
        AddFile("swap.xml",
            """<Material shader="test/swap"><properties><item name="SWAP" value="true"/></properties></Material>""");
    }

    [Fact]
    public void A_change_shows_on_all_who_share_a_material_but_not_on_a_copy()
    {
        var screen = Show("""
            <object rect="0 0 100 100"><Box color="#FF0000" material="test/swap"/></object>
            <object rect="200 100 100 100"><Box color="#FF0000" material="test/swap"/></object>
            """);
        var (first, second) = (screen.Children[0].Get<Box>()!, screen.Children[1].Get<Box>()!);
        // Until here both boxes use the one loaded asset, so without the copy the next change
        // would reach them both.
        second.Material = second.Material!.Copy();
        Assert.Equal(["#00FF00", "#FF0000"], [Seen(40, 50), Seen(60, 50)]);

        first.Material!.SetKeyword("SWAP", false);
        // Asked without a step in between: setting the keyword must itself make the screen out of
        // date.
        Assert.True(Runtime.Renderer.NeedsDrawing);
        // The first box lost its swap, while the second, at x = 240 in the left half of its own
        // area, still has it.
        Assert.Equal(["#FF0000", "#00FF00"], [Seen(40, 50), Seen(240, 150)]);

        second.Material.CopyPropertiesFrom(first.Material);
        Assert.Equal("#FF0000", Seen(240, 150));
    }

    [Fact]
    public void Groups_inside_each_other_apply_their_materials_from_the_inside_out_and_within_their_mask()
    {
        ShowSquare("""
            <Mask/><MaterialGroup material="test/swap"/>
            <object rect="0 0 100 50"><MaterialGroup material="test/swap"/><Box color="#FF0000"/></object>
            <object rect="0 50 100 100"><Box color="#FF0000"/></object>
            """);
        // The upper box passes through both groups, red to green to blue, and the lower one
        // through the outer group only. The last pixel lies below the 100-unit mask, so nothing is
        // drawn there although the box reaches it.
        Assert.Equal(["#0000FF", "#00FF00", "#000000"], [Seen(20, 20), Seen(20, 70), Seen(20, 120)]);
    }

    [Fact]
    public void A_texture_is_stretched_over_the_graphic()
    {
        AddPicture("""<rect x="50" width="50" height="100" fill="#0000FF"/>""");
        AddFile("show.sksl", "uniform shader _Texture;\nhalf4 main(float2 at) { return _Texture.eval(at); }");
        AddFile("show.xml", """<Material shader="test/show"/>""");
        var material = Show("""<object rect="0 0 400 50"><Image material="test/show"/></object>""")
            .GetInChildren<Image>()!.Material!;
        Assert.Equal("#000000", Seen(300, 25));

        material.SetTexture("_Texture", Runtime.Assets.Load<Picture>("test/picture"));
        // The picture is blue from its middle on. Stretched from 100 to 400 units, that edge falls
        // on x = 200, between the two pixels.
        Assert.Equal(["#000000", "#0000FF"], [Seen(190, 25), Seen(210, 25)]);
    }

    [Fact]
    public void Mixing_by_matrix_gives_what_the_shader_would()
    {
        var material = ShowSquare("""<Box color="#E8663DC0" material="materials/hologram"/>""").Get<Box>()!.Material!;
        material.SetFloat("_Grey", 0.7f);
        material.SetFloat("_Flash", 0.2f);
        material.SetFloat("_Fade", 0.3f);
        var mixed = PixelAt(50, 50);

        // A distortion too small to see, but not zero, so that the same mix has to come from the
        // shader; the two colours may differ by 0.01 at most.
        material.SetFloat("_Distortion", 0.001f);
        Assert.InRange(Vector4.Distance(mixed.ToVector(), PixelAt(50, 50).ToVector()), 0, 0.01f);
        // Guards against a comparison of two unmixed or empty pixels: the box's own red, E8, is
        // about 0.91, and even on black at its alpha it would be about 0.68.
        Assert.InRange(mixed.R, 0.2f, 0.5f);
    }

    [Fact]
    public void A_ring_fills_with_the_clock_and_ignores_properties_that_it_does_not_have()
    {
        var ring = ShowSquare("""<Image material="materials/ring"/>""").Get<Image>()!.Material!;
        ring.SetColor("_FillColor", new Color(1, 0, 0));
        ring.SetColor("_BgColor", new Color(0, 0, 1));
        ring.SetFloat("_FillPercent", 0.5f);
        // Setting an unknown property must neither throw nor store anything: it reads back as 0
        // below.
        ring.SetFloat("_Unheard", 1);
        // Half filled, clockwise from the top: the right side has the fill colour, the left the
        // background, and the middle is a hole.
        Assert.Equal(["#FF0000", "#000000", "#0000FF"], [Seen(94, 50), Seen(50, 50), Seen(6, 50)]);
        Assert.Equal((false, 0), (ring.HasProperty("_Unheard"), ring.GetFloat("_Unheard")));
    }

    /// <summary>
    /// The first shader fails on its own second line, so the error names the .sksl file. The second
    /// shader is valid and only the item's name is wrong, so the error belongs to the .xml file.
    /// </summary>
    [Theory]
    [InlineData("uniform float A;\nhalf4 main(float2 at) { return nothing; }", "A", "wrong.sksl(2): unknown identifier")]
    [InlineData(Swap, "SWOP", "wrong.xml(1): Expected one of SWAP")]
    public void What_is_wrong_is_told_with_file_and_line(string shader, string property, string message)
    {
        AddFile("wrong.sksl", shader);
        AddFile("wrong.xml",
            $"""<Material shader="test/wrong"><properties><item name="{property}" value="1"/></properties></Material>""");
        Assert.Contains(message, Assert.Throws<ContentException>(() => Runtime.Assets.Load<Material>("test/wrong")).Message);
    }
}
