using Game.Serialization;

namespace Game.Analytics;

/// <summary>An event's finished JSON text, as it waits to be sent.</summary>
public sealed class AnalyticsEventRequest(string payload) : ISerializable
{
    private string _payload = payload;

    public AnalyticsEventRequest() : this("null") { }

    public string Payload => _payload;

    public void Serialize(IStreamSerializer s) => s.Serialize("payload", ref _payload);
}
