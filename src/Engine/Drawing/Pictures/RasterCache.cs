namespace Engine.Drawing;

/// <summary>Keeps the memory of all rasters within a budget, by dropping those that have not been seen for longest.</summary>
public sealed class RasterCache
{
    private const int ScreensWorth = 8;
    private const long LeastBudget = 48 << 20;

    private readonly List<(RasterSet Owner, Raster Raster)> _held = [];
    private long? _budget;

    internal RasterCache() { }

    /// <summary>
    /// The most bytes that it keeps; unless set, that goes with the screen's size. What is in view is kept even beyond it.
    /// </summary>
    public long Budget
    {
        get => _budget ?? Math.Max(LeastBudget, ScreensWorth * ScreenBytes);
        set => _budget = value;
    }

    public long Bytes { get; private set; }

    /// <summary>How often a picture has been rasterised. In a steady state it stands still.</summary>
    public int Made { get; private set; }

    private static long ScreenBytes => (long)(Runtime.Host.ScreenSize.X * Runtime.Host.ScreenSize.Y) * sizeof(uint);

    /// <summary>Describes the rasters that are held, for debugging.</summary>
    public List<(string Name, int Width, int Height, string Format)> List() => _held.ConvertAll(held =>
        (held.Owner.Owner.Name, held.Raster.Image.Width, held.Raster.Image.Height, held.Raster.Image.ColorType.ToString()));

    /// <summary>Frees the rasters that were not in the last picture.</summary>
    public void DropUnseen()
    {
        var lastDrawn = _held.Select(held => held.Raster.LastFrame).DefaultIfEmpty().Max();
        foreach (var (owner, raster) in _held.FindAll(held => held.Raster.LastFrame < lastDrawn))
            Evict(owner, raster);
    }

    internal void Admit(RasterSet owner, Raster raster)
    {
        _held.Add((owner, raster));
        Bytes += raster.Bytes;
        Made++;
        while (Bytes > Budget && _held.MinBy(held => held.Raster.LastFrame) is var oldest
            && oldest.Raster.LastFrame < Runtime.Renderer.Frame - 1)
            Evict(oldest.Owner, oldest.Raster);
    }

    internal void Clear()
    {
        while (_held is [.., var (owner, raster)])
            Evict(owner, raster);
    }

    internal void Evict(RasterSet owner, Raster raster)
    {
        if (_held.Remove((owner, raster)))
            Bytes -= raster.Bytes;
        owner.Remove(raster);
    }
}
