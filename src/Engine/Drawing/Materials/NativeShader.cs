/*
 * Makes Skia shaders through native calls and hands them on as bare pointers, each standing for
 * one counted reference. The Of overloads build them from a surface, an image, or an effect with
 * its numbers and child shaders. Whoever gets one must dispose it once, and copies of the struct
 * share that one reference. A paint or a parent shader takes a reference of its own, so disposal
 * may follow as soon as the shader is handed over.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// A shader of Skia, held by its bare handle. Skia's shaders cannot be changed, so an animated material needs new ones in every
/// frame, and SkiaSharp would wrap each in an object for the garbage collector.
/// </summary>
internal readonly unsafe partial struct NativeShader(nint handle) : IDisposable
{
    private const string Skia = "libSkiaSharp";

    /// <summary>
    /// The only field, so that a span of these structs has the layout of the pointer array that the
    /// native call reads as children.
    /// </summary>
    private readonly nint _handle = handle;

    /// <summary>What is on the surface now.</summary>
    public static NativeShader Of(SKSurface surface, in Matrix3x2 placement)
    {
        var image = sk_surface_new_image_snapshot(surface.Handle);
        var shader = Of(image, SKSamplingOptions.Default, placement);
        // The shader holds the image by itself; without this, each call would leak a snapshot.
        sk_image_unref(image);
        return shader;
    }

    public static NativeShader Of(SKImage image, in Matrix3x2 placement) =>
        Of(image.Handle, new SKSamplingOptions(SKFilterMode.Linear), placement);

    /// <param name="children">Those that are default are transparent.</param>
    public static NativeShader Of(SKRuntimeEffect effect, ReadOnlySpan<float> uniforms, ReadOnlySpan<NativeShader> children)
    {
        fixed (float* numbers = uniforms)
        fixed (NativeShader* handles = children)
        {
            // Copied, because the shader outlives the pinned numbers, which may lie on the
            // caller's stack.
            var data = sk_data_new_with_copy(numbers, uniforms.Length * sizeof(float));
            var shader = sk_runtimeeffect_make_shader(effect.Handle, data, handles, children.Length, null);
            sk_data_unref(data);
            return new NativeShader(shader);
        }
    }

    public void SetOn(SKPaint paint) => sk_paint_set_shader(paint.Handle, _handle);

    public void Dispose()
    {
        // Zero means no shader, as for a missing texture, so there is no reference to give back.
        if (_handle != 0)
            sk_shader_unref(_handle);
    }

    private static NativeShader Of(nint image, SKSamplingOptions sampling, in Matrix3x2 placement)
    {
        // A local has a fixed address, so the native call can read it without pinning.
        var matrix = placement.ToSkia();
        return new NativeShader(sk_image_make_shader(image, SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, &sampling, &matrix));
    }

    [LibraryImport(Skia)] private static partial nint sk_surface_new_image_snapshot(nint surface);
    [LibraryImport(Skia)]
    private static partial nint sk_image_make_shader(
        nint image, SKShaderTileMode x, SKShaderTileMode y, void* sampling, void* matrix);
    [LibraryImport(Skia)] private static partial void sk_image_unref(nint image);
    [LibraryImport(Skia)] private static partial nint sk_data_new_with_copy(void* bytes, nint length);
    [LibraryImport(Skia)] private static partial void sk_data_unref(nint data);
    [LibraryImport(Skia)]
    private static partial nint sk_runtimeeffect_make_shader(
        nint effect, nint uniforms, void* children, nint count, void* matrix);
    [LibraryImport(Skia)] private static partial void sk_paint_set_shader(nint paint, nint shader);
    [LibraryImport(Skia)] private static partial void sk_shader_unref(nint shader);
}
