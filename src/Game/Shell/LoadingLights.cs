using Engine;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Widgets;

namespace Game.Shell;

/// <summary>Shows progress on the title screen: the bar glides after it, and the lamps of the town come on one by one, up the hill.</summary>
public sealed class LoadingLights : Component
{
    private const float Eagerness = 6;

    [Authored(Required = true)] private Slider _bar = null!;
    [Authored(Required = true)] private LayeredImage _town = null!;
    [Authored] private string[] _lamps = [];

    /// <summary>From 0 to 1.</summary>
    [Authored] public float Progress { get; set; }

    protected override void OnFrame()
    {
        _bar.Value = float.Lerp(Progress, _bar.Value, MathF.Exp(-Eagerness * Time.Delta));

        // One share more than there are lamps, so that the last is alight before the bar is full.
        var lit = _bar.Value * (_lamps.Length + 1);
        for (var index = 0; index < _lamps.Length; index++)
            _town.Part(_lamps[index]).Opacity = Math.Clamp((lit - index - 0.5f) * 2, 0, 1);
    }
}
