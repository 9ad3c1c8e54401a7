using Game.Serialization;

namespace Game.Ui;

/// <summary>A countdown as a text.</summary>
public sealed class SimpleTimerDisplay : TimerDisplay
{
    /// <summary>Starts a countdown. It replaces an earlier one without calling its callback.</summary>
    public void Set(Timestamp timer, Action? onComplete = null, TimeDisplayFormatter? formatter = null) =>
        CountDown(timer, onComplete, formatter);
}
