using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>
/// Something that is drawn in its object's rectangle. Several on one object are drawn in their order, before the children.
/// </summary>
public abstract class Graphic : Visual, IShaded
{
    [Authored] public Color Color { get; set => Change(ref field, value); } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    [Authored] public Material? Material { get; set => Change(ref field, value); }

    /// <summary>
    /// Whether the pointer stops here, even where nothing is seen. What it does there is up to the objects from here upwards.
    /// </summary>
    [Authored] public bool CatchesPointer { get; set => Change(ref field, value); } = true;

    /// <summary>
    /// All that <see cref="Draw"/> may touch, in the transform's space. While none of it is on the screen, it is not called.
    /// What is drawn outside may be cut off or left behind.
    /// </summary>
    protected internal virtual Rect Bounds => Transform.Rect;

    /// <summary>A part of it through which nothing shows unless it is faded, in the transform's space. May be empty.</summary>
    internal virtual Rect OpaqueArea => default;

    internal bool WasDrawn { get; set; }

    /// <summary>Whether it has been invalidated since its <see cref="Footprint"/> was taken.</summary>
    internal bool HasChanged { get; set; }

    internal Footprint Footprint { get; set; }

    /// <summary>What it was last drawn with, or what was made ready for it.</summary>
    internal List<Raster> Rasters { get; } = [];

    /// <summary>Must leave the canvas with as many saves as it had, and allocate nothing once things have settled.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>Asks for another frame only if it was in view in the last one. This is for what moves all the time.</summary>
    protected void InvalidateIfSeen()
    {
        if (WasDrawn)
            Invalidate();
        WasDrawn = false;
    }

    private protected override void OnInvalidated()
    {
        HasChanged = true;
        Runtime.Renderer.RequestFrame();
    }
}
