/*
 * Supplies whole-number steps to the base class, which runs the count and writes the exact end
 * value.
 */
using System.Text;

namespace Game.Ui;

/// <summary>Counts whole things. One more or less is written at once.</summary>
public sealed class IntTextNumberTicker : TextNumberTicker<int>
{
    /// <summary>
    /// SetTo would write nothing for an initial 0, which DisplayedValue already holds.
    /// </summary>
    public IntTextNumberTicker(Text text, int initial) : base(text) => SetInternal(initial);

    protected override int LerpValue(int start, int end, float percent) => (int)double.Lerp(start, end, percent);

    protected override void ValueToString(int value, StringBuilder words) => words.Append(value);

    /// <summary>
    /// Widened to long, since the distance between two ints can overflow an int.
    /// </summary>
    protected override AnimationType AnimationFor(int start, int end) => Math.Abs((long)start - end) switch
    {
        0 => AnimationType.None,
        1 => AnimationType.Instant,
        _ => AnimationType.Animate,
    };
}
