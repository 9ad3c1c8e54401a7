using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Widgets;

namespace Game.Shell;

/// <summary>Shows progress on the title screen: the bar glides after it, and the town's lamps come on one by one.</summary>
public sealed class LoadingLights : Component
{
    private const float Eagerness = 8;

    // Tasks report their own progress, from 0 again. The bar goes back only for one that takes its time.
    private const float Reluctance = 0.7f;

    [Authored(Required = true)] private Slider _progress = null!;
    [Authored(Required = true)] private Slider _bar = null!;
    [Authored(Required = true)] private LayeredImage _town = null!;
    [Authored] private string[] _lamps = [];

    private float _furthest;

    protected override void OnFrame()
    {
        var goal = _progress.Value;
        _bar.Value = float.Lerp(goal, _bar.Value, MathF.Exp(-(goal > _bar.Value ? Eagerness : Reluctance) * Time.Delta));
        _furthest = Math.Max(_furthest, _bar.Value);

        // One share more than there are lamps, so that the last is alight before the bar is full.
        var lit = _furthest * (_lamps.Length + 1);
        for (var index = 0; index < _lamps.Length; index++)
            _town.Part(_lamps[index]).Opacity = Math.Clamp((lit - index - 0.5f) * 2, 0, 1);
    }
}
