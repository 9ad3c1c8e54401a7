using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Drawing;
using Engine.Platform;
using Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace Engine.Hosting;

public sealed record WindowOptions(string Title, UserFolders Folders)
{
    /// <summary>The size in points of the desktop. The window opens smaller where the desktop is.</summary>
    public Vector2 Size { get; init; } = new(1472, 828);

    /// <summary>Open the window as it was when it last closed.</summary>
    public bool RemembersPlacement { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Draw without OpenGL even where there is one.</summary>
    public bool DrawInSoftware { get; init; }

    /// <summary>Use OpenGL even if the processor has to imitate the graphics card: for trying it out.</summary>
    public bool InsistOnOpenGl { get; init; }
}

/// <summary>Runs the engine in a window of the desktop, in real time.</summary>
public sealed unsafe partial class WindowHost : IHost, IDisposable
{
    // A game takes a frame or two to load a scene, and a black window is not worth showing.
    private const int MostFramesUnseen = 10;
    private const int IconSide = 128;
    private const int MinimumWidth = 480, MinimumHeight = 270;

    private static readonly TimeSpan MinimisedFrame = TimeSpan.FromSeconds(4);
    private static readonly TimeSpan UnattendedFrame = TimeSpan.FromSeconds(0.125);
    private static readonly TimeSpan PointerAbandonedAfter = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan BetweenHurriedPictures = TimeSpan.FromSeconds(1 / 30.0);

    private readonly Dictionary<CursorShape, nint> _cursors = [];
    private readonly bool _remembersPlacement;
    private IWindowSurface _surface;
    private bool _isShown;
    private bool _hasDrawn;
    private int _emptyFrames;
    private long _lastPicture;
    private long _pointerUsedAt;

    /// <summary>Starts the engine. The window appears with its first picture.</summary>
    /// <exception cref="CannotStartException"/>
    public WindowHost(WindowOptions options)
    {
        (Folders, Clock) = (options.Folders, options.Clock);
        NativeHeap.GiveLargeBlocksBack();
        OpenDesktop(options.Title);
        X11EventTimes.Correct();
        var size = FitOnDesktop(options.Size * Math.Max(1, SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay())));
        _surface = (options.DrawInSoftware ? null : OpenGlSurface.TryCreate(options.Title, size, options.InsistOnOpenGl))
            ?? (IWindowSurface)new RasterSurface(options.Title, size);
        PrepareWindow();
        Runtime.Start(this);
        _remembersPlacement = options.RemembersPlacement;
        if (_remembersPlacement)
            RestorePlacement();
    }

    public TimeProvider Clock { get; }
    public Random Random { get; } = new();
    public UserFolders Folders { get; }
    public Vector2 ScreenSize { get; private set; }
    public float Density => SDL_GetWindowDisplayScale(Window);
    public bool WaitsForWork => false;

    public GraphicsCard Graphics => (_surface as OpenGlSurface)?.Card ?? GraphicsCard.Software;

    public Rect SafeArea
    {
        get
        {
            SDL_Rect safe;
            return SDL_GetWindowSafeArea(Window, &safe)
                ? new Rect(safe.x, safe.y, safe.w, safe.h).Transformed(Matrix3x2.CreateScale(SDL_GetWindowPixelDensity(Window)))
                : new Rect(Vector2.Zero, ScreenSize);
        }
    }

