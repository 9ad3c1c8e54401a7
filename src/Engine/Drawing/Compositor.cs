using SkiaSharp;

namespace Engine.Drawing;

/// <summary>Draws the entries of a draw list that are in view: each within its masks, and through its materials.</summary>
internal sealed class Compositor
{
    private const float Faint = 0.5f;
    private const int FramesToLookAround = 16;

    private readonly ScratchSurfaces _scratch = new();
    private readonly Painter _painter;
    private Rect _screen;
    private int _turn;

    public Compositor() => _painter = new Painter(_scratch);

    public void Draw(SKCanvas canvas, ReadOnlySpan<DrawList.Entry> entries)
    {
        _screen = new Rect(Vector2.Zero, Runtime.Host.ScreenSize);
        _painter.Begin(canvas, _screen.Height);
        _scratch.Begin(canvas, _screen.Size);
        Draw(entries, within: null, presence: 1);
        if (!Runtime.Host.WaitsForWork)
            LookAhead(entries);
    }

    public void Release()
    {
        _scratch.Release();
        _painter.ReleaseTints();
    }

    /// <param name="within">The material group whose content this is.</param>
    /// <param name="presence">How much of it the materials around it let be seen.</param>
    private void Draw(ReadOnlySpan<DrawList.Entry> entries, MaterialGroup? within, float presence)
    {
        var canvas = _painter.Canvas;
        var unclipped = canvas.Save();
        Mask? clip = null;
        for (int index = 0, next = 1; index < entries.Length; index = next++)
        {
            ref readonly var entry = ref entries[index];
            var shading = entry.Shading?.OutermostActive(within);
            var seen = Seen(entry);
            while (shading is not null && next < entries.Length && entries[next].Shading?.OutermostActive(within) == shading)
                seen = Join(seen, Seen(entries[next++]));
            if (seen.IsEmpty)
                continue;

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

    /// <summary>Draws, into nothing, a share of what is up to a screen's height out of view.</summary>
    private void LookAhead(ReadOnlySpan<DrawList.Entry> entries)
    {
        var near = _screen.Inflate(_screen.Height);
        var saves = _painter.Canvas.Save();
        _painter.Canvas.ClipRect(SKRect.Empty);
        _turn = (_turn + 1) % FramesToLookAround;
        for (var index = _turn; index < entries.Length; index += FramesToLookAround)
        {
            var graphic = entries[index].Graphic;
            var bounds = graphic.Bounds.Transformed(graphic.Transform.LocalToWorld);
            if (bounds.Overlaps(near) && !bounds.Overlaps(_screen))
                Paint(graphic, 1, Urgency.Ahead);
        }
        _painter.Canvas.RestoreToCount(saves);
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
        var graphic = entry.Graphic;
        if (graphic.Alpha * entry.GroupAlpha <= 0)
            return default;

        try
        {
            var bounds = graphic.Bounds.Transformed(graphic.Transform.LocalToWorld).Intersect(_screen);
            return bounds.IsEmpty || entry.Mask is null ? bounds : bounds.Intersect(entry.Mask.Opening);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, graphic);
            return default;
        }
    }

    /// <summary>The whole pixels, counted from the upper left, that a material may touch.</summary>
    private SKRectI Pixels(Rect seen, Material material, Transform place)
    {
        var area = seen.Inflate(material.Margin * place.LocalToWorld.Stretch().X).Intersect(_screen);
        return SKRectI.Ceiling((area with { Y = _screen.Height - area.Max.Y }).ToSkia(), outwards: true);
    }

    private static Rect Join(Rect a, Rect b) => a.IsEmpty ? b : b.IsEmpty ? a : a.Union(b);
}
