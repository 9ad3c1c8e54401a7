using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;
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

    // A turned line crosses many rows of the raster. A short one finds them still in the processor's cache.
    private const int TileSide = 128;

    private readonly SKBitmap _output;
    private readonly SKImage _outputImage;

    public Resampler(Vector2 screen)
    {
        _output = new SKBitmap(Math.Max((int)screen.X, TileSide), TileSide);
        _outputImage = SKImage.FromPixels(_output.Info, _output.GetPixels());
    }

    /// <summary>Each pixel is mixed from two by two.</summary>
    public static bool Takes(Raster raster) => raster.Area is { Width: >= 2, Height: >= 2 };

    /// <param name="toPixels">From the pixels of the raster to those of the canvas, whose own matrix is lost.</param>
    public void Draw(SKCanvas canvas, Raster raster, in Matrix3x2 toPixels, SKPaint paint)
    {
        var covered = new Rect(0, 0, raster.Area.Width, raster.Area.Height).Transformed(toPixels).ToSkia();
        var pixels = SKRectI.Ceiling(SKRect.Intersect(covered, canvas.DeviceClipBounds), outwards: true);
        if (pixels.Width <= 0 || pixels.Height <= 0 || !Matrix3x2.Invert(toPixels, out var toRaster))
            return;

        canvas.ResetMatrix();
        var width = toPixels.IsUpright() ? _output.Width : TileSide;
        for (var top = pixels.Top; top < pixels.Bottom; top += TileSide)
        {
            for (var left = pixels.Left; left < pixels.Right; left += width)
            {
                var tile = SKRectI.Intersect(pixels, SKRectI.Create(left, top, width, TileSide));
                Fill(raster, toRaster, tile);
                canvas.DrawImage(_outputImage, SKRect.Create(tile.Width, tile.Height), tile, SKSamplingOptions.Default, paint);
            }
        }
    }

    public void Dispose()
    {
        _outputImage.Dispose();
        _output.Dispose();
    }

    /// <summary>Puts what the raster shows in these pixels of the canvas into the upper left corner of the output.</summary>
    private void Fill(Raster raster, in Matrix3x2 toRaster, SKRectI pixels)
    {
        var output = (uint*)_output.GetPixels();
        var (stride, step) = (_output.Width, new Vector2(toRaster.M11, toRaster.M12));
        for (var row = 0; row < pixels.Height; row++)
        {
            var start = Vector2.Transform(new Vector2(pixels.Left + 0.5f, pixels.Top + row + 0.5f), toRaster);
            SampleLine(raster, start, step, new Span<uint>(output + row * stride, pixels.Width));
        }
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
        for (var index = 0; index < line.Length; index++, x += stepX, y += stepY)
        {
            ref var pixel = ref line[index];
            if ((ulong)x < (ulong)lastX && (ulong)y < (ulong)lastY)
            {
                var (fourthX, fourthY) = (x + 3 * stepX, y + 3 * stepY);
                if (Avx2.IsSupported && index + 3 < line.Length
                    && (ulong)fourthX < (ulong)lastX && (ulong)fourthY < (ulong)lastY)
                {
                    SampleFour((uint*)source, stride, x, y, stepX, stepY).StoreUnsafe(ref pixel);
                    (x, y) = (fourthX, fourthY);
                    index += 3;
                }
                else
                    pixel = Sample((uint*)source, stride, x, y);
            }
            else if ((ulong)(x + One / 2) < (ulong)(lastX + One) && (ulong)(y + One / 2) < (ulong)(lastY + One))
                pixel = Sample((uint*)source, stride, Math.Min(Math.Max(x, 0), lastX - 1), Math.Min(Math.Max(y, 0), lastY - 1));
            else
                pixel = 0;
        }
    }

    /// <summary>The same as <see cref="Sample"/> for four pixels in a row, each in one 64-bit lane.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<uint> SampleFour(uint* source, long stride, long x, long y, long stepX, long stepY)
    {
        var a = source + (y >> FractionBits) * stride + (x >> FractionBits);
        var b = source + (y + stepY >> FractionBits) * stride + (x + stepX >> FractionBits);
        var c = source + (y + 2 * stepY >> FractionBits) * stride + (x + 2 * stepX >> FractionBits);
        var d = source + (y + 3 * stepY >> FractionBits) * stride + (x + 3 * stepX >> FractionBits);
        var upper = Vector256.Create(*(ulong*)a, *(ulong*)b, *(ulong*)c, *(ulong*)d).AsUInt16();
        var lower = Vector256.Create(*(ulong*)(a + stride), *(ulong*)(b + stride), *(ulong*)(c + stride), *(ulong*)(d + stride))
            .AsUInt16();
        if ((upper | lower) == Vector256<ushort>.Zero)
            return Vector128<uint>.Zero;

        // The first and third channel of both neighbours, and the second and fourth, each with a byte of room above it.
        var (down, lowByte) = (Fractions(y, stepY), Vector256.Create((ushort)0xFF));
        var even = Lerp(upper & lowByte, lower & lowByte, down).AsUInt64();
        var odd = Lerp(upper >>> 8, lower >>> 8, down).AsUInt64();

        var left = Avx2.Blend(even.AsUInt32(), (odd << 32).AsUInt32(), 0b10101010).AsUInt16();
        var right = Avx2.Blend((even >>> 32).AsUInt32(), odd.AsUInt32(), 0b10101010).AsUInt16();
        var mixed = Lerp(left, right, Fractions(x, stepX)).AsUInt64();
        return Avx2.PermuteVar8x32((mixed | mixed >>> 24).AsUInt32(), Vector256.Create(0u, 2, 4, 6, 0, 0, 0, 0)).GetLower();
    }

    /// <summary>The fractions of four places in a row, in 256ths, each four times over.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Fractions(long place, long step)
    {
        var places = Vector256.Create((uint)place) + Vector256.Create((uint)step) * Vector256.Create(0u, 0, 1, 1, 2, 2, 3, 3);
        var fractions = places >>> FractionBits - 8;
        return (fractions | fractions << 16).AsUInt16();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<ushort> Lerp(Vector256<ushort> from, Vector256<ushort> to, Vector256<ushort> fractions) =>
        ((from << 8) + (to - from) * fractions + Vector256.Create((ushort)128)) >>> 8;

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

    /// <summary>Mixes two pixels by the place's fraction, in 256ths. What overflows on the way comes right in the sum.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector128<ushort> Lerp(Vector128<ushort> from, Vector128<ushort> to, long place) =>
        ((from << 8) + (to - from) * (byte)(place >> (FractionBits - 8)) + Vector128.Create((ushort)128)) >>> 8;
}
