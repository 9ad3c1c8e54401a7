/*
 * Starts clips on sources from a pool, tracks them while they play and recycles them afterwards.
 * The Play and PlayAttached overloads turn a delay into a time on the sample clock and end in the
 * PlayScheduled that takes one clip; those with a place adjust the source after that. Connect must
 * come before any playback, as it supplies the pool and the mixer groups. UpdateSources has to be
 * called regularly, for it is what returns finished sources to the pool.
 */
using Engine.Animation;
using Engine.Drawing;
using Engine.Sound;
using Engine.Tweening;

namespace Game.Audio;

/// <summary>
/// Plays clips on pooled sources, and takes each source back once it has finished: whoever keeps one must expect to find it
/// playing something else. Given several clips, it draws one. The answer is null if there was nothing to play.
/// </summary>
public sealed class AudioSourceManager
{
    [Authored] public Curve? customFalloff;

    /// <summary>
    /// Filled by PlayScheduled alone; a source that comes straight from GetSource is not in it, so
    /// UpdateSources does not take it back.
    /// </summary>
    private readonly List<SoundSource> _playingSources = new(64);
    private SceneObject? _sourceTemplate;
    private AudioGroupManager _groups = null!;

    public IReadOnlyList<SoundSource> PlayingSources => _playingSources;

    public HidePool HidePool { get; private set; } = null!;

    public SoundSource? Play(IReadOnlyList<SoundClip?>? clips, MixerGroup group, float pitch, float volume, float pan) =>
        Play(0, clips, group, pitch, volume, pan);

    /// <summary>
    /// A null or empty list gives null without a log entry, while a null clip drawn from a filled
    /// list is reported as an error by PlayScheduled.
    /// </summary>
    public SoundSource? Play(
        float delay, IReadOnlyList<SoundClip?>? clips, MixerGroup group, float pitch, float volume, float pan) =>
        clips is [_, ..] ? Play(delay, Dice.Pick(clips), group, pitch, volume, pan, loop: false) : null;

    public SoundSource? Play(SoundClip? clip, MixerGroup group, float pitch, float volume, float pan) =>
        Play(0, clip, group, pitch, volume, pan, loop: false);

    public SoundSource? Play(float delay, SoundClip? clip, MixerGroup group, float pitch, float volume, float pan, bool loop) =>
        PlayScheduled(clip, group, After(delay), pitch, volume, pan, loop);

    public SoundSource? Play(
        IReadOnlyList<SoundClip?>? clips, Vector2 worldPos, MixerGroup group, Falloff falloff, float pitch, float volume) =>
        Play(0, clips, worldPos, group, falloff, pitch, volume);

    public SoundSource? Play(float delay, IReadOnlyList<SoundClip?>? clips, Vector2 worldPos, MixerGroup group, Falloff falloff,
        float pitch, float volume) =>
        clips is [_, ..] ? Play(delay, Dice.Pick(clips), worldPos, group, falloff, pitch, volume, false, spatial: 1) : null;

    public SoundSource? Play(SoundClip? clip, Vector2 worldPos, MixerGroup group, Falloff falloff, float pitch, float volume,
        bool loop, float spatial) =>
        Play(0, clip, worldPos, group, falloff, pitch, volume, loop, spatial);

    public SoundSource? Play(float delay, SoundClip? clip, Vector2 worldPos, MixerGroup group, Falloff falloff, float pitch,
        float volume, bool loop, float spatial)
    {
        if (Play(delay, clip, group, pitch, volume, pan: 0, loop) is not { } source)
            return null;

        // PlayScheduled has just set SpatialBlend to 0, so the place and the blend must be set
        // after it, not before.
        source.Transform.WorldPosition = worldPos;
        Place(source, falloff, spatial);
        return source;
    }

    /// <param name="time">On the sample clock.</param>
    public SoundSource? PlayScheduled(
        IReadOnlyList<SoundClip?>? clips, MixerGroup group, double time, float pitch, float volume, float pan, bool loop) =>
        clips is [_, ..] ? PlayScheduled(Dice.Pick(clips), group, time, pitch, volume, pan, loop) : null;

    /// <param name="time">On the sample clock.</param>
    public SoundSource? PlayScheduled(
        SoundClip? clip, MixerGroup group, double time, float pitch, float volume, float pan, bool loop)
    {
        if (clip is null)
        {
            Log.Error("Audio Clip is null");
            return null;
        }

        // The source may come from an earlier sound, so its settings are written anew before it
        // starts.
        var source = GetSource();
        source.Clip = clip;
        source.Loop = loop;
        source.SpatialBlend = 0;
        source.Release = 0;
        source.Pitch = pitch;
        source.Volume = volume;
        source.Pan = pan;
        // Must follow the assignment of Volume, which it may scale down.
        CalibrateSourceFromMixerGroup(source, group);
        source.Position = 0;
        source.PlayAt(time);
        _playingSources.Add(source);
        return source;
    }

