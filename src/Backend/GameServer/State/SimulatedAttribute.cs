namespace Backend.GameServer.State;

/// <summary>
/// Marks what every batch of commands moves. The client simulates it too, so no feature describes it: a player who differs in
/// nothing else has no news for the client.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
internal sealed class SimulatedAttribute : Attribute;
