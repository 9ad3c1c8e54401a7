using Game.Serialization;

namespace Game.Ui;

/// <summary>Counts down to a moment, once a second. When that has come it empties its text and calls back.</summary>
public abstract class TimerDisplay : Component
{
    [Authored] public Text? valueText;

    private Timestamp _timer;
    private Action? _completeAction;
    private TimeDisplayFormatter? _formatter;

    private Subscriptions WhileCounting => field ??= WhileAlive.Nested();

    public void Clear()
    {
        WhileCounting.Clear();
        (_completeAction, _formatter) = (null, null);
        valueText?.Value = "";
    }

    protected void CountDown(Timestamp timer, Action? onComplete, TimeDisplayFormatter? formatter)
    {
        Clear();
        _timer = timer;
        _completeAction = onComplete;
        _formatter = formatter ?? TimeFormatters.Default;
        if (timer.IsIncomplete && ServiceManager.CanResolve<CoroutineService>())
            WhileCounting.EverySecond(UpdateTimeRemaining);
        UpdateTimeRemaining();
    }

    protected virtual void Show(float remaining) => valueText?.Value = _formatter!((int)remaining);

    protected override void OnDestroyed() => Clear();

    private void UpdateTimeRemaining()
    {
        // An earlier listener to the same second may have cleared it.
        if (_formatter is null)
            return;

        Show(_timer.SecondsFromNow);
        if (_timer.IsIncomplete)
            return;

        // Cleared first, so that the callback can set the next countdown.
        var onComplete = _completeAction;
        Clear();
        onComplete?.Invoke();
    }
}
