using Engine.Assets;
using Engine.Authoring;
using Engine.Hosting;
using Engine.Platform;

namespace Engine.Tests;

/// <summary>
/// A headless engine with the real content, for each test anew. A test fails if an error is logged that it has not taken
/// with <see cref="TakeErrors"/>.
/// </summary>
public abstract class EngineTest : IDisposable
{
    private readonly Dictionary<string, string> _files = [];

    protected EngineTest(HeadlessOptions? options = null)
    {
        TypeCatalog.Register(typeof(EngineTest).Assembly);
        Host = new HeadlessHost(options);
        Runtime.Assets.MountUnpacked(ContentFolder.Authored!);

        // The widgets of the game's kit carry components of the game, such as their sounds.
        Runtime.Assets.Mount("plain", new FolderSource(Path.Combine(AppContext.BaseDirectory, "Widgets", "Plain")));
    }

    protected HeadlessHost Host { get; }

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
        Host.AssertNoErrors();
    }

    /// <summary>Whole lines, with object and exception: naming the culprit is part of what the engine promises.</summary>
    protected string[] TakeErrors()
    {
        string[] errors = [.. Host.Errors.Select(error => error.ToString())];
        Host.Logged.Clear();
        return errors;
    }

    /// <summary>Adds a file to the bundle "test".</summary>
    protected void AddFile(string path, string text)
    {
        _files[path] = text;
        Runtime.Assets.Mount("test", new TextSource(_files));
    }

    /// <summary>Instantiates the template in the active scene.</summary>
    protected SceneObject Build(string xml)
    {
        AddFile("built.xml", xml);
        return Runtime.Assets.Load<Template>("test/built").Instantiate();
    }

    /// <summary>Puts the objects on a canvas whose units are the screen's pixels, and runs a frame.</summary>
    protected SceneObject Show(string objects)
    {
        var size = $"{Host.ScreenSize.X} {Host.ScreenSize.Y}";
        var screen = Build($"""<object name="Screen" size="{size}"><Canvas referenceSize="{size}"/>{objects}</object>""");
        Host.Step();
        return screen;
    }

    /// <summary>The colour of a pixel, counted from the upper left as in a "rect".</summary>
    protected Color PixelAt(int x, int y)
    {
        using var picture = Host.TakePicture();
        var pixel = picture.GetPixel(x, y);
        return Color.FromVector(new Vector4(pixel.Red, pixel.Green, pixel.Blue, pixel.Alpha) / 255);
    }
}
