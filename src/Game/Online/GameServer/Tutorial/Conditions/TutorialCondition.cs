using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <summary>Base class of conditions. An event matches when it has every entry of the condition's record, as text.</summary>
public abstract class TutorialCondition : ITutorialCondition, ISerializable
{
    /// <summary>The entries of the record, "event" among them.</summary>
    public Dictionary<string, string?> Match { get; set; } = [];

    /// <summary>Reads the keys that polling needs.</summary>
    public abstract void Serialize(IStreamSerializer s);

    public virtual void Poll(Action<bool> callback) => callback(PollSync(PollReason.Enter));

    public virtual bool PollSync(PollReason reason) => false;

    public virtual bool ShouldEnter(Dictionary<string, string?>? entries) =>
        entries is not null && Match.All(wanted => entries.TryGetValue(wanted.Key, out var value) && value == wanted.Value);
}

/// <summary>A condition that only a fired event can meet.</summary>
public abstract class UnpollableCondition : TutorialCondition
{
    public override void Serialize(IStreamSerializer s)
    {
    }

    public override void Poll(Action<bool> callback) => callback(false);
}
