using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// The pixels of a picture, or of a part of it, at one scale. They lie on the grid of the file's origin, so that layers of one
/// file fit together. They are painted beside the frames, or by whoever needs them first.
/// </summary>
internal sealed class Raster : IDisposable
{
    private const int LongestSide = 4096;
    private const int PixelsWorthAThread = 60_000;
    private const float MostStretch = 1.25f;
    private const float MostShrink = 2;

    private readonly Lazy<(SKImage Image, nint Pixels, bool IsOpaque)> _painted;

    public Raster(Rect part, Action<SKCanvas> paint, Vector2 scale)
    {
        (Part, Scale, Area) = (part, scale, AreaOf(part, scale));
        _painted = new(() => Paint(paint));
    }

    public bool IsPainted => _painted.IsValueCreated;

    public SKImage Image => _painted.Value.Image;

    /// <summary>The pixels of the image, row after row. They are freed with it.</summary>
    public nint Pixels => _painted.Value.Pixels;

    /// <summary>The area that it shows, in the coordinates of the file.</summary>
    public Rect Part { get; }

    /// <summary>Pixels to one unit of the picture.</summary>
    public Vector2 Scale { get; }

    /// <summary>The area that it shows, in pixels from the file's origin.</summary>
    public SKRectI Area { get; }

    /// <summary>Leads from the pixels of the image to the coordinates of the file.</summary>
    public Matrix3x2 ToFile => Matrix3x2.CreateTranslation(Area.Left, Area.Top) * Matrix3x2.CreateScale(Vector2.One / Scale);

    public long Bytes => BytesOf(Area);

    /// <summary>Whether nothing shows through it, apart from its outermost pixels.</summary>
    public bool IsOpaque => _painted.Value.IsOpaque;

    /// <summary>The last frame in which it was drawn, or the one in which it was ordered.</summary>
    public int LastFrame { get; set; }

    /// <summary>How far out of view it is, as <see cref="Compositor.Locate"/> last found it.</summary>
    public float Distance { get; set; }

    /// <summary>The scale, or as much of it as any graphics card can hold of a picture of this size.</summary>
    public static Vector2 Limit(Vector2 scale, Vector2 size) => Vector2.Min(scale, new Vector2(LongestSide - 2) / size);

    /// <summary>How much memory a raster takes.</summary>
    public static long BytesFor(Rect part, Vector2 scale) => BytesOf(AreaOf(part, scale));

    /// <summary>Whether all of an area of the file is in it, apart from what rounding adds.</summary>
    public bool Shows(Rect area) => Part.Inflate(0.01f) is var part
        && Vector2.LessThanOrEqualAll(part.Min, area.Min) && Vector2.GreaterThanOrEqualAll(part.Max, area.Max);

    /// <summary>Whether it looks good enough in passing, stretched to another scale.</summary>
    public bool WillDo(Vector2 scale) => Misfit(scale) <= 1;

    /// <summary>The less, the better it can be stretched to another scale.</summary>
    public float Misfit(Vector2 scale)
    {
        var misfit = Vector2.Max(scale / Scale / MostStretch, Scale / scale / MostShrink);
        return Math.Max(misfit.X, misfit.Y);
    }

    /// <summary>Has another thread paint it.</summary>
    public void PaintAside() => Task.Run(FinishPainting);

    /// <summary>Paints it, unless that is done; if another thread has begun, this waits for it.</summary>
    public void FinishPainting() => _ = _painted.Value;

    public void Dispose()
    {
        // Its pixels are beyond the garbage collector's reach, also if another thread is still painting them.
        if (IsPainted)
            Image.Dispose();
        else
            Task.Run(() => Image.Dispose());
    }

    private static SKRectI AreaOf(Rect part, Vector2 scale) => SKRectI.Ceiling(
        SKRect.Inflate(new Rect(part.Min * scale, part.Size * scale).ToSkia(), -0.01f, -0.01f), outwards: true);

    private static long BytesOf(SKRectI area) => Math.Max(1L, area.Width) * Math.Max(1, area.Height) * sizeof(uint);

    private (SKImage Image, nint Pixels, bool IsOpaque) Paint(Action<SKCanvas> paint)
    {
        using var bitmap =
            new SKBitmap(Math.Max(1, Area.Width), Math.Max(1, Area.Height), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var bands = Math.Clamp(bitmap.Width * bitmap.Height / PixelsWorthAThread, 1, Environment.ProcessorCount);
        if (bands == 1)
            PaintBand(0);
        else
            Parallel.For(0, bands, PaintBand);

        bitmap.SetImmutable();
        return (SKImage.FromBitmap(bitmap), bitmap.GetPixels(), IsOpaqueInside(bitmap));

        void PaintBand(int band)
        {
            using var canvas = new SKCanvas(bitmap);
            canvas.ClipRect(new SKRect(0, bitmap.Height * band / bands, bitmap.Width, bitmap.Height * (band + 1) / bands));
            canvas.Clear();
            canvas.Translate(-Area.Left, -Area.Top);
            canvas.Scale(Scale.X, Scale.Y);
            paint(canvas);
        }
    }

    private static bool IsOpaqueInside(SKBitmap bitmap)
    {
        const uint leastOpaque = 0xFF000000;
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var (width, height) = (bitmap.Width, bitmap.Height);
        if (width <= 2 || height <= 2)
            return false;

        for (var row = 1; row < height - 1; row++)
        {
            if (pixels.Slice(row * width + 1, width - 2).ContainsAnyExceptInRange(leastOpaque, uint.MaxValue))
                return false;
        }
        return true;
    }
}
