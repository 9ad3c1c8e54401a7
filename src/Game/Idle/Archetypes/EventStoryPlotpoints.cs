/*
 * Holds a live event's scenes and texts as the server sends them, and can write the texts into an
 * operation's event override. The scenes stay here and are not copied.
 */
using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Idle;

/// <summary>The story of a live event: its scenes, and the words that replace those of its operation.</summary>
[RootObjectStore.Register("event_story_plotpoints")]
public sealed class EventStoryPlotpoints : Resource
{
    public StagePlotPoints? plotpoints;
    public string name = "";
    public string goldName = "";
    public string announce = "";
    public string description = "";

    public void CopyTo(ContentArchetype.EventOverride? eventOverride)
    {
        // An operation that is not an event has no override, so there is nothing to replace.
        if (eventOverride is null)
            return;
        // All four texts are overwritten, even by empty ones; icons, theme and conversion terms
        // keep their values.
        eventOverride.name = name;
        eventOverride.goldName = goldName;
        eventOverride.announce = announce;
        eventOverride.description = description;
    }

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("plotpoints", ref plotpoints);
        s.Serialize("name", ref name);
        s.Serialize("gold_name", ref goldName);
        s.Serialize("announce", ref announce);
        s.Serialize("description", ref description);
    }
}
