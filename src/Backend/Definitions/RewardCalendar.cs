using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>Rewards that are claimed in order, one a day.</summary>
internal sealed class RewardCalendar(Source source)
{
    public string Key { get; } = source.Key;

    public IReadOnlyList<Reward[]> Days { get; } = [.. source.Children("day", atLeast: 1).Select(day => day.Rewards("reward"))];
}
