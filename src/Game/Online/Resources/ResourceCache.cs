namespace Game.Online.Resources;

/// <summary>Stand-in: the cache of the server's definitions. It holds none.</summary>
public sealed class ResourceCache;
