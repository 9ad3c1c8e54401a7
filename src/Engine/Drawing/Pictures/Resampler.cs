using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// Turns and stretches rasters where there is no graphics card. Skia copies pixels quickly there, but is slow to find them
/// between others; so that is done here, several times faster, and Skia gets the result to copy.
/// </summary>
internal sealed unsafe class Resampler : IDisposable
{
    // Places in the raster are fixed-point numbers.
    private const int FractionBits = 32;
    private const long One = 1L << FractionBits;

    private readonly SKBitmap _output;
    private readonly SKImage _outputImage;

    public Resampler(Vector2 screen)
    {
        _output = new SKBitmap((int)screen.X, (int)screen.Y);
        _outputImage = SKImage.FromPixels(_output.Info, _output.GetPixels());
    }

    /// <summary>Each pixel is mixed from two by two.</summary>
    public static bool Takes(Raster raster) => raster.Area is { Width: >= 2, Height: >= 2 };

    /// <param name="toPixels">From the pixels of the raster to those of the canvas, whose own matrix is lost.</param>
    public void Draw(SKCanvas canvas, Raster raster, in Matrix3x2 toPixels, SKPaint paint)
    {
        var covered = new Rect(0, 0, raster.Area.Width, raster.Area.Height).Transformed(toPixels).ToSkia();
        var open = SKRectI.Intersect(canvas.DeviceClipBounds, _output.Info.Rect);
        var pixels = SKRectI.Ceiling(SKRect.Intersect(covered, open), outwards: true);
        if (pixels.Width <= 0 || pixels.Height <= 0 || !Matrix3x2.Invert(toPixels, out var toRaster))
            return;

        var output = (uint*)_output.GetPixels();
        var (stride, step) = (_output.Width, new Vector2(toRaster.M11, toRaster.M12));
        for (var row = 0; row < pixels.Height; row++)
        {
            var start = Vector2.Transform(new Vector2(pixels.Left + 0.5f, pixels.Top + row + 0.5f), toRaster);
            SampleLine(raster, start, step, new Span<uint>(output + row * stride, pixels.Width));
        }

        canvas.ResetMatrix();
        canvas.DrawImage(_outputImage, SKRect.Create(pixels.Width, pixels.Height), pixels, SKSamplingOptions.Default, paint);
    }

    public void Dispose()
    {
        _outputImage.Dispose();
        _output.Dispose();
    }

    // Optimised from its first call: by the time the runtime found it hot, the animation would be over.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void SampleLine(Raster raster, Vector2 start, Vector2 step, Span<uint> line)
    {
        // Counted from the middle of the first pixel, where its colour lies, to that of the last.
        var (x, y) = ((long)(start.X * One) - One / 2, (long)(start.Y * One) - One / 2);
        var (lastX, lastY) = ((raster.Area.Width - 1) * One, (raster.Area.Height - 1) * One);
        var (stepX, stepY) = ((long)(step.X * One), (long)(step.Y * One));
        var (source, stride) = (raster.Pixels, raster.Area.Width);
        foreach (ref var pixel in line)
        {
            if ((ulong)x < (ulong)lastX && (ulong)y < (ulong)lastY)
                pixel = Sample((uint*)source, stride, x, y);
            else if ((ulong)(x + One / 2) < (ulong)(lastX + One) && (ulong)(y + One / 2) < (ulong)(lastY + One))
                pixel = Sample((uint*)source, stride, Math.Min(Math.Max(x, 0), lastX - 1), Math.Min(Math.Max(y, 0), lastY - 1));
            else
                pixel = 0;
            (x, y) = (x + stepX, y + stepY);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Sample(uint* source, long stride, long x, long y)
    {
        var corner = source + (y >> FractionBits) * stride + (x >> FractionBits);
        var (upper, lower) = (*(ulong*)corner, *(ulong*)(corner + stride));
        if ((upper | lower) == 0)
            return 0;

        var pair = Lerp(Channels(upper), Channels(lower), y);
        var second = Vector128.Shuffle(pair.AsUInt64(), Vector128.Create(1UL)).AsUInt16();
        return Vector128.Shuffle(Lerp(pair, second, x).AsByte(), Vector128.Create(0x06040200).AsByte()).AsUInt32()[0];
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Channels(ulong pair) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(pair).AsByte());

    /// <summary>By the place's fraction, in 256ths. What overflows on the way comes right in the sum.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Lerp(Vector128<ushort> from, Vector128<ushort> to, long place) =>
        ((from << 8) + (to - from) * (byte)(place >> (FractionBits - 8)) + Vector128.Create((ushort)128)) >>> 8;
}
