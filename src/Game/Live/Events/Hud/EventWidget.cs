using Game.Idle;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// Base of the widgets that follow the live event and the switches between operations while they are subscribed.
/// </summary>
public abstract class EventWidget : Component
{
    [Authored] public ThemeMapping? themeMapping;
    [Authored(Required = true)] public SimpleTimerDisplay timerDisplay = null!;

    private Theme? _currentTheme;

    protected static ActiveEventService EventService => ActiveEventService.Current;

    protected static bool InEventContent => TickworkService.Current.IsInEvent;

    protected abstract ThemeableComponent? ThemedPart { get; }

    public void Subscribe()
    {
        Unsubscribe();
        WhileAlive.OnContentChanged(UpdateUI);
        WhileAlive.OnEventChanged(OnEventChanged);
        OnEventChanged();
    }

    public void Unsubscribe() => WhileAlive.Clear();

    public abstract void UpdateUI();

    protected void CountDownToTheEnd() => timerDisplay.Set(EventService.RunningEvent!.endTime.IntoTimestamp());

    /// <summary>Takes the event's colours; without a theme, the last ones stay.</summary>
    private void OnEventChanged()
    {
        UpdateUI();
        if (EventService.Theme == _currentTheme || (_currentTheme = EventService.Theme) is not { } theme)
            return;

        themeMapping?.Apply(theme);
        ThemedPart?.Apply(theme);
    }
}
