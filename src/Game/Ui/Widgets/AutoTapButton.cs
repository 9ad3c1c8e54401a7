namespace Game.Ui;

/// <summary>Presses a button for a player who waits too long.</summary>
public sealed class AutoTapButton : Component
{
    [Authored] public bool autoTapEnabled = true;

    /// <summary>The delay in seconds.</summary>
    [Authored] public float buttonDelay = 5;

    /// <summary>The button; if unset, that of its own object, or the first below it.</summary>
    [Authored] public Button? button;

    private float _timeLeft;

    /// <summary>Starts the countdown anew.</summary>
    public void ResetDelay(float? delay = null) => (autoTapEnabled, _timeLeft) = (true, delay ?? buttonDelay);

    public void StopAutoProceed() => autoTapEnabled = false;

    /// <summary>Presses the button, also one that the player could not press.</summary>
    public void TapButton()
    {
        (autoTapEnabled, _timeLeft) = (false, buttonDelay);
        button?.Clicked.Raise();
    }

    protected override void OnCreated()
    {
        button ??= Owner.GetInChildren<Button>(includeInactive: true);
        ResetDelay();
    }

    protected override void OnFirstFrame() => ResetDelay();

    protected override void OnFrame()
    {
        if (autoTapEnabled && (_timeLeft -= Time.Delta) <= 0)
            TapButton();
    }
}
