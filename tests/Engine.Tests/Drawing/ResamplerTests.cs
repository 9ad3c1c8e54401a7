/*
 * Compares the pixels that Resampler draws with those of Skia's own linear filter, for the same
 * raster and the same matrix.
 */
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Tests.Drawing;

public sealed class ResamplerTests
{
    private const int Side = 64;

    /// <summary>
    /// The cases include a mirrored raster, one that is magnified beyond the bitmap and one that
    /// lies wholly outside it.
    /// </summary>
    [Theory]
    [InlineData(31, 1, 1, 30.3f, 9.6f)]
    [InlineData(0, 1.37f, 0.8f, 5.25f, 7.75f)]
    [InlineData(0, -1, 1, 40.3f, 3)]
    [InlineData(200, 0.5f, 0.5f, 60, 5)]
    [InlineData(12, 9, 9, -70, -90)]
    [InlineData(45, 1, 1, 500, -500)]
    public void It_draws_what_a_graphics_card_would(float degrees, float scaleX, float scaleY, float x, float y)
    {
        // Matrix3x2 applies its factors from left to right: scale, then turn, then move.
        var toPixels = Matrix3x2.CreateScale(scaleX, scaleY) * Matrix3x2.CreateRotation(float.DegreesToRadians(degrees))
            * Matrix3x2.CreateTranslation(x, y);
        using var raster = new Raster(new Rect(0, 0, 30, 20), PaintSample, Vector2.One);
        using var resampler = new Resampler(new Vector2(Side));
        using var paint = new SKPaint();

        var ours = Draw(canvas => resampler.Draw(canvas, raster, toPixels, paint));
        var skias = Draw(canvas =>
        {
            canvas.SetMatrix(toPixels.ToSkia());
            canvas.DrawImage(raster.Image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear), paint);
        });

        // Upright, Skia knows only sixteen places between two pixels.
        Assert.InRange(ours.Zip(skias, (a, b) => Math.Abs(a - b)).Max(), 0, 16);
    }

    private static void PaintSample(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = new SKColor(250, 120, 10), IsAntialias = true };
        canvas.DrawRect(0, 0, 12, 20, paint);
        paint.Color = new SKColor(0, 200, 255, 128);
        // Half transparent, overlapping the rectangle and cut off by the raster's border, the
        // circle also tests blending and edges.
        canvas.DrawCircle(20, 12, 11, paint);
    }

    private static byte[] Draw(Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.DimGray);
        // The clip starts at 2 and 3 rather than at zero, so a resampler that ignored it or its
        // offset would differ from Skia in the margin.
        canvas.ClipRect(new SKRect(2, 3, Side, Side));
        draw(canvas);
        return bitmap.Bytes;
    }
}
