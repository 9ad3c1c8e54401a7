using Engine.Animation;
using Engine.Tweening;

namespace Engine.Tests.Tweening;

public sealed class SequenceTests : EngineTest
{
    private readonly Transform _dot;
    private readonly List<string> _heard = [];

    public SequenceTests() => _dot = new SceneObject("Dot").Transform;

    [Theory]
    [InlineData(0.001)]
    [InlineData(1 / 60.0)]
    [InlineData(0.33)]
    public void What_happens_does_not_depend_on_the_length_of_a_frame(double step)
    {
        Story();

        Host.Run(1, step);

        Assert.Equal(["begin 0 0", "half 50 0", "there 100 0", "inner 100 30", "done 110 30"], _heard);
    }

    [Theory]
    [InlineData(Callbacks.All, 5)]
    [InlineData(Callbacks.Completion, 1)]
    [InlineData(Callbacks.None, 0)]
    public void Finishing_sets_every_value_and_calls_those_it_is_told_to(Callbacks callbacks, int calls)
    {
        Story().Finish(callbacks);
        Host.Run(1);

        Assert.Equal((new Vector2(110, 30), calls), (_dot.Position, _heard.Count));
    }

    [Fact]
    public void A_finished_sequence_plays_backwards_in_silence_and_forwards_again()
    {
        var story = Story();
        story.Finish(Callbacks.None);

        story.PlayBackwards();
        Host.Step(0.25);
        Assert.Equal(50, _dot.Position.X, 0.01f);
        Host.Run(1);
        Assert.Equal((Vector2.Zero, false, 0), (_dot.Position, story.IsPlaying, _heard.Count));

        story.Play();
        Host.Run(1);
        Assert.Equal((new Vector2(110, 30), 5), (_dot.Position, _heard.Count));
    }

    [Fact]
    public void A_part_placed_before_the_start_is_already_under_way_and_a_rest_put_first_shifts_all()
    {
        var early = new Sequence().At(-0.15f, Slide(100, 0.5f));
        var late = new Sequence().Then(_dot.MoveYTo(100, 0.1f).Eased(Ease.Linear)).RestFirst(0.05f);

        Host.Step(0.1);

        Assert.Equal(0.35f, early.Duration, 1e-5f);
        Assert.Equal(0.15f, late.Duration, 1e-5f);
        Assert.True(Vector2.Distance(new Vector2(50), _dot.Position) < 0.01f);
    }

    [Fact]
    public void An_ease_of_the_whole_bends_the_time_of_its_parts()
    {
        new Sequence().Then(Slide(100, 0.25f)).Then(Slide(0, 0.25f)).Eased(Ease.OutQuad);

        Host.Step(0.25);

        Assert.Equal(50, _dot.Position.X, 0.01f);
    }

    [Fact]
    public void Each_loop_starts_from_the_first_values_and_makes_its_calls()
    {
        new Sequence().Call(Note("lap")).Then(_dot.MoveBy(new Vector2(10, 0), 0.1f)).Looped();

        Host.Step(0.25);

        Assert.Equal(["lap 0 0", "lap 0 0", "lap 0 0"], _heard);
    }

    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "later 100 0,done 100 0")]
    public void A_call_may_stop_or_finish_its_own_sequence(bool finish, string expected)
    {
        var sequence = new Sequence();
        sequence.Rest(0.1f).Call(finish ? () => sequence.Finish() : sequence.Stop)
            .Then(Slide(100, 0.1f)).Call(Note("later")).WhenDone(Note("done"));

        Host.Run(0.6, step: 0.3);

        Assert.Equal(expected, string.Join(',', _heard));
    }

    [Fact]
    public void A_sequence_may_rewind_itself_when_it_is_done()
    {
        var story = Story();
        story.WhenDone(() => story.Rewind());

        Host.Run(1);

        Assert.Equal((Vector2.Zero, false, 5), (_dot.Position, story.IsPlaying, _heard.Count));
    }

    private Sequence Story() => new Sequence()
        .Call(Note("begin"))
        .Then(Slide(100, 0.1f).WhenDone(Note("there")))
        .At(0.05f, Note("half"))
        .Rest(0.05f)
        .With(new Sequence().Then(_dot.MoveYTo(30, 0.05f)).Call(Note("inner")))
        .Then(_dot.MoveBy(new Vector2(10, 0), 0.05f).After(0.05f))
        .WhenDone(Note("done"));

    private ValueTween<float> Slide(float x, float seconds) => _dot.MoveXTo(x, seconds).Eased(Ease.Linear);

    private Action Note(string what) => () => _heard.Add($"{what} {_dot.Position.X:0} {_dot.Position.Y:0}");
}
