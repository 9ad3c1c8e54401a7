namespace Game.Live;

/// <summary>Stand-in: the colours and pictures of a live event. It has none.</summary>
public sealed class Theme;
