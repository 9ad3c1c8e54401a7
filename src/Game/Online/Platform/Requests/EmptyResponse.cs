namespace Game.Online.Platform;

/// <summary>A reply whose body does not matter, and is not read.</summary>
public sealed class EmptyResponse;
