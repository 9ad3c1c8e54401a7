using Game.Serialization;

namespace Game.Analytics;

/// <summary>Something that happened, which writes itself as a JSON object for the platform's reports.</summary>
public interface IAnalyticsEvent : ISerializable
{
    string OpCode { get; }
}
