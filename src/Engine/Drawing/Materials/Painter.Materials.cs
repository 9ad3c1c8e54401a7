using SkiaSharp;

namespace Engine.Drawing;

public sealed partial class Painter
{
    // A float of seconds would grow too coarse for a shader within a day.
    private const double TimeWrapsAfter = 3600;

    /// <summary>Runs the material's shader over some pixels, for the object that was last entered.</summary>
    /// <param name="content">What the object drew, in the pixels of the screen.</param>
    internal void Shade(Material material, SKSurface? content, SKRect pixels, Color tint)
    {
        if (!Matrix3x2.Invert(Matrix, out var toUnits))
            return;

        var program = material.Shader;
        Span<float> numbers = stackalloc float[program.NumberCount];
        material.Numbers.CopyTo(numbers);
        if (program.Size is { } size)
            Area.ToRect().Size.CopyTo(numbers[size.Index..]);
        if (program.Time is { } time)
        {
            numbers[time.Index] = (float)(Time.SinceStart % TimeWrapsAfter);
            Runtime.Renderer.Invalidate();
        }

        Span<NativeShader> textures = stackalloc NativeShader[program.TextureCount];
        for (var index = 0; index < textures.Length; index++)
            textures[index] = content is not null && index == program.Content?.Index ? NativeShader.Of(content, toUnits) : Texture(material.Textures[index]);

        using var shader = NativeShader.Of(program.Effect, numbers, textures);
        var paint = Tinted(tint);
        shader.SetOn(paint);
        Canvas.DrawRect(content is null ? SKRect.Inflate(Area, material.Margin, material.Margin) : pixels.ToRect().Transformed(toUnits).ToSkia(), paint);

        // While anything holds the snapshot, the next drawing on its surface would have to copy it.
        paint.Reset();
        foreach (var texture in textures)
            texture.Dispose();
    }

    private NativeShader Texture(Picture? picture)
    {
        var placement = picture?.Bounds.MapTo(Area.ToRect()) ?? default;
        return picture is not null && RasterOf(picture, placement * Matrix, Color.White) is { } raster
            ? NativeShader.Of(raster.Image, raster.ToFile * placement)
            : default;
    }
}
