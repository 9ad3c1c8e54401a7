namespace Game.Online.Platform;

/// <summary>The value of a promise that only tells of its completion.</summary>
public readonly record struct Unit;
