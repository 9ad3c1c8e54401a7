using System.Collections;
using Game.Idle;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Live;

/// <summary>Base of the popups of a live event: they carry its name and icon, and wear its theme.</summary>
public abstract class EventPanel : UIPanel
{
    [Authored(Required = true)] public EventHeader header = null!;
    [Authored] public ThemeableComponent? themeable;

    /// <summary>Further buttons that do what the close button does.</summary>
    [Authored] public Button[] closeButtons = [];

    protected static ActiveEventService EventService => ActiveEventService.Current;

    /// <summary>
    /// True while it shows the <see cref="SampleEvent"/>, until it has left, and asks nothing of the real one.
    /// </summary>
    protected bool IsSample { get; private set; }

    protected ContentArchetype.EventOverride? EventOverride => IsSample
        ? SampleEvent.Override
        : EventService.EventOverride ?? TickworkService.Current.ServerContent?.Archetype?.eventOverride;

    protected Theme? Theme => IsSample ? null : EventService.Theme;

    public override void OnStandaloneRun() => IsSample = true;

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var button in closeButtons)
            button.Clicked.Add(OnCloseClicked);
    }

    protected override void OnOpen()
    {
        if (EventOverride is { } eventOverride)
            header.Set(eventOverride);
        if (Theme is { } theme)
            themeable?.Apply(theme);
    }

    protected override void OnExitComplete() => IsSample = false;

    /// <summary>Runs the action every minute until the panel closes, which may be left open for hours.</summary>
    protected void EveryMinute(Action update)
    {
        WhileOpen.Add(StartRoutine(Repeat()).Stop);

        IEnumerator Repeat()
        {
            while (true)
            {
                yield return Wait.UntilDate(Time.UtcNow.AddMinutes(1));
                Guard.Raise(update);
            }
        }
    }

    /// <summary>Runs the action once the pending definitions have arrived, unless the panel has closed by then.</summary>
    protected void WhenDefinitionsArrive(Action show)
    {
        var isStillOpen = true;
        WhileOpen.Add(() => isStillOpen = false);
        ResourceCache.Current.WaitForComplete(() =>
        {
            if (isStillOpen)
                show();
        });
    }
}
