using Game.Serialization;

namespace Game.Online.GameServer.Tutorial;

/// <summary>One step of a tutorial.</summary>
public sealed class TutorialState : ISerializable
{
    public string? state_id;

    /// <summary>For analytics only: the order of the states is that of their list.</summary>
    public int order;

    /// <summary>Reaching it is not saved, so that a restart goes back to an earlier state.</summary>
    public bool forgettable;

    public void Serialize(IStreamSerializer s)
    {
        s.Serialize("state_id", ref state_id);
        s.Serialize("order", ref order);
        s.Serialize("forgettable", ref forgettable);
    }
}
