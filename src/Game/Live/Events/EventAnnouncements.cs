using System.Collections;
using Game.Idle;
using Game.IdleScreen;
using Game.Online.Platform.Events;
using Game.Ui;
using Tickwork;

namespace Game.Live;

/// <summary>
/// Presents a live event by itself, at a quiet moment: once for each of its phases on this device, and its prizes when it is
/// over.
/// </summary>
public sealed class EventAnnouncements(ActiveEventService eventService, TickworkService tickwork)
{
    public const string EventKey = "announced_event";
    public const string PhaseKey = "announced_phase";

    private string? _seenEventId;
    private string? _seenEventPhase;
    private bool _isWaiting;

    /// <summary>
    /// The event whose prizes have been shown in this run. If the claim has failed, the event button still offers it.
    /// </summary>
    private string? _endedEventId;

    private enum AnnounceType { None, Announce, Main, Prizes }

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
        // When the next one begins is on its button, which is enough for whoever has just come out of the last. Its beginning is
        // news again, also in a game that is left open until then.
        if (eventService.HasJustClaimed && eventService.GetState() == EventState.AnnouncePhase)
        {
            MarkAsSeen(eventService.RunningEvent!);
            eventService.ForgetClaim();
        }

        var type = GetAnnounceType();
        if (_isWaiting || type == AnnounceType.None)
            return;

        UIMgr.Current.LoadPanel(type switch
        {
            AnnounceType.Prizes => typeof(EventThresholdPanel),
            AnnounceType.Main => typeof(EventEnterPanel),
            _ => typeof(EventPopupPanel),
        });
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
        if (tickwork is not { HasContent: true, ServerContent.Archetype.IsEvent: false })
            return AnnounceType.None;
        if (eventService.GetState() == EventState.Complete)
            return eventService.DoneEvent!.id == _endedEventId ? AnnounceType.None : AnnounceType.Prizes;
        if (eventService.HasJustClaimed || eventService.RunningEvent is not { } running || running.IsEntered())
            return AnnounceType.None;
        if (running.id == _seenEventId && running.currentPhase?.name == _seenEventPhase)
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

        if (type == AnnounceType.Prizes)
        {
            _endedEventId = eventService.DoneEvent!.id;
            EventNotifierButton.ShowPrizes();
            return;
        }

        MarkAsSeen(eventService.RunningEvent!);
        if (type == AnnounceType.Main)
            EventEnterPanel.OpenWith(() => ContentTransition.SwitchToEvent(eventService));
        else
            EventPopupPanel.ShowAnnounce(eventService);
    }

    private void MarkAsSeen(EventView running)
    {
        Runtime.Preferences.SetString(EventKey, _seenEventId = running.id);
        Runtime.Preferences.SetString(PhaseKey, _seenEventPhase = running.currentPhase?.name ?? "");
    }
}
