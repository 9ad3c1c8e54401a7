using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// The pixels of a picture at one scale. They lie on the grid of the file's origin, so that layers of one file fit together.
/// </summary>
internal sealed class Raster : IDisposable
{
    private const int LongestSide = 4096;
    private const int PixelsWorthAThread = 60_000;

    public Raster(Rect bounds, Action<SKCanvas> paint, Vector2 scale)
    {
        Scale = scale;
        Area = SKRectI.Ceiling(SKRect.Inflate(new Rect(bounds.Min * scale, bounds.Size * scale).ToSkia(), -0.01f, -0.01f),
            outwards: true);
        using var bitmap =
            new SKBitmap(Math.Max(1, Area.Width), Math.Max(1, Area.Height), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var bands = Math.Clamp(bitmap.Width * bitmap.Height / PixelsWorthAThread, 1, Environment.ProcessorCount);
        if (bands == 1)
            PaintBand(0);
        else
            Parallel.For(0, bands, PaintBand);

        bitmap.SetImmutable();
        Image = SKImage.FromBitmap(bitmap);
        (Pixels, Bytes) = (bitmap.GetPixels(), bitmap.ByteCount);
        IsOpaque = IsOpaqueInside(bitmap);

        void PaintBand(int band)
        {
            using var canvas = new SKCanvas(bitmap);
            canvas.ClipRect(new SKRect(0, bitmap.Height * band / bands, bitmap.Width, bitmap.Height * (band + 1) / bands));
            canvas.Clear();
            canvas.Translate(-Area.Left, -Area.Top);
            canvas.Scale(scale.X, scale.Y);
            paint(canvas);
        }
    }

    public SKImage Image { get; }

    /// <summary>The pixels of the image, row after row. They are freed with it.</summary>
    public nint Pixels { get; }

    /// <summary>Pixels to one unit of the picture.</summary>
    public Vector2 Scale { get; }

    /// <summary>The area that it shows, in pixels from the file's origin.</summary>
    public SKRectI Area { get; }

    /// <summary>Leads from the pixels of the image to the coordinates of the file.</summary>
    public Matrix3x2 ToFile => Matrix3x2.CreateTranslation(Area.Left, Area.Top) * Matrix3x2.CreateScale(Vector2.One / Scale);

    public int Bytes { get; }

    /// <summary>Whether nothing shows through it, apart from its outermost pixels.</summary>
    public bool IsOpaque { get; }

    public int LastFrame { get; set; }

    /// <summary>The scale, or as much of it as any graphics card can hold of a picture of this size.</summary>
    public static Vector2 Limit(Vector2 scale, Vector2 size) => Vector2.Min(scale, new Vector2(LongestSide - 2) / size);

    public void Dispose() => Image.Dispose();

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
