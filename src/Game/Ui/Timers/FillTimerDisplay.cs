using Game.Serialization;

namespace Game.Ui;

/// <summary>A countdown as a text, and as a bar that fills as the time passes.</summary>
public sealed class FillTimerDisplay : TimerDisplay
{
    private const float SmallestStep = 0.001f;

    [Authored] public UIMaterialFill? fillBar;

    private int _duration;

    /// <param name="duration">Seconds from an empty bar to a full one.</param>
    public void Set(Timestamp timer, int duration, Action? onComplete = null, TimeDisplayFormatter? formatter = null)
    {
        _duration = duration;
        CountDown(timer, onComplete, formatter);
    }

    protected override void Show(float remaining)
    {
        base.Show(remaining);
        fillBar?.SetFill(_duration > 0 ? 1 - remaining / _duration : 1, SmallestStep, refreshExtra: true);
    }
}
