using Engine.Authoring;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>From where an image is revealed as its fill amount grows.</summary>
public enum ImageFill { None, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise }

/// <summary>Shows a picture, tinted by its colour: whole or in nine slices, and all of it or filled in part, as a bar or a ring.</summary>
public class Image : Graphic
{
    private SKPath? _sector;
    private (SKRect Area, float Start, float Sweep) _sectorShape;

    /// <summary>Without one, nothing is drawn.</summary>
    [Authored] public Picture? Picture { get; set => Change(ref field, value); }

    [Authored] public PictureFit Fit { get; set => Change(ref field, value); }

    /// <summary>With a border, in the picture's units, only the middle is stretched.</summary>
    [Authored] public Edges Border { get; set => Change(ref field, value); }

    [Authored] public float BorderScale { get; set => Change(ref field, value); } = 1;

    [Authored] public ImageFill Fill { get; set => Change(ref field, value); }

    [Authored] public float FillAmount { get; set => Change(ref field, value > 0 ? Math.Min(value, 1) : 0); } = 1;

    /// <summary>Where a ring begins, in degrees with the clock from twelve.</summary>
    [Authored] public float FillStart { get; set => Change(ref field, value); }

    /// <summary>Gives the object the size of its picture.</summary>
    public void SetNativeSize()
    {
        if (Picture is not null)
            Transform.Resize(Picture.Size);
    }

    protected internal override void Draw(Painter painter)
    {
        var isPartial = Fill != ImageFill.None && FillAmount < 1;
        if (Picture is null || isPartial && FillAmount == 0)
            return;

        var isSliced = Border != default;
        var area = isSliced ? painter.Area : painter.Area.ToRect().Place(Picture.Size, Fit).ToSkia();
        var saves = painter.Canvas.Save();
        if (Fit == PictureFit.Cover)
            painter.Canvas.ClipRect(painter.Area);
        if (isPartial)
            ClipToFill(painter.Canvas, SKRect.Intersect(area, painter.Area));

        if (isSliced)
            painter.DrawSliced(Picture, area, Border, BorderScale, Color);
        else
            painter.DrawPicture(Picture, area, Color);
        painter.Canvas.RestoreToCount(saves);
    }

    private void ClipToFill(SKCanvas canvas, SKRect area)
    {
        var (width, height) = (area.Width * FillAmount, area.Height * FillAmount);
        if (Fill is ImageFill.Clockwise or ImageFill.CounterClockwise)
        {
            canvas.ClipPath(Sector(area, FillStart - 90, FillAmount * (Fill == ImageFill.Clockwise ? 360 : -360)), antialias: true);
            return;
        }

        canvas.ClipRect(Fill switch
        {
            ImageFill.FromLeft => area with { Right = area.Left + width },
            ImageFill.FromRight => area with { Left = area.Right - width },
            ImageFill.FromTop => area with { Bottom = area.Top + height },
            _ => area with { Top = area.Bottom - height },
        });
    }

    private SKPath Sector(SKRect area, float start, float sweep)
    {
        if (_sector is not null && _sectorShape == (area, start, sweep))
            return _sector;

        using var builder = new SKPathBuilder();
        builder.MoveTo(area.MidX, area.MidY);
        builder.ArcTo(SKRect.Inflate(area, area.Width / 2, area.Height / 2), start, sweep, forceMoveTo: false);
        _sector?.Dispose();
        _sectorShape = (area, start, sweep);
        return _sector = builder.Detach();
    }
}
