/*
 * Shade and Mix both work in one bitmap as large as the screen, then draw it on the canvas through
 * Show. Shade has Run split the area into bands, which the crew fills by way of ShadeBand, reading
 * the shared job and paint. Mix uses Run for just four pixels, reads a matrix from them and
 * applies it to the content itself. Each call overwrites the bitmap, so calls must not overlap.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// Runs shaders where there is no graphics card. Skia interprets them there, at some hundred nanoseconds a pixel; so one that
/// only mixes colours is turned into a matrix, and any other is run on all cores, and on fewer pixels if it covers many.
/// </summary>
internal sealed unsafe class SoftwareShading : IDisposable
{
    private const int PixelsPerCore = 16_000;
    private const int PixelsPerBand = 2_000;

    private readonly SKBitmap _output;
    /// <summary>
    /// Shares the bitmap's memory instead of copying it, so it shows whatever was shaded last.
    /// </summary>
    private readonly SKImage _outputImage;
    /// <summary>
    /// One canvas for each band, since a canvas has its own clip and matrix and cannot serve two
    /// threads at once.
    /// </summary>
    private readonly SKCanvas[] _bands;
    /// <summary>
    /// Src replaces what an earlier job left in the bitmap, where the usual blending would let it
    /// show through.
    /// </summary>
    private readonly SKPaint _paint = new() { BlendMode = SKBlendMode.Src };
    private readonly SKPixmap _content = new();
    private readonly Crew _crew;
    private (SKRectI Pixels, SKMatrix Matrix, int Bands) _job;

    public SoftwareShading(Vector2 screen)
    {
        // At least 4 wide, to hold the four primaries in Mix.
        _output = new SKBitmap(Math.Max(4, (int)screen.X), (int)screen.Y);
        _outputImage = SKImage.FromPixels(_output.Info, _output.GetPixels());
        _bands = [.. Enumerable.Range(0, 2 * Environment.ProcessorCount).Select(_ => new SKCanvas(_output))];
        _crew = new Crew(ShadeBand);
    }

    /// <summary>
    /// Each colour channel by itself, and black. What a mixing shader makes of them tells what it makes of any colour.
    /// </summary>
    public SKImage Primaries { get; } =
        SKImage.FromPixelCopy(new SKImageInfo(4, 1), [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 0, 0, 0, 255]);

    /// <param name="toPixels">From the shader's units.</param>
    public void Shade(SKCanvas canvas, NativeShader shader, in Matrix3x2 toPixels, SKRectI pixels, SKPaint paint)
    {
        // The side of the square of screen pixels that one shaded pixel stands for. With 8 cores,
        // 128,000 pixels are shaded at full size; 1280 x 800 is 8 times that, the root is 2.83,
        // and the step 3.
        var step = MathF.Ceiling(MathF.Sqrt((float)pixels.Width * pixels.Height / (PixelsPerCore * Environment.ProcessorCount)));

        // Enlarging looks one pixel further.
        var open = Coarsen(SKRectI.Intersect(pixels, canvas.DeviceClipBounds), step);
        Run(shader, toPixels * Matrix3x2.CreateScale(1 / step), SKRectI.Inflate(open, 1, 1));
        Show(canvas, Coarsen(pixels, step), step, paint);
    }

    /// <param name="shader">With <see cref="Primaries"/> for its content.</param>
    public void Mix(SKCanvas canvas, NativeShader shader, SKSurface content, SKRectI pixels, SKPaint paint)
    {
        pixels = SKRectI.Intersect(pixels, canvas.DeviceClipBounds);
        // Overwrites the first four pixels of the bitmap, which must be read before the lines
        // below are mixed into it.
        Run(shader, Matrix3x2.Identity, new SKRectI(0, 0, 4, 1));
        var output = new Span<uint>((void*)_output.GetPixels(), _output.ByteCount / sizeof(uint));
        var black = Unpack(output[3]);
        // Black is the part that depends on alpha alone, so the other rows hold only what each
        // channel adds to it. For a shader that inverts, black gives (1, 1, 1, 1) and the first
        // primary (0, 1, 1, 1), so the first row is (-1, 0, 0, 0).
        var matrix = Matrix4x4.Create(Unpack(output[0]) - black, Unpack(output[1]) - black, Unpack(output[2]) - black, black);

        content.PeekPixels(_content);
        var input = MemoryMarshal.Cast<byte, uint>(_content.GetPixelSpan());
        for (var y = pixels.Top; y < pixels.Bottom; y++)
        {
            var from = input.Slice(y * _content.Width + pixels.Left, pixels.Width);
            var to = output.Slice(y * _output.Width + pixels.Left, pixels.Width);
            MixLine(from, to, matrix);
        }
        Show(canvas, pixels, 1, paint);
    }

    public void Dispose()
    {
        // The canvases and the image use the bitmap's memory, so they go before it.
        foreach (var owned in (IDisposable[])[.. _bands, _outputImage, _output, _paint, _content, Primaries])
            owned.Dispose();
    }

    /// <summary>
    /// Rounds outwards so that no edge is lost: at step 4, 7 to 21 becomes 1 to 6.
    /// </summary>
    private static SKRectI Coarsen(SKRectI pixels, float step) => SKRectI.Ceiling(
        new SKRect(pixels.Left / step, pixels.Top / step, pixels.Right / step, pixels.Bottom / step), outwards: true);

    private static Vector4 Unpack(uint pixel) =>
        new Vector4((byte)pixel, (byte)(pixel >> 8), (byte)(pixel >> 16), pixel >> 24) / 255;

    /// <param name="matrix">A row for each channel that goes in, a column for each that comes out.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MixLine(ReadOnlySpan<uint> from, Span<uint> to, in Matrix4x4 matrix)
    {
        // With 8 pixels to a vector, a line of 21 takes 16 in two vectors and the last 5 one by
        // one, through the same arithmetic.
        var whole = from.Length - from.Length % Vector<uint>.Count;
        for (var x = 0; x < whole; x += Vector<uint>.Count)
            Mix(new Vector<uint>(from[x..]), matrix).CopyTo(to[x..]);
        for (var x = whole; x < from.Length; x++)
            to[x] = Mix(new Vector<uint>(from[x]), matrix)[0];
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector<uint> Mix(Vector<uint> pixels, in Matrix4x4 m)
    {
        // Only a shortcut: the matrix adds no constant, so clear pixels would come out clear
        // anyway.
        if (pixels == Vector<uint>.Zero)
            return pixels;

        // Premultiplied: no channel is above the alpha.
        var (a, b, c, d) = (Channel(pixels), Channel(pixels >>> 8), Channel(pixels >>> 16), Channel(pixels >>> 24));
        var alpha = a * m.M14 + b * m.M24 + c * m.M34 + d * m.M44;
        return Round(a * m.M11 + b * m.M21 + c * m.M31 + d * m.M41, alpha)
            | Round(a * m.M12 + b * m.M22 + c * m.M32 + d * m.M42, alpha) << 8
            | Round(a * m.M13 + b * m.M23 + c * m.M33 + d * m.M43, alpha) << 16
            | Round(alpha, new Vector<float>(255)) << 24;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        static Vector<float> Channel(Vector<uint> shifted) =>
            Vector.ConvertToSingle(Vector.AsVectorInt32(shifted & new Vector<uint>(0xFF)));

        // The conversion cuts off the fraction, so adding a half rounds to the nearest: 127.6
        // becomes 128.
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        static Vector<uint> Round(Vector<float> channel, Vector<float> most) => Vector.AsVectorUInt32(
            Vector.ConvertToInt32Native(Vector.ClampNative(channel, Vector<float>.Zero, most) + new Vector<float>(0.5f)));
    }

    private void Run(NativeShader shader, in Matrix3x2 toPixels, SKRectI pixels)
    {
        // Must be set before the crew starts. 300 x 100 pixels make 15 bands, or 8 on four cores,
        // where there are no more canvases; the four primaries make one.
        _job = (pixels, toPixels.ToSkia(), Math.Clamp(pixels.Width * pixels.Height / PixelsPerBand, 1, _bands.Length));
        shader.SetOn(_paint);
        _crew.Run(_job.Bands);
        // Lets go of the shader, and so of the snapshot it may hold, once the bands are done.
        default(NativeShader).SetOn(_paint);
    }

    private void ShadeBand(int band)
    {
        var (canvas, (pixels, matrix, bands)) = (_bands[band], _job);
        canvas.Save();
        // Set before the matrix, because the clip is in pixels of the bitmap.
        canvas.ClipRect(pixels with { Top = Row(band), Bottom = Row(band + 1) });
        canvas.SetMatrix(matrix);
        canvas.DrawPaint(_paint);
        canvas.Restore();

        // Neighbours share their border, so no row is missed or done twice: 10 rows in 3 bands
        // start at 0, 3 and 6.
        int Row(int index) => pixels.Top + pixels.Height * index / bands;
    }

    private void Show(SKCanvas canvas, SKRectI shaded, float step, SKPaint paint)
    {
        // Replaces the canvas's matrix without restoring it. Under this scale the same rectangle
        // serves as source and target, as shaded pixel x lands at x times step.
        canvas.SetMatrix(SKMatrix.CreateScale(step, step));
        canvas.DrawImage(_outputImage, shaded, shaded,
            new SKSamplingOptions(step > 1 ? SKFilterMode.Linear : SKFilterMode.Nearest), paint);
    }
}
