using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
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
    private readonly SKImage _outputImage;
    private readonly SKCanvas[] _bands;
    private readonly SKPaint _paint = new() { BlendMode = SKBlendMode.Src };
    private readonly SKPixmap _content = new();
    private readonly Crew _crew;
    private (SKRectI Pixels, SKMatrix Matrix, int Bands) _job;

    public SoftwareShading(Vector2 screen)
    {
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
        var step = MathF.Ceiling(MathF.Sqrt((float)pixels.Width * pixels.Height / (PixelsPerCore * Environment.ProcessorCount)));
        var shaded = SKRectI.Ceiling(
            new SKRect(pixels.Left / step, pixels.Top / step, pixels.Right / step, pixels.Bottom / step), outwards: true);

        // Enlarging looks one pixel further.
        Run(shader, toPixels * Matrix3x2.CreateScale(1 / step), SKRectI.Inflate(shaded, 1, 1));
        Show(canvas, shaded, step, paint);
    }

    /// <param name="shader">With <see cref="Primaries"/> for its content.</param>
    public void Mix(SKCanvas canvas, NativeShader shader, SKSurface content, SKRectI pixels, SKPaint paint)
    {
        Run(shader, Matrix3x2.Identity, new SKRectI(0, 0, 4, 1));
        var output = new Span<uint>((void*)_output.GetPixels(), _output.ByteCount / sizeof(uint));
        var black = Unpack(output[3]) / 255;
        var (first, second, third) =
            (Unpack(output[0]) / 255 - black, Unpack(output[1]) / 255 - black, Unpack(output[2]) / 255 - black);

        content.PeekPixels(_content);
        var input = MemoryMarshal.Cast<byte, uint>(_content.GetPixelSpan());
        for (var y = pixels.Top; y < pixels.Bottom; y++)
        {
            var from = input.Slice(y * _content.Width + pixels.Left, pixels.Width);
            var to = output.Slice(y * _output.Width + pixels.Left, pixels.Width);
            for (var x = 0; x < from.Length; x++)
            {
                var color = Unpack(from[x]);
                to[x] = Pack(first * color[0] + second * color[1] + third * color[2] + black * color[3]);
            }
        }
        Show(canvas, pixels, 1, paint);
    }

    public void Dispose()
    {
        foreach (var owned in (IDisposable[])[.. _bands, _outputImage, _output, _paint, _content, Primaries])
            owned.Dispose();
    }

    private static Vector128<float> Unpack(uint pixel) =>
        Vector128.ConvertToSingle(
            Vector128.WidenLower(Vector128.WidenLower(Vector128.CreateScalarUnsafe(pixel).AsByte())).AsInt32());

    private static uint Pack(Vector128<float> color)
    {
        // Premultiplied: no channel is above the alpha.
        var clamped = Vector128.ClampNative(color, Vector128<float>.Zero, Vector128.Shuffle(color, Vector128.Create(3)));
        var whole = Vector128.ConvertToInt32Native(clamped + Vector128.Create(0.5f)).AsByte();
        return Vector128.Shuffle(whole, Vector128.Create(0x0C080400).AsByte()).AsUInt32()[0];
    }

    private void Run(NativeShader shader, in Matrix3x2 toPixels, SKRectI pixels)
    {
        _job = (pixels, toPixels.ToSkia(), Math.Clamp(pixels.Width * pixels.Height / PixelsPerBand, 1, _bands.Length));
        shader.SetOn(_paint);
        _crew.Run(_job.Bands);
        default(NativeShader).SetOn(_paint);
    }

    private void ShadeBand(int band)
    {
        var (canvas, (pixels, matrix, bands)) = (_bands[band], _job);
        canvas.Save();
        canvas.ClipRect(pixels with { Top = Row(band), Bottom = Row(band + 1) });
        canvas.SetMatrix(matrix);
        canvas.DrawPaint(_paint);
        canvas.Restore();

        int Row(int index) => pixels.Top + pixels.Height * index / bands;
    }

    private void Show(SKCanvas canvas, SKRectI shaded, float step, SKPaint paint)
    {
        canvas.SetMatrix(SKMatrix.CreateScale(step, step));
        canvas.DrawImage(_outputImage, shaded, shaded,
            new SKSamplingOptions(step > 1 ? SKFilterMode.Linear : SKFilterMode.Nearest), paint);
    }
}
