using SkiaSharp;

namespace Engine.Drawing;

/// <summary>Draws the entries of a draw list that are in view: each within its masks, and through its materials.</summary>
internal sealed class Compositor
{
    private const float Faint = 0.5f;
    private const int FramesToLookAround = 16;
    private const int StepsToAScreen = 4;

    /// <summary>How many pixels smooth edges and snapping may reach beyond a graphic's bounds.</summary>
    private const float Fringe = 2;

    private readonly ScratchSurfaces _scratch = new();
    private readonly Painter _painter;
    private readonly ChangedAreas _changed = new();
    private Rect _screen;
    private int _turn;

    public Compositor() => _painter = new Painter(_scratch);

    /// <summary>The graphic that is being drawn, or that was drawn last.</summary>
    public Graphic? Current { get; private set; }

    public void Draw(SKCanvas canvas, ReadOnlySpan<DrawList.Entry> entries, Color background)
    {
        Begin(canvas);
        canvas.Clear(background.ToSkia());
        Draw(entries, within: null, presence: 1);
        End(entries);
    }

    /// <summary>Draws only where something has changed since the last call, or everywhere.</summary>
    /// <param name="drawn">Receives those areas, in pixels from the upper left.</param>
    public void DrawChanges(
        SKCanvas canvas, ReadOnlySpan<DrawList.Entry> entries, Color background, bool everywhere, List<SKRectI> drawn)
    {
        Begin(canvas);
        FindChanges(entries, everywhere);
        foreach (var area in _changed.All)
        {
            drawn.Add(Pixels(area));
            DrawArea(canvas, entries, background, area);
        }
        End(entries);
    }

    /// <summary>Has each raster know how far out of view it is: as far as the nearest graphic that is drawn with it.</summary>
    public void Locate(ReadOnlySpan<DrawList.Entry> entries)
    {
        foreach (ref readonly var entry in entries)
        {
            if (entry.Graphic.Rasters.Count == 0)
                continue;

            var distance = DistanceOf(entry);
            foreach (var raster in entry.Graphic.Rasters)
                raster.Distance = Math.Min(raster.Distance, distance);
        }
    }

    public void Release()
    {
        _scratch.Release();
        _painter.ReleaseTints();
    }

    private void Begin(SKCanvas canvas)
    {
        _screen = new Rect(Vector2.Zero, Runtime.Host.ScreenSize);
        _painter.Begin(canvas, _screen);
        _scratch.Begin(canvas, _screen.Size);
    }

    private void End(ReadOnlySpan<DrawList.Entry> entries)
    {
        // What was replaced in this frame can go.
        Runtime.Renderer.Rasters.Trim();
        if (!Runtime.Host.WaitsForWork)
            LookAhead(entries);
        Current = null;
    }

    /// <summary>What lies behind the largest opaque graphic in the area is drawn only around that.</summary>
    private void DrawArea(SKCanvas canvas, ReadOnlySpan<DrawList.Entry> entries, Color background, Rect area)
    {
        var (front, cover) = LargestCover(entries, area);
        var saves = canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(Pixels(area));

        canvas.Save();
        if (!cover.IsEmpty)
            canvas.ClipRect(Pixels(cover), SKClipOperation.Difference);
        canvas.Clear(background.ToSkia());
        Draw(entries[..front], within: null, presence: 1, area);
        canvas.Restore();

        Draw(entries[front..], within: null, presence: 1, area);
        canvas.RestoreToCount(saves);
    }

    private static (int Index, Rect Cover) LargestCover(ReadOnlySpan<DrawList.Entry> entries, Rect area)
    {
        var largest = (Index: 0, Cover: default(Rect));
        for (var index = 0; index < entries.Length; index++)
        {
            if (!entries[index].Graphic.Footprint.Area.Overlaps(area))
                continue;

            // Beside the fringe: the raster's outermost pixel, and the one that rounding adds.
            var cover = entries[index].Cover.Inflate(-Fringe - 2).Intersect(area);
            if (!cover.IsEmpty && cover.Width * cover.Height > largest.Cover.Width * largest.Cover.Height)
                largest = (index, cover);
        }
        return largest;
    }

