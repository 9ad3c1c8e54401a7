using Engine.Animation;

namespace Engine.Skeletons;

/// <summary>An animation as it was asked for.</summary>
/// <param name="Times">Or <see cref="SkeletonView.Endless"/>.</param>
internal readonly record struct Cue(SkeletonAnimation Animation, int Times, float Delay, float Blend, Action? WhenDone);

/// <summary>
/// What one view is playing, and what is queued behind it. Moving it on only counts time: poses are worked out when somebody
/// draws. It knows parts by name alone, so it carries over from one outfit to the next.
/// </summary>
internal sealed class Performance(SkeletonView view) : IPose
{
    private readonly Queue<Cue> _queue = [];
    private readonly Dictionary<string, PartPose> _blendFrom = [];
    private Cue? _cue;
    private int _rounds;
    private float _sinceCue;

    // Below 0 during the delay.
    private float _time;

    public SkeletonAnimation? Animation => _cue?.Animation;

    public float Time => Math.Clamp(_time, 0, Animation?.Length ?? 0);

    /// <summary>False without an animation, and at the end of one that nothing follows.</summary>
    public bool IsMoving => _cue is { } cue && _rounds < cue.Times;

    public PartPose PoseOf(string part)
    {
        if (_cue is not { } cue)
            return PartPose.AsDrawn;

        var pose = cue.Animation.PoseOf(part, Time);
        if (_sinceCue >= cue.Blend)
            return pose;

        var from = _blendFrom.GetValueOrDefault(part, PartPose.AsDrawn);
        return PartPose.Lerp(from, pose, Ease.InOutSine.At(_sinceCue / cue.Blend));
    }

    public void Clear()
    {
        _queue.Clear();
        _cue = null;
    }

    public void Play(Cue cue)
    {
        _queue.Clear();
        Begin(cue);
    }

    public void Enqueue(Cue cue)
    {
        if (IsMoving)
            _queue.Enqueue(cue);
        else
            Begin(cue);
    }

    /// <summary>What is left of a step at the end of one animation goes to the next.</summary>
    public void Advance(float seconds)
    {
        while (_cue is { } cue && IsMoving)
        {
            var left = cue.Animation.Length - _time;
            var step = Math.Min(seconds, left);
            (_time, _sinceCue, seconds) = (_time + step, _sinceCue + step, seconds - step);
            if (step < left)
                return;

            EndRound(cue);
        }
    }

    private void EndRound(Cue cue)
    {
        var goesOn = cue.Times == SkeletonView.Endless ? _queue.Count == 0 : ++_rounds < cue.Times;
        if (goesOn)
        {
            _time = 0;
            return;
        }

        // What the handler queues follows at once, as nothing is moving then.
        _rounds = cue.Times;
        if (_queue.TryDequeue(out var next))
            Begin(next);
        Guard.Raise(cue.WhenDone, view);
        if (_cue is not null && !IsMoving && !view.HoldsLastPose)
            view.Rest();
    }

    private void Begin(Cue cue)
    {
        // The pose as it is seen, so that a blend that is cut short does not jump.
        foreach (var bone in view.Skeleton?.Rig.Bones ?? [])
            _blendFrom[bone.Name] = PoseOf(bone.Name);

        var isSeamless = _cue is null || cue.Animation == Animation && cue.Animation.Loops && !IsMoving;
        (_cue, _time, _sinceCue, _rounds) = (isSeamless ? cue with { Blend = 0 } : cue, -cue.Delay, 0, 0);
    }
}
