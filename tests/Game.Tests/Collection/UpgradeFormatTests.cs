/*
 * Checks two ways of writing a duration and the layout of a display case page, each against a
 * table of inputs and results.
 */
using Game.Collection;
using Game.IdleScreen;

namespace Game.Tests.Collection;

public sealed class UpgradeFormatTests : TestGame
{
    /// <summary>
    /// The budget counts characters: 0.005 fits whole into six, but becomes 0.01s in five. Of 90061
    /// seconds, seven characters hold only days and hours. The lower limit ignores the budget, with
    /// ten characters under one of nine.
    /// </summary>
    [Theory]
    [InlineData(5, 0, "")]
    [InlineData(0.26, 4, "0.3s")]
    [InlineData(0.005, 5, "0.01s")]
    [InlineData(0.005, 6, "0.005s")]
    [InlineData(0.123456, 13, "0.12s")]
    [InlineData(0.00002, 8, "0.00002s")]
    [InlineData(0.000001, 9, "< 0.00001s")]
    [InlineData(0, 13, "< 0.00001s")]
    [InlineData(1, 13, "1s")]
    [InlineData(2 / 1.2, 13, "1.7s")]
    [InlineData(2 / 1.2, 3, "1s")]
    [InlineData(12, 13, "12s")]
    [InlineData(59.97, 13, "1m")]
    [InlineData(64.7, 13, "1m 4s")]
    [InlineData(3599.97, 13, "1h")]
    [InlineData(90061, 13, "1d 1h 1m 1s")]
    [InlineData(90061, 7, "1d 1h")]
    [InlineData(3605, 13, "1h 5s")]
    public void A_production_time_keeps_to_its_budget(double seconds, int budget, string expected) =>
        Assert.Equal(expected, GeneratorUpgradeUI.FormatSpeed(seconds, budget));

    /// <summary>
    /// Exactly 60 stays in seconds, and 3661 loses its last second.
    /// </summary>
    [Theory]
    [InlineData(0.5, "0.5s")]
    [InlineData(2 / 1.2, "1.667s")]
    [InlineData(60, "60s")]
    [InlineData(61, "1m1s")]
    [InlineData(3661, "1h1m")]
    public void A_cycle_is_written_with_two_units_at_most(double seconds, string expected) =>
        Assert.Equal(expected, UpgradeGeneratorInfoPopup.FormatGeneratorTime(seconds));

    /// <summary>
    /// Neighbours stand 220 apart, but 330 on either side of the wide member, whose index is the
    /// second argument; -1 means none.
    /// </summary>
    [Theory]
    [InlineData(1, -1, new[] { 0 })]
    [InlineData(5, -1, new[] { -440, -220, 0, 220, 440 })]
    [InlineData(4, 1, new[] { -440, -110, 220, 440 })]
    public void Members_stand_evenly_on_a_page_and_a_wide_one_gets_more_room(int count, int wide, int[] places) =>
        Assert.Equal(places, DisplayCasePage.Places(count, wide).Select(x => (int)MathF.Round(x)));
}
