using Engine.Tweening;

namespace Game.Ui;

/// <summary>A short animation that is authored as a list of tweens, each after the one before or together with it.</summary>
public sealed class QZSequencer : Component
{
    /// <summary>Whether everything is put back at the end as it was found.</summary>
    [Authored] public bool resetOnComplete;

    [Authored] public bool loop;
    [Authored] public bool playOnAwake;
    [Authored] public List<QZTweenPrototype> tweenList = [];

    private Sequence? _currentSequence;

    /// <summary>The sequence that was made last. If there is none, one is made, and plays.</summary>
    public Sequence Sequence => _currentSequence ?? MakeSequence();

    /// <summary>Makes a new sequence, which plays at once, like every tween. An earlier one plays on.</summary>
    public Sequence MakeSequence()
    {
        var sequence = new Sequence().For(this);
        foreach (var step in tweenList)
        {
            if (!step.isActive || step.MakeTween(Owner) is not { } tween)
                continue;

            if (step.stepType == QZTweenStepType.WithPrevious)
                sequence.With(tween);
            else
                sequence.Then(tween);
        }

        if (resetOnComplete)
            sequence.Completed += () => sequence.Rewind();
        return _currentSequence = loop ? sequence.Looped() : sequence;
    }

    /// <summary>Plays a new sequence. If one is still playing, that jumps to its end first.</summary>
    public Sequence PlaySequence()
    {
        KillSequence();
        return MakeSequence();
    }

    public void KillSequence()
    {
        if (Once.Take(ref _currentSequence) is { IsPlaying: true } sequence)
            sequence.Finish();
    }

    public void RewindSequence() => _currentSequence?.Rewind(skipDelay: true);

    protected override void OnCreated()
    {
        if (playOnAwake)
            PlaySequence();
    }
}
