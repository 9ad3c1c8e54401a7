/*
 * Feeds damaged copies of a sound, pictures and a typeface to the loaders and then to the mixer or
 * renderer. Each test hands a real file and a way of using it to ForEachDamaged, which writes the
 * copies, mounts them as "damaged/0" and so on, and draws a frame after each use. Faults that
 * appear only while drawing are caught that way.
 */
using Engine.Assets;
using Engine.Drawing;
using Engine.Platform;
using Engine.Sound;
using Engine.Tests.Drawing;
using Engine.Typography;

namespace Engine.Tests;

/// <summary>Real files, cut short or overwritten in part. They may be refused, look wrong or sound wrong: no more.</summary>
public sealed class DamagedFileTests : DrawingTest
{
    private const int Attempts = 24;

    [Fact]
    public void A_damaged_sound_leaves_the_mix_finite()
    {
        var source = new SceneObject("Speaker").Add<SoundSource>();
        ForEachDamaged(Path.Combine(AppContext.BaseDirectory, "Sound/Clips/tone.ogg"), name =>
        {
            source.Clip = Runtime.Assets.Load<SoundClip>(name);
            source.Play();
            // The sum is finite only if both channels are: NaN or infinity in either one carries
            // through.
            Assert.All(Host.Listen(0.1), frame => Assert.True(float.IsFinite(frame.X + frame.Y)));
        });
    }

    [Fact]
    public void A_damaged_picture_is_loaded_and_drawn_without_an_exception()
    {
        var image = ShowSquare("<Image/>").Get<Image>()!;
        // The engine's own screenshot serves as the bitmap to damage; the SVG covers the vector
        // loader.
        var bitmap = Path.Combine(Host.Folders.Data, "screen.png");
        Screenshot.Save(bitmap);
        foreach (var file in new[] { bitmap, Path.Combine(ContentFolder.Authored!, "specimens/frame.svg") })
            ForEachDamaged(file, name => image.Picture = Runtime.Assets.Load<Picture>(name));
    }

    [Fact]
    public void A_damaged_typeface_is_an_error_of_its_file_or_sets_what_it_can()
    {
        var label = ShowSquare("""<Text value="Glim 12"/>""").Get<Text>()!;
        ForEachDamaged(Path.Combine(ContentFolder.Authored!, "resources/fonts/nunito-latin-600-normal.ttf"), name =>
        {
            // A refusal is thrown by Load, before Font is assigned, so the label keeps its last
            // font and is still drawn.
            var refusal = Record.Exception(() => label.Font = new Font { Typefaces = [Runtime.Assets.Load<Typeface>(name)] });
            Assert.True(refusal is null or ContentException);
        });
    }

    private void ForEachDamaged(string original, Action<string> use)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Host.Folders.Cache, Path.GetFileName(original))).FullName;
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            // Read anew each time, so that damage does not add up. Even attempts cut the file at
            // attempt/24 of its length: 0 leaves it empty, 12 leaves half. Odd ones overwrite four
            // bytes there, which for attempt 23 needs a file of at least 73 bytes.
            var bytes = File.ReadAllBytes(original);
            var place = bytes.Length * attempt / Attempts;
            if (attempt % 2 == 0)
                bytes = bytes[..place];
            else
                Host.Random.NextBytes(bytes.AsSpan(place, 4));
            File.WriteAllBytes(Path.Combine(folder, $"{attempt}{Path.GetExtension(original)}"), bytes);
        }

        Runtime.Assets.Mount("damaged", new FolderSource(folder));
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            use($"damaged/{attempt}");
            DrawFrames(1);
        }
        // Reported errors are expected here, but not exceptions that the engine caught and logged;
        // look before TakeErrors takes the list.
        Assert.DoesNotContain(Host.Errors, error => error.Level == LogLevel.Exception);
        TakeErrors();
    }
}
