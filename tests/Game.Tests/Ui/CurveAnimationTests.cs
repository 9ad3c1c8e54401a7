using Engine;
using Engine.Drawing;
using Game.Ui;

namespace Game.Tests.Ui;

public sealed class CurveAnimationTests : CanvasTest
{
    [Theory]
    [InlineData(CurvePlayMode.Once, 0.25f, 0, true)]
    [InlineData(CurvePlayMode.Once, 1.5f, 1, false)]
    [InlineData(CurvePlayMode.Once, 1.75f, 0, false)]
    [InlineData(CurvePlayMode.ClampForever, 9, 1, true)]
    [InlineData(CurvePlayMode.Loop, 1.75f, 0.25f, true)]
    [InlineData(CurvePlayMode.PingPong, 1.75f, 0.75f, true)]
    [InlineData(CurvePlayMode.PingPong, 2.75f, 0.25f, true)]
    public void The_mode_says_what_comes_after_the_last_key(CurvePlayMode mode, float time, float weight, bool plays)
    {
        var animation = new FloatCurveAnimation { StartTime = 0.5f, PlayMode = mode };
        Assert.Equal(weight, animation.EvaluateCurve(time));
        Assert.Equal(plays, new CurveSequence { animations = [null, animation] }.IsPlaying(time));
    }

    [Fact]
    public void A_sequence_leaves_nothing_to_the_next_and_the_last_gives_the_material_back()
    {
        var figure = Show("""
            <object><SkeletonView skeleton="cast/varrow" material="materials/hologram"/><CurveSpineAnimator/></object>
            """);
        var (animator, view, stops) = (figure.Get<CurveAnimator>()!, figure.Get<Graphic>()!, 0);
        var own = view.Material!;
        animator.OnSequencesStopped = () => stops++;

        animator.PlaySequence(Jukebox("grey-out").GetRandomSequence());
        Host.Run(2);
        Assert.Equal((1, 0), (view.Material!.GetFloat("_Grey"), own.GetFloat("_Grey")));

        Assert.Equal(1, animator.PlaySequence(Jukebox("fade-in").GetRandomSequence()));
        Assert.Equal((0, 1, 1), (view.Material.GetFloat("_Grey"), view.Material.GetFloat("_Wipe"), stops));

        Host.Run(2);
        Assert.Equal((own, 2, false), (view.Material, stops, animator.IsPlaying));
    }

    [Fact]
    public void A_jukebox_never_repeats_itself()
    {
        var drawn = Enumerable.Range(0, 40).Select(_ => Jukebox("flicker").GetRandomSequence()).ToList();
        Assert.All(drawn.Zip(drawn.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
    }

    private static CurveSequenceJukebox Jukebox(string name) => Runtime.Assets.Load<CurveSequenceJukebox>($"hologram/{name}");
}