    public SoundSource? PlayAttached(Transform parent, SoundClip? clip, MixerGroup group, double delay, float pitch,
        float volume, float pan, bool loop, Falloff falloff, float blend)
    {
        // The delay becomes a clock time here, because the shorter overload takes a time: passing
        // the bare delay would name a moment near the clock's zero.
        var source = PlayAttached(parent, clip, group, After(delay), pitch, volume, pan, loop);
        if (source is not null)
            Place(source, falloff, blend);
        return source;
    }

    /// <param name="time">On the sample clock.</param>
    public SoundSource? PlayAttached(
        Transform parent, SoundClip? clip, MixerGroup group, double time, float pitch, float volume, float pan, bool loop)
    {
        var source = PlayScheduled(clip, group, time, pitch, volume, pan, loop);
        source?.Owner.SetParent(parent.Owner);
        source?.Transform.LocalPosition = Vector2.Zero;
        return source;
    }

    public SoundSource GetSource()
    {
        // The template is built at first use, and again if it has been destroyed since.
        if (!_sourceTemplate.IsAlive())
        {
            _sourceTemplate = SceneObject.Detached("audiosource");
            _sourceTemplate.Add<SoundSource>();
        }
        return HidePool.Spawn(_sourceTemplate).Get<SoundSource>()!;
    }

    /// <summary>
    /// Only recycles the object. A source that is still in the list of playing ones goes through
    /// CleanupSource, or UpdateSources would handle it a second time.
    /// </summary>
    public void FreeSource(SoundSource source) => HidePool.Recycle(source.Owner);

    /// <summary>
    /// Clearing the clip also tells a SoundFX that still remembers this source that it is no longer
    /// its own, since its pair compares clips.
    /// </summary>
    public void CleanupSource(SoundSource source)
    {
        // A fade that outlasts its sound would go on to fade the next one.
        Tween.StopAll(source);
        (source.Clip, source.Group) = (null, null);
        _playingSources.Remove(source);
        FreeSource(source);
    }

    /// <summary>Takes back what has finished; also while the window has no focus, for the game plays on behind others.</summary>
    public void UpdateSources()
    {
        // The index moves on only past a source that stays, because a removal shifts the next one
        // into its slot. With A finished and B playing, A is removed at 0, B is then checked at 0,
        // and the loop ends at 1.
        for (var index = 0; index < _playingSources.Count;)
        {
            var source = _playingSources[index];
            if (source.IsDestroyed)
                _playingSources.RemoveAt(index);
            else if (!source.IsPlaying)
                CleanupSource(source);
            else
                index++;
        }
    }

    internal void Connect(HidePool pool, AudioGroupManager groups) => (HidePool, _groups) = (pool, groups);

    /// <summary>
    /// The list is left as it is; the sources leave it in UpdateSources once they no longer play.
    /// </summary>
    internal void StopAll() => _playingSources.ForEach(source => source.Stop());

    /// <summary>
    /// A negative delay counts as none: at clock 10, a delay of 0.5 gives 10.5 and one of -2 gives
    /// 10.
    /// </summary>
    private static double After(double delay) => Runtime.Sound.Clock + Math.Max(0, delay);

    private void CalibrateSourceFromMixerGroup(SoundSource source, MixerGroup group)
    {
        source.Group = _groups.FindAudioMixerGroup(group);
        // With no mixer group to apply the level, it is multiplied into the source instead: volume
        // 0.8 at level 0.5 gives 0.4. This happens once per start, so a later change of level does
        // not reach the source from here.
        if (source.Group is null)
            source.Volume *= group.volumeControl.NormalizedValue;
    }

    // A source reaches the mix at the end of the frame, so it may still be placed after it was started.
    private void Place(SoundSource source, Falloff falloff, float spatialBlend)
    {
        // Falloff distances count in halves of the reference screen's width. If that were 1920, a
        // MaxDistance of 2 would become 1920.
        var unit = Canvas.ReferenceScreen.X / 2;
        (source.MinDistance, source.MaxDistance) = (falloff.MinDistance * unit, falloff.MaxDistance * unit);
        (source.SpatialBlend, source.Rolloff) = (spatialBlend, falloff.Rolloff);
        // A curve with fewer than two keys is ignored. Null is assigned then, so that a pooled
        // source does not keep an earlier curve.
        source.RolloffCurve = customFalloff is { Keys.Length: > 1 } ? customFalloff : null;
    }
}
