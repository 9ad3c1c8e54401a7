using Game.Online.GameServer;
using Game.Online.Resources;
using Game.Serialization;

namespace Game.Live;

/// <summary>A few spoken lines that are played whenever their occasion comes round.</summary>
[RootObjectStore.Register("repeatable_dialogue_scene")]
public sealed class RepeatableDialogueScene : Resource
{
    public RepeatableDialogueLine[] dialogueLines = [];

    protected override void SerializeFields(IStreamSerializer s)
    {
        base.SerializeFields(s);
        s.SerializeArray("dialogue", ref dialogueLines);
    }

    /// <summary>Who says what, and on which side they stand.</summary>
    public sealed class RepeatableDialogueLine : ISerializable
    {
        public string actorSpine = "";
        public string speaker = "";
        public string text = "";
        public bool anchorLeft;
        public bool hologram;

        public void Serialize(IStreamSerializer s)
        {
            s.Serialize("actor_spine", ref actorSpine);
            s.Serialize("speaker", ref speaker);
            s.Serialize("text", ref text);
            s.Serialize("anchor_left", ref anchorLeft);
            s.Serialize("hologram", ref hologram);
        }
    }
}
