namespace Game.Services;

/// <summary>Stand-in: finds out where an installation came from. The game registers none yet.</summary>
public abstract class AttributionService
{
    /// <summary>Starts the work, which goes on in the background.</summary>
    public abstract void Initialize();
}