    public Vector2 DisplaySize => SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(Window)) is var mode && mode is not null
        ? new Vector2(mode->w, mode->h) * mode->pixel_density
        : ScreenSize;

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public CursorShape Cursor
    {
        get;
        set
        {
            if (field != value)
                SDL_SetCursor(SystemCursor(field = value));
        }
    }

    public Rect? TextInputArea
    {
        get;
        set
        {
            if (value == field)
                return;

            if (value is { } area)
                PlaceInputMethod(area);
            if (value is null)
                SDL_StopTextInput(Window);
            else if (field is null)
                SDL_StartTextInput(Window);
            field = value;
        }
    }

    private SDL_Window* Window => _surface.Window;

    /// <summary>
    /// The player is busy in another window, perhaps for hours, and wants the processor for that. The pointer may have been left
    /// on this one.
    /// </summary>
    private bool IsUnattended => SDL_GetKeyboardFocus() != Window
        && (SDL_GetMouseFocus() != Window || Stopwatch.GetElapsedTime(_pointerUsedAt) > PointerAbandonedAfter);

    private TimeSpan RefreshInterval
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Window));
            return TimeSpan.FromSeconds(1 / (mode is not null && mode->refresh_rate >= 24 ? mode->refresh_rate : 60));
        }
    }

    public void Resize(Vector2 size)
    {
        var points = size / SDL_GetWindowPixelDensity(Window);
        SDL_SetWindowSize(Window, (int)points.X, (int)points.Y);
    }

    /// <summary>Sets the picture for the task bar and the window's frame.</summary>
    public void SetIcon(Picture picture)
    {
        using var bitmap = picture.DrawBitmap(IconSide);
        var icon = SDL_CreateSurfaceFrom(
            IconSide, IconSide, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_SetWindowIcon(Window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>Runs frames until somebody quits.</summary>
    public void Run()
    {
        // Ctrl+C, a terminal that is closed and a desktop that shuts down end the game as closing its window does.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, AskToQuit);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, AskToQuit);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, AskToQuit);
        while (!Runtime.IsQuitting)
        {
            var start = Stopwatch.GetTimestamp();
            var wasShown = _isShown;
            _hasDrawn = false;
            Runtime.RunFrame();

            // A minimised window would rest for seconds before it closes.
            if (!_isShown || Runtime.IsQuitting)
                continue;

            // This can take a tenth of a second, for which the first picture should not wait.
            if (!wasShown)
                PrepareSound();

            // Not only at the end: a log-out, a power cut or a kill leaves no time for it.
            if (Stopwatch.GetElapsedTime(_resizedAt) > OneChange)
                RememberPlacement();

            TendSound();
            Rest(Stopwatch.GetElapsedTime(start));
        }
    }

    public void Dispose()
    {
        RememberPlacement();
        SDL_HideWindow(Window);
        ChangeSound(wantsSound: false);

        // A device that takes no samples does not close, and SDL_Quit would wait for it as well.
        var isSoundClosed = _sound.Wait(LongestWaitForSound);
        Runtime.Stop();
        _surface.Dispose();
        if (isSoundClosed)
            SDL_Quit();
    }

    void IHost.Present()
    {
        if (!Runtime.Renderer.NeedsDrawing || Runtime.IsPaused)
            return;

        if (Runtime.IsInHurry && Stopwatch.GetElapsedTime(_lastPicture) < BetweenHurriedPictures)
        {
            Runtime.Renderer.SkipFrame();
            return;
        }

        _emptyFrames = Runtime.Renderer.IsEmpty ? _emptyFrames + 1 : 0;
        if (_emptyFrames is > 0 and < MostFramesUnseen)
            return;

        if (!_isShown)
        {
            SDL_ShowWindow(Window);
            _isShown = true;
        }

        _hasDrawn = _surface.Show(Runtime.Renderer, (int)ScreenSize.X, (int)ScreenSize.Y);
        _lastPicture = Stopwatch.GetTimestamp();
        if (!_hasDrawn && _surface is OpenGlSurface)
            GoOnInSoftware();
    }

    bool IHost.OpenInBrowser(Uri address)
    {
        if (SDL_OpenURL(address.AbsoluteUri))
            return true;

        // Without the query, which may hold the code that links an account.
        Log.Warning($"No browser opened {address.GetLeftPart(UriPartial.Path)}: {SDL_GetError()}");
        return false;
    }

    void IHost.ShowNotification(string title, string text)
    {
        SDL_FlashWindow(Window, SDL_FlashOperation.SDL_FLASH_BRIEFLY);
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            Process.Start("notify-send", ["--app-name", SDL_GetWindowTitle(Window)!, "--", title, text]).Dispose();
        }
        catch (System.ComponentModel.Win32Exception)
        {
            Log.Info($"This desktop shows no notifications. It would have said: {title}: {text}");
        }
    }

    /// <summary>A second signal is let through, for a game that hangs; but one closed terminal may hang up twice.</summary>
    private static void AskToQuit(PosixSignalContext signal)
    {
        signal.Cancel = !Runtime.IsQuitting || signal.Signal == PosixSignal.SIGHUP;
        Runtime.Quit();

        // Ends the rest of a minimised window.
        var wakeUp = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&wakeUp);
    }

    private static void OpenDesktop(string title)
    {
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");

        // This game is left running for hours: it must neither keep the screen awake nor switch off the compositor.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");

        var isOpen = SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        var reason = SDL_GetError();
        var isInvisible = SDL_GetCurrentVideoDriver() is "offscreen" or "dummy" or "evdev"
            && SDL_GetHint(SDL_HINT_VIDEO_DRIVER) is null;
        if (!isOpen || isInvisible)
            throw new CannotStartException($"There is no display to open the window on ({reason}).");
    }

    /// <summary>Sleeps for the rest of a frame. The long rests of a window that nobody uses end with its next event.</summary>
    private void Rest(TimeSpan spent)
    {
        if (Runtime.IsInHurry)
        {
            SDL_Delay(1);
            return;
        }

        if (Runtime.IsPaused || IsUnattended)
        {
            var frame = Runtime.IsPaused && Runtime.Work.IsIdle ? MinimisedFrame : UnattendedFrame;
            SDL_WaitEventTimeout(null, (int)Math.Max(0, (frame - spent).TotalMilliseconds));
            return;
        }

        // A swap that waits for the screen sets the pace itself; half a frame only guards against drivers that say so and don't.
        var pace = _hasDrawn && _surface.WaitsForScreen ? RefreshInterval / 2 : RefreshInterval;
        if (pace - spent is { Ticks: > 0 } rest)
            SDL_DelayNS((ulong)rest.TotalNanoseconds);
    }

    /// <summary>Continues in a new window, as one that was made for OpenGL takes no plain pixels.</summary>
    private void GoOnInSoftware()
    {
        Log.Warning("OpenGL has stopped working: drawing in software.");
        var (title, size) = (SDL_GetWindowTitle(Window)!, ScreenSize / SDL_GetWindowPixelDensity(Window));
        TextInputArea = null;
        Runtime.Renderer.Release();
        (var failed, _surface) = (_surface, new RasterSurface(title, size));
        failed.Dispose();
        PrepareWindow();
        SDL_ShowWindow(Window);
        Runtime.Renderer.FitCanvases();
    }

    private void PrepareWindow()
    {
        SDL_SetWindowMinimumSize(Window, MinimumWidth, MinimumHeight);
        MeasureWindow();
        NotePlacement();
    }

    private void MeasureWindow()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(Window, &width, &height);
        ScreenSize = Vector2.Max(new Vector2(width, height), Vector2.One);
    }

    private void PlaceInputMethod(Rect area)
    {
        var points = new Rect(area.X, ScreenSize.Y - area.Max.Y, area.Width, area.Height)
            .Transformed(Matrix3x2.CreateScale(1 / SDL_GetWindowPixelDensity(Window)));
        var rect = new SDL_Rect { x = (int)points.X, y = (int)points.Y, w = (int)points.Width, h = (int)points.Height };
        SDL_SetTextInputArea(Window, &rect, 0);
    }

    private SDL_Cursor* SystemCursor(CursorShape shape)
    {
        if (_cursors.TryGetValue(shape, out var cursor))
            return (SDL_Cursor*)cursor;

        return (SDL_Cursor*)(_cursors[shape] = (nint)SDL_CreateSystemCursor(shape switch
        {
            CursorShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
            CursorShape.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
            _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
        }));
    }
}
