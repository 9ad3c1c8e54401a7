using SkiaSharp;

namespace Engine.Drawing;

public sealed partial class Painter
{
    // A float of seconds would grow too coarse for a shader within a day.
    private const double TimeWrapsAfter = 3600;

    /// <summary>Runs the material's shader over some pixels, for the object that was last entered.</summary>
    /// <param name="content">What the object drew, in the pixels of the screen.</param>
    internal void Shade(Material material, SKSurface? content, SKRectI pixels, Color tint)
    {
        if (!Matrix3x2.Invert(Matrix, out var toUnits))
            return;

        var software = _scratch.Shading;
        if (software is not null && content is not null && material.OnlyMixes)
        {
            using var primaries = NativeShader.Of(software.Primaries, Matrix3x2.Identity);
            using var mixer = Bind(material, primaries);
            software.Mix(Canvas, mixer, content, pixels, Tinted(tint));
            return;
        }

        if (material.Shader.Time is not null && !material.OnlyMixes)
            Runtime.Renderer.DrawAgain();

        using var drawn = content is null ? default : NativeShader.Of(content, toUnits);
        using var shader = Bind(material, drawn);
        var paint = Tinted(tint);
        if (software is not null)
            software.Shade(Canvas, shader, Matrix, pixels, paint);
        else
        {
            shader.SetOn(paint);
            Canvas.DrawRect(((SKRect)pixels).ToRect().Transformed(toUnits).ToSkia(), paint);

            // While anything holds the snapshot, the next drawing on its surface would have to copy it.
            paint.Reset();
        }
    }

    private NativeShader Bind(Material material, NativeShader content)
    {
        var program = material.Shader;
        Span<float> numbers = stackalloc float[program.NumberCount];
        material.Numbers.CopyTo(numbers);
        if (program.Size is { } size)
            Area.ToRect().Size.CopyTo(numbers[size.Index..]);
        if (program.Time is { } time)
            numbers[time.Index] = (float)(Time.SinceStart % TimeWrapsAfter);

        Span<NativeShader> textures = stackalloc NativeShader[program.TextureCount];
        for (var index = 0; index < textures.Length; index++)
            textures[index] = index == program.Content?.Index ? content : Texture(material.Textures[index]);

        var shader = NativeShader.Of(program.Effect, numbers, textures);
        for (var index = 0; index < textures.Length; index++)
        {
            if (index != program.Content?.Index)
                textures[index].Dispose();
        }
        return shader;
    }

    private NativeShader Texture(Picture? picture)
    {
        var placement = picture?.Bounds.MapTo(Area.ToRect()) ?? default;
        return picture is not null && RasterOf(picture, (placement * Matrix).Stretch(), picture.Bounds, Color.White) is { } raster
            ? NativeShader.Of(raster.Image, raster.ToFile * placement)
            : default;
    }
}
