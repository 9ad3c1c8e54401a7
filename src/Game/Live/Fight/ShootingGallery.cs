namespace Game.Live;

/// <summary>The scenery of a fight, with the lanes in which enemies appear.</summary>
public sealed class ShootingGallery : Component, IChecked
{
    /// <summary>The lanes from the farthest to the nearest, which is also the order in which they are drawn.</summary>
    [Authored(Required = true)] public GalleryLane[] lanes = [];

    /// <summary>The view with its roofs. In the fight through the big lens it is upside down.</summary>
    [Authored] public Transform? town;

    /// <summary>What stands before the player. The scenery can be shown without it.</summary>
    [Authored] public SceneObject? foreground;

    /// <summary>The indices of the lanes that have spawners.</summary>
    public IReadOnlyList<int> SpawnableLanes =>
        field ??= [.. Enumerable.Range(0, lanes.Length).Where(index => lanes[index].spawners.Length > 0)];

    void IChecked.Check()
    {
        if (SpawnableLanes.Count == 0)
            throw new FormatException("Expected a lane with at least one spawner.");
    }
}

/// <summary>One row of cover. Positions in it are relative to its pivot, whose scale stands for its distance.</summary>
public sealed class GalleryLane
{
    /// <summary>Children of the pivot.</summary>
    [Authored] public BossFightCollider[] spawners = [];

    /// <summary>The pivot on the upper edge of the cover, where enemies stand.</summary>
    [Authored(Required = true)] public Transform lanePivot = null!;

    /// <summary>
    /// The parent of the lane's enemies: a mask that ends at the pivot. What is below it can neither be seen nor hit.
    /// </summary>
    [Authored(Required = true)] public Transform aboveCover = null!;

    /// <summary>
    /// The parent of those who fly. It has the place and scale of the pivot, but lies behind the cover: that alone hides them.
    /// </summary>
    [Authored(Required = true)] public Transform air = null!;
}
