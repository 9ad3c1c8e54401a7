using System.Runtime.InteropServices;
using Engine.Hosting;

namespace Engine.Interaction;

public enum TouchPhase { Began, Moved, Stationary, Ended }

/// <param name="Position">In pixels from the lower left of the screen.</param>
/// <param name="Time">When that happened, as <see cref="Engine.Time.RealSinceStart"/>.</param>
public readonly record struct Touch(TouchPhase Phase, Vector2 Position, Vector2 Delta, double Time);

/// <summary>One press of the button.</summary>
/// <inheritdoc cref="Touch"/>
public readonly record struct PointerPress(Vector2 Position, double Time);

/// <summary>The pointer and the keys as they are in this frame, for code that asks rather than listens.</summary>
public static class Input
{
    private static readonly HashSet<Key> Held = [], Pressed = [], Released = [];
    private static readonly List<PointerPress> PressesOfFrame = [];
    private static readonly List<ulong> FingerIds = [];
    private static readonly List<Vector2> FingerPositions = [];
    private static Touch _touch;
    private static double _clickedAt, _clickingSince, _releasedAt;
    private static bool _isTouching, _isEscapeUsed;

    /// <summary>The place of the pointer, in pixels from the lower left of the screen.</summary>
    public static Vector2 PointerPosition { get; private set; }

    /// <summary>Where the button last went down. The pointer may have moved on within the same frame.</summary>
    public static Vector2 PressPosition { get; private set; }

    public static bool IsPointerDown { get; private set; }

    public static bool WasPointerPressed => PressesOfFrame.Count > 0;

    /// <summary>All presses of the button in this frame. There may be several if it took long.</summary>
    public static ReadOnlySpan<PointerPress> Presses => CollectionsMarshal.AsSpan(PressesOfFrame);

    public static bool WasPointerReleased { get; private set; }

    /// <summary>
    /// When the player began to click without a pause, wherever that was, as <see cref="Time.RealSinceStart"/>. Null after a pause
    /// of half a second.
    /// </summary>
    public static double? ClickingSince => Time.RealSinceStart - _clickedAt <= ClickSeries.LongestPause ? _clickingSince : null;

    /// <summary>When the game last heard of a press of the button or a key, as <see cref="Time.RealSinceStart"/>.</summary>
    public static double PressedAt { get; private set; }

    /// <summary>
    /// The mouse counts as one finger while its button is down. However short, a touch begins and ends in different frames.
    /// </summary>
    public static ReadOnlySpan<Touch> Touches => _isTouching ? new ReadOnlySpan<Touch>(in _touch) : [];

    /// <summary>Where all the fingers on a touch screen are, in pixels from the lower left.</summary>
    public static ReadOnlySpan<Vector2> Fingers => CollectionsMarshal.AsSpan(FingerPositions);

    /// <summary>Notches in this frame: up and right are positive.</summary>
    public static Vector2 Wheel { get; private set; }

    public static KeyModifiers Modifiers { get; private set; }

    /// <summary>Escape was released in this frame, and no widget had a use for it.</summary>
    public static bool WasBackReleased => WasReleased(Key.Escape) && !_isEscapeUsed;

    /// <summary>
    /// When the event happened that is being handled, as <see cref="Time.RealSinceStart"/>. After the last one of a frame, when
    /// all had been taken.
    /// </summary>
    internal static double EventTime { get; private set; }

    public static bool WasPressed(Key key) => Pressed.Contains(key);

    public static bool WasReleased(Key key) => Released.Contains(key);

    internal static void Reset()
    {
        LetGo();
        BeginFrame();
        (PointerPosition, _isTouching) = (default, false);
        PressedAt = _clickedAt = double.NegativeInfinity;
    }

    internal static void BeginFrame()
    {
        Pressed.Clear();
        Released.Clear();
        PressesOfFrame.Clear();
        (WasPointerReleased, Wheel) = (false, default);
    }

