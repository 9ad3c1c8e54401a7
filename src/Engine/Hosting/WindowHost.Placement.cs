using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Engine.Hosting;

// The window opens as the player left it: with its size, and maximised or on the full screen.
public sealed unsafe partial class WindowHost
{
    private const string WidthKey = "window_width", HeightKey = "window_height", StateKey = "window_state";
    private const string Maximised = "maximised", FullScreen = "full_screen";

    /// <summary>A new size and a new state within this time are one change.</summary>
    private static readonly TimeSpan OneChange = TimeSpan.FromSeconds(0.5);

    /// <summary>The size of the window while it is neither maximised nor on the full screen, and the one before that.</summary>
    private Vector2 _ownSize, _formerOwnSize;

    private long _resizedAt;

    /// <summary>As it is stored. Empty for a window of its own size.</summary>
    private string _state = "";

    /// <summary>What was last stored. At the start, the size is what the screen has left of the stored one.</summary>
    private (string State, Vector2 Size) _stored;

    private bool IsFullScreen => HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);

    private Vector2 SizeInPoints
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(Window, &width, &height);
            return new Vector2(width, height);
        }
    }

    /// <summary>The part of the screen that windows may take. Null if the desktop does not tell.</summary>
    private static Vector2? Room
    {
        get
        {
            SDL_Rect usable;
            return SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &usable) ? new Vector2(usable.w, usable.h) : null;
        }
    }

    private static bool HasRoomFor(Vector2 size) => !(size.X > Room?.X || size.Y > Room?.Y);

    /// <summary>Makes it smaller, in its shape, until it lies well within the desktop.</summary>
    private static Vector2 FitOnDesktop(Vector2 size)
    {
        if (Room is not { } room)
            return size;

        var share = room * 0.9f / size;
        return Vector2.Round(size * Math.Min(1, Math.Min(share.X, share.Y)));
    }

    /// <summary>Call it before the window is shown. The screen may be a smaller one than the last time.</summary>
    private void RestorePlacement()
    {
        var preferences = Runtime.Preferences;
        var size = new Vector2(preferences.GetInt(WidthKey), preferences.GetInt(HeightKey));
        if (size.X >= MinimumWidth && size.Y >= MinimumHeight)
        {
            _ownSize = HasRoomFor(size) ? size : FitOnDesktop(size);
            SDL_SetWindowSize(Window, (int)_ownSize.X, (int)_ownSize.Y);
            SDL_SetWindowPosition(Window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
            MeasureWindow();
        }
        _formerOwnSize = _ownSize;
        _state = preferences.GetString(StateKey);
        _stored = (_state, _ownSize);

        if (_state == Maximised)
            SDL_MaximizeWindow(Window);
        else if (_state == FullScreen)
            SDL_SetWindowFullscreen(Window, true);
    }

    /// <summary>Stores the placement if it has changed.</summary>
    private void RememberPlacement()
    {
        if (!_remembersPlacement || (_state, _ownSize) == _stored)
            return;

        Runtime.Preferences.SetString(StateKey, _state);

        // What a smaller screen has made of it is not the player's wish.
        if (_ownSize != _stored.Size)
        {
            Runtime.Preferences.SetInt(WidthKey, (int)_ownSize.X);
            Runtime.Preferences.SetInt(HeightKey, (int)_ownSize.Y);
        }
        _stored = (_state, _ownSize);
    }

    /// <summary>Call it at every event of the window.</summary>
    private void NotePlacement()
    {
        // It comes back as it was.
        if (HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
            return;

        var state = IsFullScreen ? FullScreen : HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) ? Maximised : "";
        if (state.Length == 0 && SizeInPoints != _ownSize)
            (_formerOwnSize, _ownSize, _resizedAt) = (_ownSize, SizeInPoints, Stopwatch.GetTimestamp());

        // Some desktops tell of the new size first, and only then that the window has been maximised.
        if (state.Length > 0 && _state.Length == 0 && Stopwatch.GetElapsedTime(_resizedAt) < OneChange)
            _ownSize = _formerOwnSize;
        _state = state;
    }

    private bool HasFlag(SDL_WindowFlags flag) => (SDL_GetWindowFlags(Window) & flag) != 0;
}
