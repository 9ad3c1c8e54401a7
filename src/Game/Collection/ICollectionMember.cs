namespace Game.Collection;

/// <summary>One of the player's agents or collectors, as the screens of the collection see both.</summary>
public interface ICollectionMember : IShardUpgradable, IBindable
{
    long Id { get; }

    long ContentArchetypeId { get; }

    /// <summary>Every costume that fits, with the player's own one or null.</summary>
    Dictionary<CostumeArchetype, Costume?> Costumes { get; }

    /// <summary>Its present look; null until that has been fetched.</summary>
    IAgentVisuals? Visuals { get; }

    /// <summary>The player has looked at it.</summary>
    void ClearNewish();
}

/// <inheritdoc/>
public interface ICollectionMember<out T> : ICollectionMember
{
    T? Archetype { get; }

    bool ClaimJustAdded();
}
