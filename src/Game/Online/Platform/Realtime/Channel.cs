namespace Game.Online.Platform.Realtime;

/// <summary>A channel that the client holds open.</summary>
public record Channel(string channel);

/// <summary>A channel that tells who listens to another. The platform has none, but an operation keeps them apart.</summary>
public sealed record PresenceChannel(string channel) : Channel(channel);
