using System.Collections;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweening;
using Engine.Typography;

namespace Engine.Tests.Tweening;

public sealed class TweenTests : EngineTest
{
    private readonly Transform _dot;

    public TweenTests() => _dot = new SceneObject("Dot").Transform;

    [Fact]
    public void A_tween_eases_out_from_the_value_it_finds_after_its_delay_and_completes_once()
    {
        var completions = 0;
        var tween = _dot.MoveXTo(120, 0.5f).After(0.5f).WhenDone(() => completions++);

        Host.Step(0.25);
        _dot.Position = new Vector2(20, 7);
        Host.Run(0.5, step: 0.25);
        Assert.Equal(new Vector2(95, 7), _dot.Position);

        Host.Run(1);
        tween.Finish();
        Assert.Equal((120, false, 1), (_dot.Position.X, tween.IsPlaying, completions));
    }

    [Theory]
    [InlineData(false, 3, 0.125, 25)]
    [InlineData(false, 3, 0.325, 25)]
    [InlineData(true, 3, 0.125, 75)]
    [InlineData(true, 2, 0.325, 0)]
    [InlineData(true, 3, 0.325, 100)]
    [InlineData(true, Tween.Endless, 0.325, 75)]
    public void Loops_are_counted_within_one_long_step(bool yoyo, int times, double step, float expected)
    {
        var tween = _dot.MoveXTo(100, 0.1f).Eased(Ease.Linear);
        _ = yoyo ? tween.Yoyo(times) : tween.Looped(times + 1);

        Host.Step(step);

        Assert.Equal(expected, _dot.Position.X, 0.01f);
    }

    [Fact]
    public void Finishing_an_endless_yoyo_brings_it_home()
    {
        var tween = _dot.JumpBy(new Vector2(0, 10), height: 2, hops: 2, 1).Yoyo();
        Host.Run(2.25, step: 0.25);
        Assert.Equal(4.5f, _dot.Position.Y, 0.01f);

        tween.Finish();

        Assert.Equal((Vector2.Zero, false), (_dot.Position, tween.IsPlaying));
    }

    [Fact]
    public void Only_a_tween_in_real_time_moves_while_time_stands_still()
    {
        Time.Scale = 0;
        _dot.MoveXTo(1, 0.1f);
        _dot.MoveYTo(1, 0.1f).InRealTime();

        Host.Run(1);

        Assert.Equal(new Vector2(0, 1), _dot.Position);
    }

    [Fact]
    public void Tweens_are_stopped_and_finished_by_their_target()
    {
        var (box, tag, number) = (_dot.Owner.Add<Box>(), new object(), 0f);
        Tween[] tweens = [_dot.ScaleTo(2, 1), box.FadeTo(0, 1), Tween.Between(0, 5f, 1, now => number = now).For(tag)];

        Tween.StopAll(box);
        Assert.Equal([true, false, true], tweens.Select(tween => tween.IsPlaying));
        Tween.FinishAll(tag);
        Tween.StopAll(_dot.Owner);
        Host.Run(2);

        Assert.Equal((1, 1, 5), (_dot.Scale.X, box.Alpha, number));
    }

    [Fact]
    public void Tweens_of_a_destroyed_object_end_without_completing()
    {
        Tween[] tweens =
        [
            _dot.ScaleTo(2, 1).WhenDone(() => Assert.Fail()),
            new Sequence().Then(_dot.RotateBy(9, 1)).Call(() => Assert.Fail()).Looped(),
        ];

        _dot.Owner.Destroy();
        Host.Run(2);

        Assert.DoesNotContain(tweens, tween => tween.IsPlaying);
    }

    [Fact]
    public void A_setter_or_handler_that_throws_is_logged_and_the_others_go_on()
    {
        var heard = false;
        Tween.Between(0, 1f, 1, _ => throw new InvalidOperationException("setter"));
        _dot.MoveXTo(1, 0.1f).WhenDone(() => throw new InvalidOperationException("handler")).WhenDone(() => heard = true);

        Host.Run(1);

        Assert.True(heard);
        Assert.Equal(2, TakeErrors().Length);
    }

    [Fact]
    public void A_routine_goes_on_in_the_frame_in_which_its_tween_ends()
    {
        var (ended, resumed) = (0, -1);
        _dot.Owner.Add<Box>().StartRoutine(Steps());

        Host.Run(1);

        Assert.Equal(ended, resumed);

        IEnumerator Steps()
        {
            yield return _dot.MoveXTo(1, 0.5f).WhenDone(() => ended = Time.Frame);
            resumed = Time.Frame;
        }
    }

    [Fact]
    public void A_punch_swings_to_both_sides_and_like_a_shake_ends_where_it_began()
    {
        List<float> scales = [];
        _dot.Position = new Vector2(3, 4);
        _dot.WobbleScale(Vector2.One, Wobble.Punch(0.5f)).WhenMoved(() => scales.Add(_dot.Scale.X));
        _dot.WobblePosition(new Vector2(30), Wobble.Shake(0.5f));

        Host.Run(0.1, step: 0.002);
        Assert.NotEqual(new Vector2(3, 4), _dot.Position);
        Host.Run(0.5, step: 0.002);

        Assert.Equal(2, scales.Max(), 0.01f);
        Assert.Equal(0.2f, scales.Min(), 0.01f);
        Assert.Equal((Vector2.One, new Vector2(3, 4)), (_dot.Scale, _dot.Position));
    }

    [Fact]
    public void Typing_counts_characters_not_tags_and_leaves_no_limit_behind()
    {
        var text = _dot.Owner.Add<Text>();
        text.TypeOut("<b>Good</b> eve", 0.5f);

        Host.Step(0.26);
        Assert.Equal(4, text.VisibleCharacters);
        Host.Step(0.26);
        Assert.Equal(int.MaxValue, text.VisibleCharacters);
    }

    [Fact]
    public void Playing_and_aiming_anew_allocate_nothing()
    {
        var slide = _dot.MoveXTo(1, 0.1f);
        new Sequence().Then(_dot.ScaleTo(2, 0.1f)).Call(() => { }).Then(_dot.WobbleRotation(8, Wobble.Punch(0.1f))).Looped();
        Slide(50);

        Assert.Equal(0, Allocations.Of(() => Slide(90)));
        Assert.Equal(90, _dot.Position.X);

        void Slide(float x)
        {
            slide.Retarget(x, 0.3f);
            Host.RunFrames(40);
        }
    }
}
