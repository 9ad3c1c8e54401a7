/*
 * Pins down the text form of curves and the shapes of the eases. Texts go through Curve.Parse and
 * then either Evaluate or the message of a FormatException, while eases are sampled directly with
 * At. The cases share no state.
 */
using Engine.Animation;

namespace Engine.Tests.Animation;

public sealed class CurveTests : EngineTest
{
    /// <summary>
    /// A word after a time is the ease by which that key is reached; numbers there are slopes,
    /// first the arriving and then the leaving one. "0 9 4: 0; 2 -4 9: 0" therefore uses only 4 and
    /// -4 between its keys: halfway, 2 * (0.125 * 4 + 0.125 * 4) = 2. Of two keys at one time, the
    /// later gives the value.
    /// </summary>
    [Theory]
    [InlineData("7", 3, 7)]
    [InlineData("1: 10; 3: 20", 0, 10)]
    [InlineData("1: 10; 3: 20", 1.5f, 12.5f)]
    [InlineData("1: 10; 3: 20", 9, 20)]
    [InlineData("0: 0; 2 out-quad: 4", 1, 3)]
    [InlineData("0: 0; 1 step: 4", 0.99f, 0)]
    [InlineData("0: 0; 1: 1; 1: 5; 2: 6", 1, 5)]
    [InlineData("0 0: 0; 2 0: 1", 0.5f, 0.15625f)]
    [InlineData("0 9 4: 0; 2 -4 9: 0", 1, 2)]
    public void A_curve_has_the_values_that_its_keys_describe(string text, float time, float expected) =>
        Assert.Equal(expected, Curve.Parse(text).Evaluate(time), 1e-5f);

    [Theory]
    [InlineData("", "Expected keys")]
    [InlineData("1: 0; 0: 1", "order of their times")]
    [InlineData("0 sideways: 1", "one of Linear")]
    [InlineData("out-quad: 1", "Expected a time")]
    [InlineData("0: much", "Expected a number")]
    public void A_wrong_curve_says_what_was_expected(string text, string expected) =>
        Assert.Contains(expected, Assert.Throws<FormatException>(() => Curve.Parse(text)).Message);

    [Theory]
    [InlineData(Ease.InQuad, 0.5f, 0.25f)]
    [InlineData(Ease.OutCubic, 0.5f, 0.875f)]
    [InlineData(Ease.InOutCubic, 0.25f, 0.0625f)]
    [InlineData(Ease.InOutSine, 1 / 3f, 0.25f)]
    [InlineData(Ease.OutBack, 0.58f, 1.1f)]
    [InlineData(Ease.OutBounce, 1 / 2.75f, 1)]
    [InlineData(Ease.OutBounce, 1.5f / 2.75f, 0.75f)]
    public void An_ease_has_its_shape(Ease ease, float t, float expected) => Assert.Equal(expected, ease.At(t), 1e-3f);

    [Fact]
    public void No_ease_but_the_step_jumps()
    {
        foreach (var ease in Enum.GetValues<Ease>().Except([Ease.Step]))
        {
            // Samples lie 1/10,000 apart, so the limit of 0.02 allows slopes up to 200, while a
            // real jump shows its full height.
            var leap = Enumerable.Range(0, 10_000).Max(step => Math.Abs(ease.At((step + 1) / 1e4f) - ease.At(step / 1e4f)));
            Assert.True(leap < 0.02f, $"{ease} jumps by {leap}.");
        }
    }
}