    /// <summary>Brings all footprints up to date, and collects the old and the new place of whatever has changed.</summary>
    private void FindChanges(ReadOnlySpan<DrawList.Entry> entries, bool everywhere)
    {
        _changed.Reset(_screen);
        if (everywhere)
            _changed.Add(_screen);

        for (int index = 0, next; index < entries.Length; index = next)
        {
            (var shading, var seen, next) = RunAt(entries, index, within: null);
            var (material, place) = shading is null
                ? (entries[index].Graphic.Material, entries[index].Graphic.Transform)
                : (shading.Material, shading.Transform);
            var area = seen.IsEmpty ? default : WholePixels(seen.Inflate(Margin(material, place) + Fringe));
            foreach (ref readonly var entry in entries[index..next])
                UpdateFootprint(entry, area);
        }
    }

    private void UpdateFootprint(in DrawList.Entry entry, Rect area)
    {
        var (graphic, place) = (entry.Graphic, entry.Graphic.Transform);
        var footprint = area.IsEmpty
            ? default
            : new Footprint(area, place.Rect, place.LocalToWorld, entry.GroupAlpha, entry.Mask?.Opening ?? default);
        if (!graphic.HasChanged && footprint == graphic.Footprint)
            return;

        _changed.Add(graphic.Footprint.Area);
        _changed.Add(area);
        graphic.Footprint = footprint;
        graphic.HasChanged = false;
    }

    /// <summary>What is drawn in one go from this entry on: the entry alone, or all that share its material group.</summary>
    private (MaterialGroup? Shading, Rect Seen, int End) RunAt(
        ReadOnlySpan<DrawList.Entry> entries, int index, MaterialGroup? within)
    {
        var shading = entries[index].Shading?.OutermostActive(within);
        var seen = Seen(entries[index]);
        var end = index + 1;
        while (shading is not null && end < entries.Length && entries[end].Shading?.OutermostActive(within) == shading)
            seen = Join(seen, Seen(entries[end++]));
        return (shading, seen, end);
    }

    /// <param name="within">The material group whose content this is.</param>
    /// <param name="presence">How much of it the materials around it let be seen.</param>
    /// <param name="only">Entries whose footprint lies outside this area are passed over.</param>
    private void Draw(ReadOnlySpan<DrawList.Entry> entries, MaterialGroup? within, float presence, Rect? only = null)
    {
        var canvas = _painter.Canvas;
        var unclipped = canvas.Save();
        Mask? clip = null;
        var next = 0;
        while (next < entries.Length)
        {
            var index = next++;
            ref readonly var entry = ref entries[index];
            if (only is { } area && !entry.Graphic.Footprint.Area.Overlaps(area))
                continue;

            // One step draws a group with an effect as a whole, and goes on behind it.
            (var shading, var seen, next) = RunAt(entries, index, within);
            if (seen.IsEmpty)
                continue;

            Attend(entry.Graphic);
            if ((shading is null ? entry.Mask : shading.Mask) is var mask && mask != clip)
            {
                canvas.RestoreToCount(unclipped);
                canvas.Save();
                (clip = mask)?.Clip(_painter);
            }

            if (shading is not null)
                DrawGroup(shading, entries[index..next], seen, presence);
            else if (entry.Graphic.Material is { IsPlain: false } material)
                DrawShaded(entry, material, seen, presence);
            else
                DrawPlain(entry.Graphic, entry.GroupAlpha, presence);
        }
        canvas.RestoreToCount(unclipped);
    }

    /// <summary>Draws, into nothing, a share of what is up to a screen's height out of view, to have its rasters ready.</summary>
    private void LookAhead(ReadOnlySpan<DrawList.Entry> entries)
    {
        var near = _screen.Inflate(_screen.Height);
        var saves = _painter.Canvas.Save();
        _painter.Canvas.ClipRect(SKRect.Empty);
        _turn = (_turn + 1) % FramesToLookAround;
        for (var index = _turn; index < entries.Length; index += FramesToLookAround)
        {
            var graphic = entries[index].Graphic;
            var bounds = BoundsOf(graphic);
            if (!bounds.Overlaps(near) || bounds.Overlaps(_screen))
                continue;

            Attend(graphic);
            _painter.Distance = DistanceOf(entries[index]);
            Paint(graphic, 1, Urgency.Ahead);
        }
        _painter.Distance = 0;
        _painter.Canvas.RestoreToCount(saves);
    }

    /// <summary>Turns to a graphic, and notes anew which rasters it is drawn with.</summary>
    private void Attend(Graphic graphic)
    {
        Current = graphic;
        graphic.Rasters.Clear();
        _painter.Rasters = graphic.Rasters;
    }

    private void DrawPlain(Graphic graphic, float alpha, float presence)
    {
        graphic.WasDrawn = true;
        var isFaint = graphic.Alpha * alpha * presence < Faint;
        Paint(graphic, alpha, isFaint && !Runtime.Host.WaitsForWork ? Urgency.Soon : Urgency.Now);
    }

