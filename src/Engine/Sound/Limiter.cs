namespace Engine.Sound;

/// <summary>
/// Turns the mix down while it would exceed full scale, so that a shower of chimes gets no louder instead of crackling.
/// </summary>
internal sealed class Limiter
{
    private const float RecoveryPerFrame = 4f / SoundSystem.SampleRate;

    private float _gain = 1;

    public void Apply(Span<Vector2> block)
    {
        foreach (ref var frame in block)
        {
            var peak = Math.Max(Math.Abs(frame.X), Math.Abs(frame.Y));
            _gain = Math.Min(_gain + RecoveryPerFrame, 1 / Math.Max(1, peak));
            frame *= _gain;
        }
    }
}
