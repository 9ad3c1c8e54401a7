namespace Game.Services;

/// <summary>Stand-in: an analytics event, which cannot be serialized yet.</summary>
public class CoreEvent(string category, string eventName, IDictionary<string, object?> eventParams)
{
    public string category { get; } = category;

    public string eventName { get; } = eventName;

    public IDictionary<string, object?> eventParams { get; } = eventParams;
}
