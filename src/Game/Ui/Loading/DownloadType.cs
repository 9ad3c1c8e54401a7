namespace Game.Ui;

/// <summary>Where the scene of a panel comes from.</summary>
public enum DownloadType
{
    /// <summary>A template among the built-in resources, under the row's bundle name.</summary>
    ResourceTemplate,

    /// <summary>A built-in scene.</summary>
    Included,

    /// <summary>A bundle that is fetched at start-up.</summary>
    Immediate,

    /// <summary>A bundle that is worth fetching early, though the start-up does not wait for it.</summary>
    Preload,

    /// <summary>A bundle that is fetched when the panel is first needed.</summary>
    OnDemand,
}

/// <summary>When a panel is created.</summary>
public enum InstantiationType
{
    /// <summary>The panel is created at start-up.</summary>
    Immediate,

    OnDemand,
}
