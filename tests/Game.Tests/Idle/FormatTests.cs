using System.Globalization;
using Game.Idle;

namespace Game.Tests.Idle;

public sealed class FormatTests : TestGame
{
    [Theory]
    [InlineData(-0.5, "0")]
    [InlineData(9999.99, "9999")]
    [InlineData(10_000, "10.00 K")]
    [InlineData(1_234_567, "1.23 M")]
    [InlineData(999_999_999, "1000.00 M")]
    [InlineData(1e12, "1.00 C")]
    [InlineData(1e36, "1.00 L")]
    [InlineData(1e75, "1.00 Z")]
    [InlineData(1e78, "1.00 AA")]
    [InlineData(1e234, "1.00 CA")]
    [InlineData(double.MaxValue, "179.77 CY")]
    [InlineData(double.NaN, "NaN")]
    public void Amounts_get_a_letter_for_each_thousand(double amount, string expected) =>
        Assert.Equal(expected, Util.ToIdleCurrencyString(amount));

    [Theory]
    [InlineData(2.24, "2,24", "2")]
    [InlineData(2.26, "2,26", "2,3")]
    [InlineData(0.1 + 0.2, "0,3", "0,3")]
    [InlineData(10_500, "10,50 K", "10,50 K")]
    public void Bonuses_and_ratios_keep_some_fraction_in_the_format_of_the_device(double value, string bonus, string ratio)
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");

        Assert.Equal((bonus, ratio), (Util.ToIdleBonusString(value), Util.ToIdleRatioString(value)));
    }

    [Theory]
    [InlineData(45, 50, true, "45s")]
    [InlineData(1800, 1800, true, "30m")]
    [InlineData(1800, 3600, false, "0")]
    [InlineData(5400, 5400, true, "1h")]
    [InlineData(86400, 86400, true, "24h")]
    public void Time_away_is_written_in_the_unit_of_its_target(double seconds, double target, bool addUnits, string expected) =>
        Assert.Equal(expected, ForcedIdleGoal.GetProgression(seconds, target, addUnits));
}
