namespace Engine.Animation;

/// <summary>
/// A clip bound to one object, and how far it has got. Whoever holds it moves it on: usually a <see cref="ClipPlayer"/>.
/// Make it once and start it as often as needed; only making it allocates.
/// </summary>
public sealed class Playback : IWait
{
    private readonly SceneObject _root;
    private readonly Channel[] _channels;
    private readonly ClipEvent[] _events;
    private int _nextEvent;
    private int _run;
    private float _blendLength;
    private float _blendElapsed;
    private Ease _blendEase;

    /// <exception cref="FormatException">A track does not fit the object.</exception>
    public Playback(Clip clip, SceneObject root)
    {
        (Clip, _root) = (clip, root);
        _channels = Array.ConvertAll(clip.Tracks, Bind);
        _events = [.. clip.Events.OrderBy(moment => moment.Time)];
        Length = clip.Length
            ?? _channels.Select(channel => channel.End).Concat(_events.Select(moment => moment.Time)).Append(0).Max();
    }

    public event Action<ClipEvent>? EventReached;

    public Clip Clip { get; }

    public float Length { get; }

    /// <summary>Seconds into the clip.</summary>
    public float Position { get; private set; }

    /// <summary>True until the clip and the blend into it are both over.</summary>
    public bool IsPlaying { get; private set; }

    bool IWait.KeepWaiting => IsPlaying;

    private bool Loops => Clip.Loop && Length > 0;

    /// <summary>Begins the clip anew, and shows its first values at once.</summary>
    /// <param name="blend">Seconds in which the properties go over from the values they have now.</param>
    public void Start(float blend = 0, Ease ease = Ease.OutQuad)
    {
        foreach (var channel in _channels)
            channel.Capture();

        (Position, IsPlaying, _nextEvent) = (0, true, 0);
        (_blendLength, _blendElapsed, _blendEase) = (blend, 0, ease);
        _run++;
        Show();
    }

    /// <summary>Leaves everything as it stands.</summary>
    public void Stop()
    {
        IsPlaying = false;
        _run++;
    }

    /// <summary>Shows this moment, without a blend and without events. If it is playing, it goes on from there.</summary>
    public void Sample(float time)
    {
        (Position, _blendLength, _nextEvent) = (time.Within(0, Length), 0, 0);
        while (_nextEvent < _events.Length && _events[_nextEvent].Time < Position)
            _nextEvent++;
        _run++;
        Show();
    }

    /// <summary>Every event on the way is raised, in order, however long the step.</summary>
    /// <returns>Whether it reached its end in this step.</returns>
    public bool Advance(float seconds)
    {
        if (!IsPlaying)
            return false;

        var (run, reached) = (_run, Position + seconds);
        _blendElapsed += seconds;
        Position = Loops ? reached % Length : Math.Min(reached, Length);
        Show();

        // A handler that stops it, or starts it anew, has the last word.
        for (var laps = Loops ? MathF.Round((reached - Position) / Length) : 0; laps > 0 && run == _run; laps--)
        {
            RaiseEvents(Length, run);
            if (run == _run)
                _nextEvent = 0;
        }
        RaiseEvents(Position, run);
        if (run != _run)
            return false;

        IsPlaying = Loops || Position < Length || _blendElapsed < _blendLength;
        return !IsPlaying;
    }

    private Channel Bind(Track track)
    {
        try
        {
            return AnimatedProperty.Bind(_root, track.Object, track.Property).Follow(track);
        }
        catch (FormatException problem)
        {
            throw new FormatException($"In the track \"{track.Property}\" of the clip \"{Clip.Name}\": {problem.Message}");
        }
    }

    private void Show()
    {
        var weight = _blendLength > 0 ? _blendEase.At(_blendElapsed / _blendLength) : 1;
        foreach (var channel in _channels)
            channel.Apply(Position, weight);
    }

    private void RaiseEvents(float until, int run)
    {
        while (run == _run && _nextEvent < _events.Length && _events[_nextEvent].Time <= until)
            Guard.Raise(EventReached, _events[_nextEvent++], _root);
    }
}
