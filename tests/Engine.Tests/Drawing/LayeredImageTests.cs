/*
 * Tests pictures that are cut into layers so that some of their groups can move. The constructor
 * adds one small clock as test/picture for every test; its colours tell the parts apart, so single
 * pixels show where each part is. The tests look at the cut itself, at turning, moving and fading,
 * at ranges of layers, and at when an image asks for frames.
 */
using Engine.Assets;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class LayeredImageTests : DrawingTest
{
    /// <summary>
    /// In picture units the hand covers x 45 to 55 and y 5 to 45, and the clip starts at x = 20,
    /// after the shift by 50. Expected pixels in the tests follow from these numbers.
    /// </summary>
    private const string Clock = """
        <g id="back"><rect width="100" height="100" fill="#0000FF"/></g>
        <g id="works" transform="translate(50 50)">
          <circle r="4" fill="#FFFFFF"/>
          <clipPath id="glass"><rect x="-30" y="-50" width="80" height="100"/></clipPath>
          <g clip-path="url(#glass)">
            <g id="hand" data-motion="spin" data-pivot="0 0" data-ratio="-1">
                <rect x="-5" y="-45" width="10" height="40" fill="#FF0000"/></g>
          </g>
        </g>
        <g id="front"><rect y="90" width="100" height="10" fill="#00FF00"/></g>
        """;

    public LayeredImageTests() => AddPicture(Clock);

    [Fact]
    public void What_lies_between_moving_parts_is_one_layer()
    {
        var cutout = Runtime.Assets.Load<Picture>("test/picture").Cut("moving", node => node.Data("motion") is not null, ..);
        // Part 0 is all that stands still and part 1 the hand. Front cannot join the first layer
        // although it is still too, because the hand is drawn between them.
        Assert.Equal([0, 1, 0], cutout.Layers.Select(layer => layer.Part.Index));
        Assert.Equal(new Rect(0, 90, 100, 10), cutout.Layers[2].Picture.Bounds);
        // The file says "0 0" inside a group shifted by 50, so the pivot comes out in coordinates
        // of the whole picture.
        Assert.Equal(new Vector2(50), cutout.Parts[1].Node!.DataPoint("pivot"));
    }

    [Fact]
    public void A_part_turns_about_its_pivot_by_its_ratio_behind_a_clip_that_stands_still()
    {
        ShowSquare("""<LayeredImage picture="test/picture"><parts><item ids="hand" period="4"/></parts></LayeredImage>""");
        Assert.Equal("#FF0000", Seen(50, 10));
        Host.Run(1);
        // One second of a period of four is a quarter turn, to the left because the ratio is -1.
        // The hand now reaches from x = 45 to 5, but the clip hides it below 20: red at 30, blue
        // at 10.
        Assert.Equal(["#0000FF", "#FF0000", "#0000FF"], [Seen(50, 10), Seen(30, 50), Seen(10, 50)]);
    }

    [Fact]
    public void A_group_is_moved_and_faded_with_all_that_is_in_it()
    {
        // Speed 0 stops the hand, so only the offset and opacity set below can change the pixels.
        var image = ShowSquare("""<LayeredImage picture="test/picture" speed="0"/>""").Get<LayeredImage>()!;
        image.Part("works").Offset = new Vector2(20, -10);
        DrawFrames(1);
        // An offset of (20, -10) goes right and down: the circle's centre moves from (50, 50) to
        // (70, 60), and the hand goes with it.
        Assert.Equal(["#FFFFFF", "#FF0000"], [Seen(70, 60), Seen(70, 30)]);

        image.Part("works").Opacity = 0;
        Assert.True(NextFrameNeedsDrawing());
        Assert.Equal("#0000FF", Seen(70, 30));
    }

    [Theory]
    [InlineData("""to="works" """, "#0000FF", "#0000FF")]
    [InlineData("""from="front" """, "#000000", "#00FF00")]
    public void A_range_of_layers_is_shown_alone(string range, string above, string below)
    {
        // With to="works" the green front is missing at the bottom; with from="front" it is all
        // there is, on black.
        ShowSquare($"""<LayeredImage picture="test/picture" {range}/>""");
        Assert.Equal([above, below], [Seen(5, 5), Seen(5, 95)]);
    }

    [Fact]
    public void Neither_at_rest_nor_out_of_view_does_it_ask_for_frames()
    {
        var image = ShowSquare("""<LayeredImage picture="test/picture"/>""").Get<LayeredImage>()!;
        DrawFrames(2);
        Assert.True(NextFrameNeedsDrawing());

        // Coming to rest may take some frames, hence 60 of them before the check.
        image.IsResting = true;
        DrawFrames(60);
        Assert.False(NextFrameNeedsDrawing());

        // Motion is switched on again first, so that only the place outside the 400-pixel screen
        // can explain the silence. The frames in between draw the disappearance.
        image.IsResting = false;
        image.Transform.Position += new Vector2(1000, 0);
        DrawFrames(3);
        Assert.False(NextFrameNeedsDrawing());
    }

    [Fact]
    public void A_wrong_id_is_an_error_of_the_file()
    {
        var problem = Assert.Throws<ContentException>(() =>
            ShowSquare("""<LayeredImage picture="test/picture"><parts><item ids="hnad"/></parts></LayeredImage>"""));
        Assert.Contains("built.xml(1): Expected a group of test/picture, not \"hnad\".", problem.Message);
    }
}
