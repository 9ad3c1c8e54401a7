namespace Game.DevConsole;

/// <summary>Shows the smoothed time of a frame, and the frame rate that it makes.</summary>
public sealed class FPSDisplay : Component
{
    [Authored(Required = true)] public Text label = null!;

    private float _deltaTime;

    protected override void OnFrame()
    {
        // Unscaled, so that TIMESCALE does not falsify it.
        _deltaTime += (Time.UnscaledDelta - _deltaTime) * 0.1f;
        label.Value = FormattableString.Invariant($"{_deltaTime * 1000:0.0} ms ({1 / _deltaTime:0.} fps)");
    }
}
