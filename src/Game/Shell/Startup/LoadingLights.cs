using Engine.Drawing;

namespace Game.Shell;

/// <summary>Shows progress on the title screen: the bar glides after it, and the town's lamps come on one by one.</summary>
public sealed class LoadingLights : Component
{
    private const float FollowSpeed = 8;

    [Authored(Required = true)] private Slider _progress = null!;
    [Authored(Required = true)] private Slider _bar = null!;
    [Authored(Required = true)] private LayeredImage _town = null!;
    [Authored] private string[] _lamps = [];

    private float _furthest;

    protected override void OnFrame()
    {
        // Tasks report their own progress, from 0 again, and a bar that goes back looks like a failure.
        _furthest = Math.Max(_furthest, _progress.Value);
        _bar.Value = float.Lerp(_furthest, _bar.Value, MathF.Exp(-FollowSpeed * Time.Delta));

        // One share more than there are lamps, so that the last is alight before the bar is full.
        var lit = _bar.Value * (_lamps.Length + 1);
        for (var index = 0; index < _lamps.Length; index++)
            _town.Part(_lamps[index]).Opacity = Math.Clamp((lit - index - 0.5f) * 2, 0, 1);
    }
}
