using Game.Online.GameServer;
using Game.Serialization;

namespace Game.Collection;

/// <summary>An outfit that the player has for an agent. Its bonuses count whether it is worn or not.</summary>
[RootObjectStore.Register("costume")]
public sealed class Costume : ModifierItem<CostumeArchetype>, ICostumeModifier
{
    public const string CreatedKey = "costume.created";

    public CostumeArchetype.LevelCost? next_level_cost;
    public long agent_id;

    /// <summary>Whom it fits; null while the player does not have them.</summary>
    public Agent? Agent => RootObjectStore.Held<Agent>(agent_id);

    public bool hasCostume => true;

    public bool hasAgent => true;

    public Costume GetCostume => this;

    public Agent? GetAgent => Agent;

    protected override void SerializeDetails(IStreamSerializer s)
    {
        if (s.Serialize("next_level_cost", ref next_level_cost))
            next_level_cost?.EnsureResources();
        s.Serialize("agent_id", ref agent_id);
    }

    protected override void OnArchetypeArrived()
    {
        Agent?.OnCostumeChanged(this);
        base.OnArchetypeArrived();
    }

    protected override void OnLoaded(Change change)
    {
        Agent?.OnCostumeChanged(this);
        base.OnLoaded(change);
        if (!change.IsCreation)
            return;

        EventBuffer.TryNotify(CreatedKey);
        Announce<CostumeCreatedEvent>(created => created.costume = this);
    }
}
