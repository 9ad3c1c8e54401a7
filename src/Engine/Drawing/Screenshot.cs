using Engine.Platform;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>The screen as it stands, under any host. It is drawn anew, in software.</summary>
public static class Screenshot
{
    /// <summary>Saves the next picture as a PNG. The file appears only when it is complete.</summary>
    public static void Save(string path)
    {
        using var picture = Runtime.Renderer.DrawBitmap();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        AtomicFile.Write(path, png.AsSpan());

        // The window has not seen what was drawn here.
        Runtime.Renderer.Invalidate();
    }
}
