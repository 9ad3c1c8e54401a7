using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>
/// The parts of the screen that have to be drawn again, as a few rectangles. They may overlap. Each is drawn by itself, so
/// neighbours are joined where that is cheaper.
/// </summary>
internal sealed class ChangedAreas
{
    private const int MostAreas = 12;

    /// <summary>What one more rectangle costs, as a number of pixels.</summary>
    private const float PixelsPerArea = 10_000;

    /// <summary>The share of the screen from which on all of it is drawn in one go.</summary>
    private const float MostOfTheScreen = 0.8f;

    private readonly List<Rect> _areas = [];
    private Rect _screen;

    public ReadOnlySpan<Rect> All => CollectionsMarshal.AsSpan(_areas);

    public void Reset(Rect screen)
    {
        _screen = screen;
        _areas.Clear();
    }

    public void Add(Rect area)
    {
        area = area.Intersect(_screen);
        if (area.IsEmpty)
            return;

        while (CheapestToJoin(area) is var (index, waste) && (waste < PixelsPerArea || _areas.Count == MostAreas))
        {
            area = area.Union(_areas[index]);
            _areas.RemoveAt(index);
        }

        var pixels = PixelsIn(area);
        foreach (var other in _areas)
            pixels += PixelsIn(other);
        if (pixels >= MostOfTheScreen * PixelsIn(_screen))
        {
            _areas.Clear();
            area = _screen;
        }
        _areas.Add(area);
    }

    private static float PixelsIn(Rect area) => area.Width * area.Height;

    /// <returns>With how many more pixels the two together have than each by itself.</returns>
    private (int Index, float Waste) CheapestToJoin(Rect area)
    {
        var cheapest = (Index: -1, Waste: float.PositiveInfinity);
        for (var index = 0; index < _areas.Count; index++)
        {
            var waste = PixelsIn(area.Union(_areas[index])) - PixelsIn(area) - PixelsIn(_areas[index]);
            if (waste < cheapest.Waste)
                cheapest = (index, waste);
        }
        return cheapest;
    }
}
