using System.Text;
using Game.Idle;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Counts idle currency. A change is judged in hundredths of the unit shown: of a million for "1.23 M".</summary>
public class IdleCurrencyTextNumberTicker(Text text) : TextNumberTicker<double>(text)
{
    public IdleCurrencyTextNumberTicker(Text text, double initial) : this(text) => SetInternal(initial);

    protected override double LerpValue(double start, double end, float percent) => double.Lerp(start, end, percent);

    protected override void ValueToString(double value, StringBuilder words) => Util.AppendIdleCurrency(words, value);

    protected override AnimationType AnimationFor(double start, double end)
    {
        if (start == end)
            return AnimationType.None;

        var smaller = Math.Min(Math.Abs(start), Math.Abs(end));
        if (smaller == 0)
            return AnimationType.Animate;

        var unit = Math.Pow(10, (int)Math.Log10(smaller) / 3 * 3);
        return (Math.Abs(start - end) / unit) switch
        {
            < 0.01 => AnimationType.None,
            < 0.02 => AnimationType.Instant,
            _ => AnimationType.Animate,
        };
    }
}
