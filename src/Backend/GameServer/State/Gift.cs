using System.Text.Json;
using Backend.GameServer.Replies;

namespace Backend.GameServer.State;

/// <summary>Rewards that have been granted, and that a realtime message is to announce.</summary>
internal sealed record Gift(string Context, long ContextId, List<IssuedReward> Rewards)
{
    /// <summary>
    /// The number by which the client acknowledges the message, and knows one that comes twice; 0 until it is first sent.
    /// </summary>
    public long MessageId { get; init; }

    /// <summary>What the rewards have changed. The message tells how these places stand when it leaves.</summary>
    public List<Place> Places { get; init; } = [];

    /// <summary>The records that were attached while the rewards were granted.</summary>
    public List<JsonElement> Attachments { get; init; } = [];
}