    private void Paint(Graphic graphic, float alpha, Urgency urgency)
    {
        var saves = _painter.Canvas.SaveCount;
        try
        {
            _painter.Enter(graphic.Transform);
            (_painter.Alpha, _painter.Urgency) = (alpha, urgency);
            graphic.Draw(_painter);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, graphic);
            _painter.Canvas.RestoreToCount(saves);
        }
    }

    private void DrawShaded(in DrawList.Entry entry, Material material, Rect seen, float presence)
    {
        var (graphic, alpha) = (entry.Graphic, entry.GroupAlpha);
        var pixels = Pixels(seen, material, graphic.Transform);
        if (material.Shader.Content is null)
        {
            Shade(material, graphic.Transform, null, pixels, graphic.Color.WithAlpha(graphic.Alpha * alpha));
            return;
        }

        var outer = Divert(pixels);
        DrawPlain(graphic, 1, presence * alpha * material.Presence);
        _painter.Canvas = outer;
        Shade(material, graphic.Transform, _scratch.Pop(), pixels, Color.White.WithAlpha(alpha));
    }

    private void DrawGroup(MaterialGroup group, ReadOnlySpan<DrawList.Entry> entries, Rect seen, float presence)
    {
        var material = group.Material!;
        var pixels = Pixels(seen, material, group.Transform);
        var outer = Divert(pixels);
        Draw(entries, group, presence * material.Presence);
        _painter.Canvas = outer;
        Shade(material, group.Transform, _scratch.Pop(), pixels, Color.White);
    }

    /// <summary>Has the painter draw on a scratch surface.</summary>
    /// <returns>The canvas that it had.</returns>
    private SKCanvas Divert(SKRectI pixels)
    {
        var outer = _painter.Canvas;
        _painter.Canvas = _scratch.Push(pixels);
        return outer;
    }

    private void Shade(Material material, Transform place, SKSurface? content, SKRectI pixels, Color tint)
    {
        _painter.Enter(place);
        _painter.Alpha = 1;
        try
        {
            _painter.Shade(material, content, pixels, tint);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, place);
        }
    }

    /// <summary>The part of the screen on which it can show.</summary>
    private Rect Seen(in DrawList.Entry entry)
    {
        if (entry.Graphic.Alpha * entry.GroupAlpha <= 0)
            return default;

        var bounds = BoundsOf(entry.Graphic).Intersect(_screen);
        return bounds.IsEmpty || entry.Mask is null ? bounds : bounds.Intersect(entry.Mask.Opening);
    }

    /// <summary>
    /// How far out of view it is, in quarters of the screen's height. Finer steps would have pictures that sway take turns.
    /// </summary>
    private float DistanceOf(in DrawList.Entry entry)
    {
        if (!Seen(entry).IsEmpty)
            return 0;
        if (entry.Graphic.Alpha * entry.GroupAlpha <= 0)
            return float.PositiveInfinity;

        var bounds = BoundsOf(entry.Graphic);
        var gap = Vector2.Max(Vector2.Max(_screen.Min - bounds.Max, bounds.Min - _screen.Max), Vector2.Zero);
        return 1 + MathF.Floor(Math.Max(gap.X, gap.Y) / _screen.Height * StepsToAScreen);
    }

    /// <summary>In pixels of the screen.</summary>
    private static Rect BoundsOf(Graphic graphic)
    {
        try
        {
            return graphic.Bounds.Transformed(graphic.Transform.LocalToWorld);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, graphic);
            return default;
        }
    }

    /// <summary>The whole pixels, counted from the upper left, that a material may touch.</summary>
    private SKRectI Pixels(Rect seen, Material material, Transform place) =>
        Pixels(seen.Inflate(Margin(material, place)).Intersect(_screen));

    private SKRectI Pixels(Rect area) =>
        SKRectI.Ceiling((area with { Y = _screen.Height - area.Max.Y }).ToSkia(), outwards: true);

    private static float Margin(Material? material, Transform place) =>
        material is { IsPlain: false } ? material.Margin * place.LocalToWorld.Stretch().X : 0;

    private static Rect WholePixels(Rect area) => Rect.FromCorners(
        Vector2.Round(area.Min, MidpointRounding.ToNegativeInfinity),
        Vector2.Round(area.Max, MidpointRounding.ToPositiveInfinity));

    private static Rect Join(Rect a, Rect b) => a.IsEmpty ? b : b.IsEmpty ? a : a.Union(b);
}
