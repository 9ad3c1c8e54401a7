using Backend.Definitions;
using Backend.Definitions.Reading;

namespace Backend.Platform.Mail;

/// <summary>A message that every player finds in their in-game mail once, perhaps with a gift attached.</summary>
internal sealed class MailDefinition(Source source)
{
    public string Key { get; } = source.Key;

    public string Category { get; } = source.Text("category");

    public Localized Subject { get; } = source.Localized("subject");

    public Localized Body { get; } = source.Localized("body");

    public IReadOnlyList<Reward> Gift { get; } = source.Has("gift") ? source.Rewards("gift") : [];
}
