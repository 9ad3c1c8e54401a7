namespace Game.Analytics;

/// <summary>Stand-in: finds out where an installation came from, with only the calls that the start-up makes.</summary>
public abstract class AttributionService
{
    /// <summary>Starts the work, which goes on in the background.</summary>
    public abstract void Initialize();

    public abstract void SetQZID(long qzid);

    public abstract void TrackEvent(string name, Dictionary<string, object>? parameters);
}
