/*
 * Tests the layers of a shape by reading the colours of chosen rows down its middle column.
 */
namespace Engine.Tests.Drawing;

public sealed class ShapeTests : EngineTest
{
    private const string Layers = """
        color="#0000FF" lip="8" lipColor="#00FF00" edge="6" edgeColor="#FFFF00"
        rim="4" rimColor="#FF0000" glow="10" glowColor="#FF00FF"
        """;

    /// <summary>
    /// The shape covers rows 100 to 199; glow and rim lie above it, edge, body and lip within. Sunk
    /// by 8, it shows the edge at 110 instead of 102, and the body covers row 196, where the lip
    /// was.
    /// </summary>
    [Theory]
    [InlineData($"<Box {Layers}/>", "92: #FF00FF, 98: #FF0000, 102: #FFFF00, 150: #0000FF, 196: #00FF00")]
    [InlineData($"""<Box {Layers} sink="8"/>""", "102: #FF0000, 110: #FFFF00, 196: #0000FF")]
    [InlineData($"""<CanvasGroup alpha="0.2"/><Box {Layers}/>""", "92: #330033, 98: #330000, 150: #000033, 196: #003300")]
    [InlineData("""<Box border="5" borderColor="#FF0000" shadow="8" shadowColor="#00FF00"/>""",
        "102: #FF0000, 150: #FFFFFF, 204: #00FF00")]
    [InlineData("""<Ring thickness="20" amount="0.25" trackColor="#FF0000"/>""", "110: #FFFFFF, 150: #000000, 190: #FF0000")]
    [InlineData("""<Outline thickness="10"/>""", "105: #FFFFFF, 150: #000000")]
    [InlineData("""<Wash colors="#FF0000 #FF0000 #0000FF #0000FF"/>""", "110: #FF0000, 190: #0000FF")]
    public void From_top_to_bottom_a_shape_has_these_colours(string shape, string expected)
    {
        Show($"""<object rect="100 100 100 100">{shape}</object>""");

        // The rows to read are taken from the expected text itself, so a case states each row just
        // once.
        var rows = expected.Split(", ").Select(row => int.Parse(row.Split(':')[0]));

        Assert.Equal(expected, string.Join(", ", rows.Select(y => $"{y}: {PixelAt(150, y)}")));
    }
}
