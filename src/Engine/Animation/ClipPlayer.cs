using Engine.Authoring;

namespace Engine.Animation;

/// <summary>Plays clips on its object, one at a time. Switching it off stops the clip where it is.</summary>
public sealed class ClipPlayer : Component, IChecked
{
    private readonly Dictionary<Clip, Playback> _playbacks = [];

    /// <summary>The clip reached its end; not raised for one that was stopped or replaced.</summary>
    public event Action<Clip>? Finished;

    public event Action<ClipEvent>? EventReached;

    /// <summary>The first is the one that plays when none is named.</summary>
    [Authored] public Clip[] Clips { get; set; } = [];

    /// <summary>Plays the first clip each time it is switched on.</summary>
    [Authored] public bool Autoplay { get; set; }

    [Authored] public float Speed { get; set => field = value.Within(0, Time.HighestSpeed); } = 1;

    /// <summary>Goes on while scaled time stands still.</summary>
    [Authored] public bool RealTime { get; set; }

    /// <summary>What was played or sampled last.</summary>
    public Playback? Current { get; private set; }

    public bool IsPlaying => Current is { IsPlaying: true };

    /// <summary>The length of the current clip, or else of the first.</summary>
    public float Length => CurrentOrFirst?.Length ?? 0;

    private Playback? CurrentOrFirst => Current ??= Clips is [var first, ..] ? PlaybackOf(first) : null;

    /// <summary>The clip of that name. A clip that is a file also answers to the file's name alone.</summary>
    public Clip? Find(string name)
    {
        foreach (var clip in Clips)
        {
            if (Path.GetFileName(clip.Name.AsSpan()).SequenceEqual(name) || clip.Name == name)
                return clip;
        }
        return null;
    }

    /// <summary>The first clip, if there is one.</summary>
    public Playback? Play() => Clips is [var first, ..] ? Play(first) : null;

    /// <inheritdoc cref="Play(Clip, float, Ease)"/>
    public Playback Play(string name, float blend = 0, Ease ease = Ease.OutQuad) =>
        Play(Find(name) ?? throw new ArgumentException($"{this} has no clip \"{name}\"."), blend, ease);

    /// <summary>Starts the clip from its beginning, in the place of the current one. A routine may yield the answer.</summary>
    /// <param name="blend">Seconds in which the properties go over from the values they have now.</param>
    public Playback Play(Clip clip, float blend = 0, Ease ease = Ease.OutQuad)
    {
        var playback = Select(clip);
        playback.Start(blend, ease);
        return playback;
    }

    public void Stop() => Current?.Stop();

    /// <summary>Shows the beginning. A clip that is playing goes on from there.</summary>
    public void Rewind() => Sample(0);

    /// <summary>Shows this moment of the current clip, or else of the first.</summary>
    public void Sample(float time) => CurrentOrFirst?.Sample(time);

    /// <summary>Stops what is playing, and shows this moment of the clip. A time beyond its length is its end.</summary>
    public void Sample(Clip clip, float time) => Select(clip).Sample(time);

    public Playback PlaybackOf(Clip clip)
    {
        if (_playbacks.TryGetValue(clip, out var playback))
            return playback;

        playback = new Playback(clip, Owner);
        playback.EventReached += moment => Guard.Raise(EventReached, moment, this);
        return _playbacks[clip] = playback;
    }

    void IChecked.Check()
    {
        foreach (var clip in Clips)
            PlaybackOf(clip);
    }

    protected override void OnEnabled()
    {
        if (Autoplay && !IsPlaying)
            Play();
    }

    protected override void OnFrame()
    {
        if (Current is { IsPlaying: true } playback && playback.Advance((RealTime ? Time.UnscaledDelta : Time.Delta) * Speed))
            Guard.Raise(Finished, playback.Clip, this);
    }

    protected override void OnDisabled() => Stop();

    private Playback Select(Clip clip)
    {
        Stop();
        return Current = PlaybackOf(clip);
    }
}
