using Engine.Particles;
using Engine.Skeletons;

namespace Game.IdleScreen;

/// <summary>Has a character that only idles play one of a few animations now and then.</summary>
public sealed class Fidget : Component
{
    [Authored(Required = true)] public SkeletonView view = null!;
    [Authored(Required = true)] public string[] animations = [];

    /// <summary>The pause between two moves, in seconds.</summary>
    [Authored] public Spread pause = new(10, 30);

    private float _secondsLeft;

    protected override void OnEnabled() => _secondsLeft = pause.Roll();

    protected override void OnFrame()
    {
        _secondsLeft -= Time.Delta;
        if (_secondsLeft > 0)
            return;

        _secondsLeft = pause.Roll();
        if (view.Skeleton is { } skeleton && view.Current?.Name == skeleton.Rest)
            view.Enqueue(Dice.Pick(animations), times: 1);
    }
}
