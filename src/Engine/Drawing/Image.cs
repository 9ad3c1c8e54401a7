using Engine.Authoring;
using Engine.Layout;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>Where an image begins to show as its fill amount grows, or which way round.</summary>
public enum ImageFill { None, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise }

/// <summary>
/// Shows a picture, tinted by its colour: whole or in nine slices, and all of it or filled in part, as a bar or a ring.
/// </summary>
public class Image : Graphic, ILayoutContent
{
    /// <summary>The picture to draw; if unset, nothing is drawn.</summary>
    [Authored] public Picture? Picture { get; set => Remeasure(ref field, value); }

    [Authored] public PictureFit Fit { get; set => Change(ref field, value); }

    /// <summary>The border that keeps its size, in the picture's units, while the middle is stretched.</summary>
    [Authored] public Edges Border { get; set => Remeasure(ref field, value); }

    [Authored] public float BorderScale { get; set => Remeasure(ref field, value); } = 1;

    [Authored] public ImageFill Fill { get; set => Change(ref field, value); }

    [Authored] public float FillAmount { get; set => Change(ref field, value.Within(0, 1)); } = 1;

    /// <summary>Where a ring begins, in degrees with the clock from twelve.</summary>
    [Authored] public float FillStart { get; set => Change(ref field, value); }

    /// <summary>Gives the object the size of its picture.</summary>
    public void SetNativeSize()
    {
        if (Picture is not null)
            Transform.Resize(Picture.Size);
    }

    /// <summary>The size of its picture; sliced, it is a backing that asks for no more than its border.</summary>
    Extent ILayoutContent.Measure(Axis axis) =>
        new(0, (Border == default ? Picture?.Size ?? default : Border.Total * BorderScale)[(int)axis]);

    private protected override void OnRunningChanged()
    {
        base.OnRunningChanged();
        this.InvalidateLayout();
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
            ClipToFill(painter, SKRect.Intersect(area, painter.Area));

        if (isSliced)
            painter.DrawSliced(Picture, area, Border, BorderScale, Color);
        else
            painter.DrawPicture(Picture, area, Color);
        painter.Canvas.RestoreToCount(saves);
    }

    private void ClipToFill(Painter painter, SKRect area)
    {
        var (width, height) = (area.Width * FillAmount, area.Height * FillAmount);
        if (Fill is ImageFill.Clockwise or ImageFill.CounterClockwise)
        {
            painter.Canvas.ClipRect(SKRect.Inflate(area, 2, 2));
            ClipToSector(painter, area);
            return;
        }

        painter.Canvas.ClipRect(Fill switch
        {
            ImageFill.FromLeft => area with { Right = area.Left + width },
            ImageFill.FromRight => area with { Left = area.Right - width },
            ImageFill.FromTop => area with { Bottom = area.Top + height },
            _ => area with { Top = area.Bottom - height },
        });
    }

    /// <summary>
    /// A wedge is a square seen through a skew. That spares a path, which would have to be made anew for every amount.
    /// </summary>
    private void ClipToSector(Painter painter, SKRect area)
    {
        var isMost = FillAmount > 0.5f;
        var sweep = Math.Clamp((isMost ? 1 - FillAmount : FillAmount) * 360, 0.1f, 179.9f);
        var end = FillStart + (isMost == (Fill == ImageFill.Clockwise) ? -sweep : sweep);
        var reach = (area.Width + area.Height) / MathF.Sin(float.DegreesToRadians(Math.Max(sweep, 90)));
        var (from, to) = (Hand(FillStart) * reach, Hand(end) * reach);

        painter.Canvas.Concat(new Matrix3x2(from.X, from.Y, to.X, to.Y, area.MidX, area.MidY).ToSkia());
        painter.Canvas.ClipRect(SKRect.Create(1, 1), isMost ? SKClipOperation.Difference : SKClipOperation.Intersect,
            antialias: true);
        painter.Canvas.SetMatrix(painter.Matrix.ToSkia());

        static Vector2 Hand(float degrees) => new(float.SinPi(degrees / 180), -float.CosPi(degrees / 180));
    }

    private void Remeasure<T>(ref T stored, T value)
    {
        if (Change(ref stored, value))
            this.InvalidateLayout();
    }
}