    /// <summary>Notes the event and routes it to the object that it is for.</summary>
    internal static void Take(in HostEvent happened)
    {
        EventTime = Time.RealSinceStart - Math.Clamp(happened.Age, 0, Time.UnscaledDelta);
        var key = new KeyEvent(happened.Key, happened.Modifiers, happened.IsRepeat);
        switch (happened.Kind)
        {
            case HostEventKind.PointerMoved:
                Runtime.Pointer.Move(PointerPosition = happened.Position);
                break;
            case HostEventKind.PointerDown:
                IsPointerDown = true;
                PressesOfFrame.Add(new PointerPress(happened.Position, EventTime));
                if (EventTime - _clickedAt > ClickSeries.LongestPause)
                    _clickingSince = EventTime;
                _clickedAt = EventTime;
                PressedAt = Time.RealSinceStart;
                Modifiers = happened.Modifiers;
                Runtime.Pointer.Press(PressPosition = PointerPosition = happened.Position);
                break;
            case HostEventKind.PointerUp:
                (IsPointerDown, WasPointerReleased, _releasedAt) = (false, true, EventTime);
                Runtime.Pointer.Release(PointerPosition = happened.Position);
                break;
            case HostEventKind.PointerLeft:
                Runtime.Pointer.Leave();
                break;
            case HostEventKind.Wheel:
                Wheel += happened.Scroll;

                // A window without the focus may hear of the wheel, but not of the pointer that has come over it.
                Runtime.Pointer.Move(PointerPosition = happened.Position);
                Runtime.Pointer.TurnWheel(happened.Scroll);
                break;
            case HostEventKind.FingerMoved or HostEventKind.FingerUp:
                TakeFinger(happened);
                break;
            case HostEventKind.KeyDown:
                TakeKeyDown(key);
                break;
            case HostEventKind.KeyUp:
                Modifiers = key.Modifiers;
                if (Held.Remove(key.Key))
                    Released.Add(key.Key);
                Runtime.Focus.ReleaseKey(key);
                break;
            case HostEventKind.Text or HostEventKind.Composition:
                Runtime.Focus.Type(happened.Text ?? "", isFinal: happened.Kind == HostEventKind.Text);
                break;
            case HostEventKind.FocusLost or HostEventKind.Paused:
                // The releases will go to another window.
                LetGo();
                Runtime.Pointer.Cancel();
                Runtime.Focus.LoseKeys();
                break;
        }
    }

    /// <summary>All events of the frame have been taken.</summary>
    internal static void Settle()
    {
        EventTime = Time.RealSinceStart;
        var goesOn = _isTouching && _touch.Phase != TouchPhase.Ended;
        var delta = goesOn ? PointerPosition - _touch.Position : default;
        var phase = !goesOn ? TouchPhase.Began
            : !IsPointerDown || WasPointerReleased ? TouchPhase.Ended
            : delta == default ? TouchPhase.Stationary
            : TouchPhase.Moved;
        _isTouching = goesOn || IsPointerDown || WasPointerPressed;
        _touch = phase switch
        {
            TouchPhase.Began => new Touch(phase, PressPosition, default, _clickedAt),
            TouchPhase.Ended => new Touch(phase, PointerPosition, delta, _releasedAt),
            _ => new Touch(phase, PointerPosition, delta, Time.RealSinceStart),
        };

        Runtime.Pointer.Update();
        Runtime.Focus.Update();
    }

    private static void TakeKeyDown(KeyEvent key)
    {
        Modifiers = key.Modifiers;
        var isNew = Held.Add(key.Key);
        if (isNew)
        {
            Pressed.Add(key.Key);
            PressedAt = Time.RealSinceStart;
        }

        var isUsed = Runtime.Focus.PressKey(key);
        if (isNew && key.Key == Key.Escape)
            _isEscapeUsed = isUsed;
    }

    private static void TakeFinger(in HostEvent happened)
    {
        if (FingerIds.IndexOf(happened.Finger) is >= 0 and var index)
        {
            FingerIds.RemoveAt(index);
            FingerPositions.RemoveAt(index);
        }
        if (happened.Kind == HostEventKind.FingerUp)
            return;

        FingerIds.Add(happened.Finger);
        FingerPositions.Add(happened.Position);
    }

    private static void LetGo()
    {
        FingerIds.Clear();
        FingerPositions.Clear();
        Held.Clear();
        (IsPointerDown, Modifiers, _releasedAt) = (false, KeyModifiers.None, EventTime);
    }
}
