using Game.Serialization;

namespace Game.Ui;

/// <summary>A countdown as a text.</summary>
public sealed class SimpleTimerDisplay : TimerDisplay
{
    /// <summary>In the place of any earlier one, whose callback is forgotten.</summary>
    public void Set(Timestamp timer, Action? onComplete = null, TimeDisplayFormatter? formatter = null) =>
        CountDown(timer, onComplete, formatter);
}
