using System.Collections;
using Game.Idle;
using Game.IdleScreen;
using Game.Ui;
using Tickwork;

namespace Game.Live;

/// <summary>Presents a live event by itself, once for each of its phases on this device, at a quiet moment.</summary>
public sealed class EventAnnouncements(ActiveEventService eventService, TickworkService tickwork)
{
    public const string EventKey = "announced_event";
    public const string PhaseKey = "announced_phase";

    private string? _seenEventId;
    private string? _seenEventPhase;
    private bool _isWaiting;

    private enum AnnounceType { None, Announce, Main }

    public void Start()
    {
        _seenEventId = Runtime.Preferences.GetString(EventKey);
        _seenEventPhase = Runtime.Preferences.GetString(PhaseKey);
        eventService.Changed += OnChanged;

        // Reaching the stage that unlocks events, or coming home from one, changes the answer too.
        tickwork.Events.SubscribeEventListener<StageBeganEvent>(_ => OnChanged());
        OnChanged();
    }

    private void OnChanged()
    {
        if (_isWaiting || GetAnnounceType() is not (var type and not AnnounceType.None))
            return;

        UIMgr.Current.LoadPanel(type == AnnounceType.Main ? typeof(EventEnterPanel) : typeof(EventPopupPanel));
        _isWaiting = true;
        ServiceManager.Resolve<CoroutineService>().StartRoutine(WaitForIdle());
    }

    /// <summary>Begins a frame later, since a stage begins just before the panels that introduce it take the screen.</summary>
    private IEnumerator WaitForIdle()
    {
        yield return null;
        ServiceManager.Resolve<WaitForIdleService>().Wait(WaitForIdleOrder.EventAnnouncement, Announce, WaitForIdleAllow.None);
    }

    private AnnounceType GetAnnounceType()
    {
        if (eventService.RunningEvent is not { } running || running.IsEntered())
            return AnnounceType.None;
        if (running.id == _seenEventId && running.currentPhase?.name == _seenEventPhase)
            return AnnounceType.None;
        if (tickwork is not { HasContent: true, ServerContent.Archetype.IsEvent: false })
            return AnnounceType.None;
        if (Account.Character.GetFirst() is not { CanEnterEvent: true })
            return AnnounceType.None;

        return eventService.GetState() switch
        {
            EventState.AnnouncePhase => AnnounceType.Announce,
            EventState.MainPhase => AnnounceType.Main,
            _ => AnnounceType.None,
        };
    }

    private void Announce()
    {
        _isWaiting = false;
        var type = GetAnnounceType();
        if (type == AnnounceType.None)
            return;

        var running = eventService.RunningEvent!;
        Runtime.Preferences.SetString(EventKey, _seenEventId = running.id);
        Runtime.Preferences.SetString(PhaseKey, _seenEventPhase = running.currentPhase?.name ?? "");
        if (type == AnnounceType.Main)
            EventEnterPanel.OpenWith(() => ContentTransition.SwitchToEvent(eventService));
        else
            EventPopupPanel.ShowAnnounce(eventService);
    }
}
