namespace Engine.Hosting;

public enum HostEventKind
{
    PointerMoved,
    PointerDown,
    PointerUp,
    PointerLeft,
    Wheel,

    /// <summary>A finger has come down on a touch screen, or moved. The first finger is also reported as the pointer.</summary>
    FingerMoved,

    FingerUp,
    KeyDown,
    KeyUp,

    /// <summary>Text was typed, or an input method has finished composing it.</summary>
    Text,

    /// <summary>An input method shows text that is not final yet; empty when it has given up.</summary>
    Composition,
    Resized,
    Paused,
    Resumed,
    FocusGained,
    FocusLost,
    SoundDeviceChanged,
    Quit,
}

/// <summary>Something that happened outside. The pointer is the mouse with its main button, or the first finger.</summary>
public readonly record struct HostEvent(HostEventKind Kind)
{
    /// <summary>How many seconds ago it happened. It may have waited for the end of a long frame.</summary>
    public double Age { get; init; }

    /// <summary>The place of the pointer, in pixels from the lower left.</summary>
    public Vector2 Position { get; init; }

    /// <summary>Notches of the wheel, or parts of one: up and right are positive.</summary>
    public Vector2 Scroll { get; init; }

    /// <summary>Tells the fingers on a touch screen apart.</summary>
    public ulong Finger { get; init; }

    public Key Key { get; init; }

    public KeyModifiers Modifiers { get; init; }

    /// <summary>The key is being held, and this is not its first <see cref="HostEventKind.KeyDown"/>.</summary>
    public bool IsRepeat { get; init; }

    public string? Text { get; init; }
}
