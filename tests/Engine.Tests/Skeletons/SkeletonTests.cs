/*
 * Tests skeletons by posing a small figure and reading single pixels. AddSkeleton writes the
 * drawing, the poses and two skeleton files into the test's assets, and Stage loads one of them
 * into a view. A test then plays animations, moves time on and compares colours at points worked
 * out from the drawing. The last test uses a real character instead, to measure allocations and
 * rasters.
 */
using Engine.Assets;
using Engine.Drawing;
using Engine.Skeletons;

namespace Engine.Tests.Skeletons;

/// <summary>
/// A white post with a red arm that points right, and a blue weight hanging from the hand. One unit is one pixel.
/// </summary>
public sealed class SkeletonTests : EngineTest
{
    /// <summary>
    /// The weight is written before the arm it hangs on, so parents may come later in the file.
    /// Being first it is also drawn behind the arm. Errors are expected at certain lines of this
    /// text, so a line added or removed shifts them.
    /// </summary>
    private const string Parts = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200">
          <g id="weight" data-pivot="170 100" data-parent="arm"><rect x="165" y="100" width="10" height="40" fill="#0000FF"/></g>
          <g id="post" data-pivot="100 200" data-parent="root">
            <rect x="80" y="40" width="40" height="160" fill="#FFFFFF"/>
            <g id="lamp_on"><rect x="110" y="40" width="10" height="20" fill="#00FF00"/></g>
            <g id="lamp_off" opacity="0"><rect x="110" y="40" width="10" height="20" fill="#0000FF"/></g>
          </g>
          <g id="arm" data-pivot="100 100" data-parent="post"><rect x="95" y="95" width="70" height="10" fill="#FF0000"/></g>
        </svg>
        """;

    /// <summary>
    /// Raise also moves a "tail" that the drawing lacks, which must not keep the skeleton from
    /// loading. The line numbers matter here as well.
    /// </summary>
    private const string Poses = """
        <repertoire>
          <slot name="lamp" groups="lamp" choices="on off"/>
          <animation name="Idle" loop="true" times="0 | 1"/>
          <animation name="Raise" loop="true" times="0 | 1"><move part="arm" keys="-90"/><move part="tail" keys="5"/></animation>
          <animation name="Slide" softness="0" times="0 | 0.5" hide="weight">
            <move part="post" keys="0 | 0 (100, 0)"/>
            <show slot="lamp" keys="0: on; 0.2: off"/>
          </animation>
        </repertoire>
        """;

    private static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    [Theory]
    [InlineData("", 100, 50, 125, 30)]
    [InlineData("""<fit parts="weight" dangles="true"/>""", 100, 50, 97, 32)]
    [InlineData("""<fit parts="arm" share="0.5"/>""", 135, 65, 168, 69)]
    public void A_part_turns_about_its_pivot_and_carries_those_that_hang_on_it(
        string fit, int armX, int armY, int weightX, int weightY)
    {
        // At -90 degrees the arm points up from (100, 100) and the hand is at (100, 30). The
        // weight, turned along, lies to the right of it and covers (125, 30); dangling, it hangs
        // straight down and covers (97, 32). With a share of 0.5 the arm turns 45 degrees, through
        // (135, 65).
        var view = Stage(fit);

        view.Clear();
        // No time passes after this, so the pixels have to show the full turn at once.
        view.Play("Raise");

        Assert.Equal((Red, Blue), (PixelAt(armX, armY), PixelAt(weightX, weightY)));
    }

    [Fact]
    public void It_stands_on_the_pivot_at_the_height_of_the_rectangle_and_flips_about_its_feet()
    {
        var view = Stage();
        // The height of 100 halves the figure of 200, and the width of 7 has no say. The arm is
        // then 50 above the feet, at y = 150, and flipping takes it to the left of x = 100.
        view.Transform.Resize(new Vector2(7, 100));
        view.Flip = true;

        Assert.Equal((Color.White, Color.Black, Red), (PixelAt(100, 198), PixelAt(100, 201), PixelAt(75, 150)));
    }

    [Fact]
    public void A_slot_shows_what_code_says_or_else_the_animation_or_else_its_first_choice()
    {
        var view = Stage();
        Assert.Equal(Green, PixelAt(115, 50));

        view.Play("Slide");
        // Half of the 0.5 s has moved the post by 50, and the lamp with it from x = 115 to 165.
        // The lamp went off at 0.2 s. The weight would now cover (220, 130), but Slide hides it.
        Host.Step(0.25);
        Assert.Equal((Blue, Color.Black), (PixelAt(165, 50), PixelAt(220, 130)));

        view.Show("lamp", "on");
        Assert.Equal(Green, PixelAt(165, 50));
        // Null takes the choice made by code away, so the animation decides again.
        view.Show("lamp", null);
        Assert.Equal(Blue, PixelAt(165, 50));
    }

    [Fact]
    public void The_queue_is_played_in_order_within_one_long_step_and_then_it_rests()
    {
        var (view, heard) = (Stage(), "");
        view.Play("Slide", delay: 0.5f, whenDone: () => heard += "a");
        view.Enqueue("Raise", whenDone: () => heard += "b");
        // An animation that does not exist still reports that it is done, so the queue does not
        // get stuck on it.
        view.Enqueue("Unknown", whenDone: () => heard += "c");
        view.Enqueue("Slide", times: 3, whenDone: () => heard += "d");

        view.Advance(4.25f);
        Assert.Equal(("abc", "Slide", 0.25f), (heard, view.Current!.Name, view.Position));

        // Slide has 0.25 s left in its last round; the remaining 0.75 s go to Idle, so no time is
        // lost between the two.
        view.Advance(1);
        Assert.Equal(("abcd", "Idle", 0.75f), (heard, view.Current.Name, view.Position));
    }

    [Fact]
    public void A_blend_that_is_cut_short_and_a_change_of_outfit_keep_the_pose()
    {
        var view = Stage();
        view.Blend = 0.5f;
        view.Play("Raise");
        // Half of the blend has passed, so the arm is at -45 degrees and covers (135, 65).
        Host.Step(0.25);
        Assert.Equal(Red, PixelAt(135, 65));

        // The new blend has to begin at the half-raised pose. Starting from the end of Raise or
        // from Idle would make the arm jump.
        view.Play("Idle");
        Assert.Equal(Red, PixelAt(135, 65));

        view.Skeleton = Runtime.Assets.Load<Skeleton>("test/green");
        Assert.Equal(Green, PixelAt(135, 65));
        // The blend towards Idle is over, and the arm points right again, now in green.
        Host.Run(0.5);
        Assert.Equal(Green, PixelAt(150, 100));
    }

    [Fact]
    public void Fading_does_not_show_the_parts_through_each_other()
    {
        var view = Stage();
        view.Alpha = 0.8f;
        view.Owner.Add<CanvasGroup>().Alpha = 0.5f;

        // Here the red arm lies over the white post. The alphas multiply to 0.8 * 0.5 = 0.4 for
        // the figure as a whole; fading part by part would let white through and raise green and
        // blue above 0.
        Assert.Equal(new Color(0.4f, 0, 0), PixelAt(110, 100));
    }

    [Fact]
    public void Off_the_screen_it_keeps_time_but_asks_for_no_drawing()
    {
        var view = Stage();
        view.Transform.Position -= new Vector2(1000, 0);
        // Draws once at the new place, so that the move itself no longer asks for drawing when
        // that is checked.
        PixelAt(0, 0);
        Host.Step();
        PixelAt(0, 0);
        var position = view.Position;

        Host.Step(0.25);

        Assert.False(Runtime.Renderer.NeedsDrawing);
        Assert.Equal(position + 0.25f, view.Position, 1e-4f);
    }

    [Theory]
    [InlineData("parent=\"arm\"", "parent=\"arms\"", "parts.svg(2)", "Did you mean \"arm\"?")]
    [InlineData("parent=\"root\"", "parent=\"weight\"", "parts.svg(8)", "hangs on itself")]
    [InlineData("keys=\"-90\"", "keys=\"1 | 2 | 3\"", "poses.xml(4)", "each of the 2 times")]
    [InlineData("(100, 0)", "(100)", "poses.xml(6)", "Expected degrees")]
    [InlineData("0.2: off", "0.2: dim", "poses.xml(7)", "one of on, off")]
    [InlineData("0 | 0.5", "0.5 | 0", "poses.xml(5)", "rising from 0")]
    [InlineData("softness", "softnes", "poses.xml(5)", "Did you mean \"softness\"?")]
    public void What_is_wrong_is_told_with_file_and_line(string right, string wrong, string place, string message)
    {
        AddSkeleton("");
        // The replacement is tried on both texts, though each wrong piece occurs in one of them.
        // Hanging the post on the weight closes a ring of post, weight and arm, which is told at
        // the arm's line.
        AddFile("parts.svg", Parts.Replace(right, wrong));
        AddFile("poses.xml", Poses.Replace(right, wrong));

        var error = Assert.Single(Assert.Throws<ContentException>(() => Runtime.Assets.Load<Skeleton>("test/post")).Errors);

        Assert.StartsWith(place, error.ToString());
        Assert.Contains(message, error.Message);
    }

    [Fact]
    public void A_real_character_plays_blends_and_fades_without_allocating_or_rasterising_again()
    {
        var view = Show(
            """<object size="300"><SkeletonView skeleton="cast/varrow" color="white/0.5" animations="Cheer Idle"/></object>""")
            .GetInChildren<SkeletonView>()!;
        using var screen = Host.TakePicture();
        using var canvas = new SkiaSharp.SKCanvas(screen);
        // The first round fills the caches, and so is not measured.
        Round();
        var rasters = Runtime.Renderer.Rasters.Made;

        // The tuple is evaluated from left to right, so the rasters are counted after the measured
        // round.
        Assert.Equal((0, rasters), (Allocations.Of(Round), Runtime.Renderer.Rasters.Made));

        void Round()
        {
            // 22 steps of 0.2 s make 4.4 s, and each one is drawn, so posing and drawing are both
            // measured.
            for (var frame = 0; frame < 22; frame++)
            {
                Host.Step(0.2);
                Runtime.Renderer.Draw(canvas);
            }
        }
    }

    private void AddSkeleton(string fit)
    {
        AddFile("parts.svg", Parts);
        // The same shapes with a green arm, so that a pixel tells which skeleton is shown while
        // the pose stays comparable.
        AddFile("greenparts.svg", Parts.Replace("#FF0000", "#00FF00"));
        AddFile("poses.xml", Poses);
        AddFile("post.xml",
            $"""<Skeleton picture="test/parts" feet="100 200" repertoires="test/poses"><fits>{fit}</fits></Skeleton>""");
        AddFile("green.xml", """<Skeleton picture="test/greenparts" feet="100 200" repertoires="test/poses"/>""");
    }

    private SkeletonView Stage(string fit = "")
    {
        // The files have to be there before the markup below loads "test/post". The square of 200
        // matches the drawing, and its pivot at the bottom middle is where the feet stand.
        AddSkeleton(fit);
        return Show("""<object rect="0 0 200 200" pivot="0.5 0"><SkeletonView skeleton="test/post"/></object>""")
            .GetInChildren<SkeletonView>()!;
    }
}
