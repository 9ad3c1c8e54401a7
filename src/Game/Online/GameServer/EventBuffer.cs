namespace Game.Online.GameServer;

/// <summary>Stand-in: the bus for notifications that wait until a reply is applied. It carries none.</summary>
public sealed class EventBuffer;
