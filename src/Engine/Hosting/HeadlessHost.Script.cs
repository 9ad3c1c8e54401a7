namespace Engine.Hosting;

// What a player can do. Each of these takes the frames that it needs.
public sealed partial class HeadlessHost
{
    private Vector2 _pointer;

    public void Send(HostEvent happened) => SendInOneFrame(FrameTime, happened);

    /// <summary>Sends all events in one frame, as happens in the window when the player is quick or a frame is slow.</summary>
    public void SendInOneFrame(double seconds, params ReadOnlySpan<HostEvent> events)
    {
        foreach (var happened in events)
            _events.Enqueue(happened);

        Step(seconds);
    }

    public void MovePointer(Vector2 to) => Send(new(HostEventKind.PointerMoved) { Position = _pointer = to });

    public void Press(Vector2 at)
    {
        MovePointer(at);
        Send(new(HostEventKind.PointerDown) { Position = at });
    }

    public void Release() => Send(new(HostEventKind.PointerUp) { Position = _pointer });

    public void Click(Vector2 at)
    {
        Press(at);
        Release();
    }

    /// <summary>
    /// Clicks where the object is seen. Whatever lies over it gets the click, as in the window. It is a click of its own, and
    /// never the second half of a double click: the pointer comes from elsewhere.
    /// </summary>
    public void Click(SceneObject target)
    {
        _events.Enqueue(new(HostEventKind.PointerLeft));
        Click(target.Transform.WorldRect.Center);
    }

    /// <summary>Clicks twice at one place, that many seconds apart, whatever the first click has changed there.</summary>
    public void DoubleClick(SceneObject target, double seconds = 0.15)
    {
        var place = target.Transform.WorldRect.Center;
        Click(target);
        Run(seconds);
        Click(place);
    }

    public void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        Press(from);
        for (var frame = 1; frame <= frames; frame++)
            MovePointer(Vector2.Lerp(from, to, (float)frame / frames));
        Release();
    }

    public void TurnWheel(Vector2 notches) => Send(new(HostEventKind.Wheel) { Position = _pointer, Scroll = notches });

    public void Tap(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Send(new(HostEventKind.KeyDown) { Key = key, Modifiers = modifiers });
        Send(new(HostEventKind.KeyUp) { Key = key, Modifiers = modifiers });
    }

    public void Type(string text) => Send(new(HostEventKind.Text) { Text = text });

    public void Resize(Vector2 size)
    {
        ScreenSize = size;
        Send(new(HostEventKind.Resized));
    }

    public void Minimise() => Send(new(HostEventKind.Paused));

    public void Restore() => Send(new(HostEventKind.Resumed));
}
