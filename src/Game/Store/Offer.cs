using Tickwork;

namespace Game.Store;

/// <summary>Stand-in: something that is on sale for a while. It only knows which generator it would automate.</summary>
public sealed record Offer(IGenerator? generator);
