using System.Text;

namespace Game.IdleScreen;

/// <summary>Counts idle currency towards a target that stands after it: "250/1000".</summary>
public sealed class RatioIdleCurrencyTicker : IdleCurrencyTextNumberTicker
{
    private string _suffix = "";

    public RatioIdleCurrencyTicker(Text text, double initial, string suffix) : base(text) => SetSuffix(suffix, initial);

    public void SetSuffix(string suffix, double value)
    {
        _suffix = suffix;
        SetInternal(value);
    }

    protected override void ValueToString(double value, StringBuilder words)
    {
        base.ValueToString(value, words);
        words.Append('/').Append(_suffix);
    }
}
