using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>A notice on the bulletin board, perhaps with a gift. It hangs there for a player's first so many days.</summary>
internal sealed class Announcement(Source source)
{
    public string Key { get; } = source.Key;

    public string Channel { get; } = source.Text("channel");

    public TimeSpan Duration { get; } = TimeSpan.FromDays(source.Integer("days"));

    public Localized Title { get; } = source.Localized("title");

    public Localized Summary { get; } = source.Localized("summary");

    public Localized Body { get; } = source.Localized("body");

    public IReadOnlyList<Reward> Gift { get; } = source.Has("gift") ? source.Rewards("gift") : [];
}
