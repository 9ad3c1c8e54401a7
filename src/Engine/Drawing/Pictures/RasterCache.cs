namespace Engine.Drawing;

/// <summary>
/// Keeps the memory of all rasters within a budget, by dropping those that are farthest out of view. Of what is as far, it drops
/// first what was drawn longest ago; what is in view stays even beyond the budget.
/// </summary>
public sealed class RasterCache
{
    private const int ScreensWorth = 8;
    private const long LeastBudget = 48 << 20;

    private readonly List<(RasterSet Owner, Raster Raster)> _held = [];
    private long? _budget;
    private int _madeAndDropped;
    private int _lastLocated;

    internal RasterCache() { }

    /// <summary>The most bytes that it keeps; unless set, that goes with the screen's size.</summary>
    public long Budget
    {
        get => _budget ?? Math.Max(LeastBudget, ScreensWorth * ScreenBytes);
        set => _budget = value;
    }

    /// <summary>With those that are still being painted.</summary>
    public long Bytes { get; private set; }

    /// <summary>How often a picture has been rasterised. In a steady state it stands still.</summary>
    public int Made => _madeAndDropped + _held.Count(static held => held.Raster.IsPainted);

    private static long ScreenBytes => (long)(Runtime.Host.ScreenSize.X * Runtime.Host.ScreenSize.Y) * sizeof(uint);

    /// <summary>Describes the rasters that are held, for debugging.</summary>
    public List<(string Name, int Width, int Height, string Format)> List() => _held.ConvertAll(held =>
        (held.Owner.Owner.Name, held.Raster.Image.Width, held.Raster.Image.Height, held.Raster.Image.ColorType.ToString()));

    /// <summary>Frees the rasters that are not in view.</summary>
    public void DropUnseen()
    {
        Locate();
        while (FindFarthest() is var (owner, raster))
            Evict(owner, raster);
    }

    /// <summary>
    /// Whether one that is so far out of view may be made. It may take the place only of what is farther, or two that are near
    /// would push each other out for ever.
    /// </summary>
    internal bool HasRoom(long bytes, float distance)
    {
        var excess = Bytes + bytes - Budget;
        if (excess <= 0)
            return true;

        // Many may ask in one frame.
        if (_lastLocated != Runtime.Renderer.Frame)
            Locate();
        foreach (var (_, raster) in _held)
        {
            if (raster.Distance > distance)
                excess -= raster.Bytes;
        }
        return excess <= 0;
    }

    internal void Admit(RasterSet owner, Raster raster)
    {
        _held.Add((owner, raster));
        Bytes += raster.Bytes;
        Trim();
    }

    internal void Trim()
    {
        if (Bytes <= Budget)
            return;

        Locate();
        while (Bytes > Budget && FindFarthest() is var (farthestOwner, farthest))
            Evict(farthestOwner, farthest);
    }

    internal void Clear()
    {
        while (_held is [.., var (owner, raster)])
            Evict(owner, raster);
    }

    internal void Evict(RasterSet owner, Raster raster)
    {
        if (_held.Remove((owner, raster)))
            (Bytes, _madeAndDropped) = (Bytes - raster.Bytes, _madeAndDropped + (raster.IsPainted ? 1 : 0));
        owner.Remove(raster);
    }

    private void Locate()
    {
        _lastLocated = Runtime.Renderer.Frame;
        foreach (var (_, raster) in _held)
            raster.Distance = float.PositiveInfinity;
        Runtime.Renderer.LocateRasters();
    }

    /// <summary>Null if all that are left are in view, or have been asked for in this frame.</summary>
    private (RasterSet Owner, Raster Raster)? FindFarthest()
    {
        (RasterSet Owner, Raster Raster)? farthest = null;
        foreach (var held in _held)
        {
            var (distance, lastFrame) = (held.Raster.Distance, held.Raster.LastFrame);
            if (distance > 0 && lastFrame < Runtime.Renderer.Frame && (farthest is not { Raster: var other }
                || distance > other.Distance || distance == other.Distance && lastFrame < other.LastFrame))
                farthest = held;
        }
        return farthest;
    }
}
