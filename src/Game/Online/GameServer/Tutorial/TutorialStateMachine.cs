using Game.Online.Resources;
using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <summary>The definition of a tutorial: its states, of which the last means that it is complete.</summary>
[RootObjectStore.Register("tutorial_archetype")]
public sealed class TutorialStateMachine : Resource
{
    /// <summary>The name under which the progress is saved.</summary>
    public string symbol = "not deserialized";

    public string? group;
    public List<TutorialState> states = [];

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.Serialize("symbol", ref symbol);
        s.Serialize("group", ref group);
        s.SerializeList("states", ref states);
    }
}
