using System.Diagnostics;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Engine.Hosting;

public sealed unsafe partial class WindowHost
{
    private ButtonChatter _chatter;

    bool IHost.TryTakeEvent(out HostEvent happened)
    {
        SDL_Event raw;
        while (SDL_PollEvent(&raw))
        {
            if (Translate(raw) is { } translated)
            {
                happened = translated with { Age = (SDL_GetTicksNS() - (double)raw.common.timestamp) / SDL_NS_PER_SECOND };
                return true;
            }
        }

        happened = default;
        return false;
    }

    private HostEvent? Translate(in SDL_Event raw)
    {
        if (raw.Type is >= SDL_EVENT_WINDOW_FIRST and <= SDL_EVENT_WINDOW_LAST)
            NotePlacement();

        switch (raw.Type)
        {
            case SDL_EVENT_MOUSE_MOTION:
                return Pointer(HostEventKind.PointerMoved, raw.motion.x, raw.motion.y);
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP when raw.button.Button == SDLButton.SDL_BUTTON_LEFT:
                return _chatter.IsRepeat(raw.button.down, raw.button.timestamp) ? null : Pointer(
                    raw.button.down ? HostEventKind.PointerDown : HostEventKind.PointerUp, raw.button.x, raw.button.y);
            case SDL_EVENT_MOUSE_WHEEL:
                return Pointer(HostEventKind.Wheel, raw.wheel.mouse_x, raw.wheel.mouse_y)
                    with
                { Scroll = new(raw.wheel.x, raw.wheel.y) };
            case SDL_EVENT_FINGER_DOWN or SDL_EVENT_FINGER_MOTION:
                return Finger(HostEventKind.FingerMoved, raw.tfinger);
            case SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED:
                return Finger(HostEventKind.FingerUp, raw.tfinger);
            case SDL_EVENT_KEY_DOWN when (uint)raw.key.key == SDLK_F11 && !raw.key.repeat:
                SDL_SetWindowFullscreen(Window, !IsFullScreen);
                return null;
            case SDL_EVENT_KEY_DOWN or SDL_EVENT_KEY_UP when ToKey(raw.key) is not Key.None and var key:
                var kind = raw.key.down ? HostEventKind.KeyDown : HostEventKind.KeyUp;
                return new HostEvent(kind) { Key = key, Modifiers = ToModifiers(raw.key.mod), IsRepeat = raw.key.repeat };
            case SDL_EVENT_TEXT_INPUT:
                return new HostEvent(HostEventKind.Text) { Text = raw.text.GetText() };
            case SDL_EVENT_TEXT_EDITING:
                return new HostEvent(HostEventKind.Composition) { Text = raw.edit.GetText() };
            case SDL_EVENT_AUDIO_DEVICE_ADDED or SDL_EVENT_AUDIO_DEVICE_REMOVED or SDL_EVENT_AUDIO_DEVICE_FORMAT_CHANGED
                when !raw.adevice.recording:
                ChangeSound(_wantsSound);
                return new HostEvent(HostEventKind.SoundDeviceChanged);
            case SDL_EVENT_WINDOW_EXPOSED:
                Runtime.Renderer.Invalidate();
                return null;
            case SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                MeasureWindow();
                return new HostEvent(HostEventKind.Resized);
            default:
                return ToKind(raw.Type) is { } plain ? new HostEvent(plain) : null;
        }
    }

    private HostEvent Pointer(HostEventKind kind, float x, float y)
    {
        _pointerUsedAt = Stopwatch.GetTimestamp();
        var pixels = new Vector2(x, y) * SDL_GetWindowPixelDensity(Window);
        pixels.Y = ScreenSize.Y - pixels.Y;
        return new HostEvent(kind) { Position = pixels, Modifiers = ToModifiers(SDL_GetModState()) };
    }

    private HostEvent Finger(HostEventKind kind, in SDL_TouchFingerEvent touch) =>
        new(kind) { Finger = (ulong)touch.fingerID, Position = new Vector2(touch.x, 1 - touch.y) * ScreenSize };

    private static HostEventKind? ToKind(SDL_EventType type) => type switch
    {
        SDL_EVENT_QUIT => HostEventKind.Quit,
        SDL_EVENT_WINDOW_MOUSE_LEAVE => HostEventKind.PointerLeft,
        SDL_EVENT_WINDOW_MINIMIZED => HostEventKind.Paused,
        SDL_EVENT_WINDOW_RESTORED or SDL_EVENT_WINDOW_MAXIMIZED => HostEventKind.Resumed,
        SDL_EVENT_WINDOW_FOCUS_GAINED => HostEventKind.FocusGained,
        SDL_EVENT_WINDOW_FOCUS_LOST => HostEventKind.FocusLost,
        _ => null,
    };

    private static Key ToKey(in SDL_KeyboardEvent pressed) => (uint)pressed.key switch
    {
        >= SDLK_A and <= SDLK_Z => Key.A + (int)((uint)pressed.key - SDLK_A),
        >= SDLK_F1 and <= SDLK_F12 => Key.F1 + (int)((uint)pressed.key - SDLK_F1),
        SDLK_ESCAPE or SDLK_AC_BACK => Key.Escape,
        SDLK_TAB => Key.Tab,
        SDLK_RETURN or SDLK_KP_ENTER => Key.Enter,
        SDLK_SPACE => Key.Space,
        SDLK_BACKSPACE => Key.Backspace,
        SDLK_DELETE => Key.Delete,
        SDLK_LEFT => Key.Left,
        SDLK_RIGHT => Key.Right,
        SDLK_UP => Key.Up,
        SDLK_DOWN => Key.Down,
        SDLK_HOME => Key.Home,
        SDLK_END => Key.End,
        SDLK_PAGEUP => Key.PageUp,
        SDLK_PAGEDOWN => Key.PageDown,

        // By its place, left of the 1: many layouts have no such character.
        _ => pressed.scancode == SDL_Scancode.SDL_SCANCODE_GRAVE ? Key.Backquote : Key.None,
    };

    private static KeyModifiers ToModifiers(SDL_Keymod held)
    {
        var shortcut = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        return ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
            | ((held & shortcut) != 0 ? KeyModifiers.Control : 0)
            | ((held & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0);
    }
}
