using Engine.Particles;
using Engine.Skeletons;

namespace Game.IdleScreen;

/// <summary>Beside a character who has nothing to do: now and then, plays one of a few animations.</summary>
public sealed class Fidget : Component
{
    private float _secondsLeft;

    [Authored(Required = true)] public SkeletonView view { get; set; } = null!;
    [Authored(Required = true)] public string[] animations { get; set; } = [];

    /// <summary>In seconds.</summary>
    [Authored] public Spread pause { get; set; } = new(10, 30);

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
