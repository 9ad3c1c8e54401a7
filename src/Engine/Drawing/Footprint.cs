namespace Engine.Drawing;

/// <summary>Where and how a graphic was last drawn: all that its pixels depend on, besides its own properties.</summary>
/// <param name="Area">What it may have touched; within a material group, what the whole group may have.</param>
/// <param name="Opening">That of its mask.</param>
internal readonly record struct Footprint(Rect Area, Rect Rect, Matrix3x2 LocalToWorld, float GroupAlpha, Rect Opening);
