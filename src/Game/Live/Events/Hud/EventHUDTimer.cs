namespace Game.Live;

/// <summary>The time that the running event has left. It shows only inside the event.</summary>
public sealed class EventHUDTimer : EventWidget
{
    [Authored] public ThemeableComponent? timerTheme;

    protected override ThemeableComponent? ThemedPart => timerTheme;

    public override void UpdateUI()
    {
        timerDisplay.Clear();
        Owner.ActiveSelf = InEventContent && EventService.GetState() == EventState.MainPhase;
        if (Owner.ActiveSelf)
            CountDownToTheEnd();
    }
}
