using Engine.Platform;

namespace Engine.Hosting;

public enum CursorShape { Arrow, Hand, Text }

/// <summary>Everything that the engine needs of the world outside: a window provides it, or a script.</summary>
public interface IHost
{
    TimeProvider Clock { get; }

    Random Random { get; }

    UserFolders Folders { get; }

    /// <summary>The size of the picture, in pixels.</summary>
    Vector2 ScreenSize { get; }

    /// <summary>The part of the picture that no notch or rounded corner covers, in pixels.</summary>
    Rect SafeArea { get; }

    /// <summary>The resolution of the whole display that the picture is on, in pixels.</summary>
    Vector2 DisplaySize { get; }

    GraphicsCard Graphics { get; }

    /// <summary>Pixels to one point of the desktop: 2 on a typical high-density screen.</summary>
    float Density { get; }

    /// <summary>Whether game time stands still while background work, such as a web request, is under way.</summary>
    bool WaitsForWork { get; }

    string Clipboard { get; set; }

    CursorShape Cursor { get; set; }

    /// <summary>The place on the screen where text is being typed, for the input method's window; null while none is.</summary>
    Rect? TextInputArea { get; set; }

    /// <summary>Asks for a picture of this many pixels. A full-screen window gets them when it is a window again.</summary>
    void Resize(Vector2 size);

    bool TryTakeEvent(out HostEvent happened);

    /// <summary>Called once a frame, when the scene stands as it should be seen.</summary>
    void Present();

    /// <summary>Use <see cref="Links.Open"/>, which checks the address. False if there is no browser.</summary>
    bool OpenInBrowser(Uri address);

    void ShowNotification(string title, string text);
}
