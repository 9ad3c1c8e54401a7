using Backend.Definitions.Events;
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions;

/// <summary>
/// A notice on the bulletin board. A promotion hangs there as long as its event is announced or can be entered. Any other hangs
/// for some days from when the player reaches its stage, or joins if it names none, and until its gift is taken if it has one.
/// </summary>
internal sealed class Announcement
{
    public Announcement(Source source)
    {
        Key = source.Key;
        Channel = source.Text("channel");
        Title = source.Localized("title");
        Summary = source.Localized("summary");
        Body = source.Localized("body");
        if (source.Has("promotes"))
        {
            Promotes = source.Reference<LiveEvent>("promotes");
            return;
        }

        Duration = TimeSpan.FromDays(source.Integer("days"));
        Stage = source.Has("stage") ? source.Reference<StageDefinition>("stage") : null;
        Gift = source.Has("gift") ? source.Rewards("gift") : [];
    }

    public string Key { get; }

    public string Channel { get; }

    public Localized Title { get; }

    public Localized Summary { get; }

    public Localized Body { get; }

    public LiveEvent? Promotes { get; }

    public StageDefinition? Stage { get; }

    public TimeSpan Duration { get; }

    public IReadOnlyList<Reward> Gift { get; } = [];
}
