using System.Collections;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Online.Platform.Events;

namespace Game.Live;

/// <summary>
/// Knows which live event is running and which one waits to be claimed. It follows the platform's feed and the starter event
/// of the game server, which wins over the feed, and has the resources of both events fetched.
/// </summary>
public sealed partial class ActiveEventService : IDisposable
{
    private static readonly TimeSpan BreakAfterClaim = TimeSpan.FromHours(1);

    private readonly EventResourceFetcher _runningFetcher = new();
    private readonly EventResourceFetcher _doneFetcher = new();
    private readonly EventLocalNotifications _localNotifications = new();
    private EventView? _realRunningEvent;
    private EventView? _realDoneEvent;
    private BufferedStat? _currentEventStat;
    private Routine? _checkingForEventExpiration;
    private Routine? _breakAfterClaim;
    private bool _initialized, _hasFeed;

    /// <summary>The running or the done event, their resources or the state may have changed.</summary>
    public event Action? Changed;

    public static ActiveEventService Current => ServiceManager.Resolve<ActiveEventService>();

    public EventView? RunningEvent => PseudoRunningEvent ?? _realRunningEvent;

    public EventView? DoneEvent => PseudoDoneEvent ?? _realDoneEvent;

    public EventView? PseudoRunningEvent { get; private set; }

    public EventView? PseudoDoneEvent { get; private set; }

    public bool HasRunningEvent => RunningEvent is not null;

    public bool HasDoneEvent => DoneEvent is not null;

    public bool HasDonePseudoEvent => PseudoDoneEvent is not null;

    public bool HasMainEvent => RunningEvent?.IsMain() is true;

    /// <summary>
    /// Whether the player has just claimed an event, and should not be asked into the next one yet. That ends after an hour, or
    /// sooner when they leave the game and come back.
    /// </summary>
    public bool HasJustClaimed => _breakAfterClaim is not null;

    /// <summary>The operation of the done event, or else of the running one.</summary>
    public ContentArchetype? Archetype => _doneFetcher.Archetype ?? _runningFetcher.Archetype;

    public ContentArchetype.EventOverride? EventOverride => Archetype?.eventOverride;

    /// <summary>The theme of the done event, or else of the running one.</summary>
    public Theme? Theme => _doneFetcher.Theme ?? _runningFetcher.Theme;

    public string CurrentDescription => $"Running: {RunningEvent.Summary()}\nDone: {DoneEvent.Summary()}";

    public static void ForceRefresh() => ServiceManager.Resolve<PlatformService>().Events.ForceRefresh();

    public void Initialize(PlatformService platform)
    {
        _localNotifications.Subscribe();
        _currentEventStat = new BufferedStat("current_event");
        _doneFetcher.Loaded += Publish;
        _runningFetcher.Loaded += Publish;
        platform.Events.Subscribe(HandleEventUpdate);
        ServiceManager.Resolve<EventBuffer>().Subscribe(typeof(PseudoEvent), UpdatePseudoEvent);
        UpdatePseudoEvent();
        _initialized = true;
    }

    /// <summary>An event shows nothing until its theme is loaded, and one that can be claimed hides the running one.</summary>
    public EventState GetState()
    {
        if (HasDoneEvent)
            return _doneFetcher.HasTheme ? EventState.Complete : EventState.None;
        if (RunningEvent is not { } running || !_runningFetcher.HasTheme)
            return EventState.None;
        if (!running.IsMain())
            return EventState.AnnouncePhase;
        return running.endTime.IsComplete() ? EventState.None : EventState.MainPhase;
    }

    /// <summary>Lets the player be asked into events again.</summary>
    public void ForgetClaim() => Once.Take(ref _breakAfterClaim)?.Stop();

    public void OnApplicationResume()
    {
        ForgetClaim();
        if (_initialized)
            ForceRefresh();
    }

    public void Dispose() => _claimManager?.Dispose();

    private void HandleEventUpdate(EventsGetResponse response)
    {
        _hasFeed = true;
        _realRunningEvent = response.running.FirstOrDefault();
        _realDoneEvent = response.done.FirstOrDefault();
        ResolveActualEvents();
    }

    private void UpdatePseudoEvent()
    {
        PseudoRunningEvent = PseudoDoneEvent = null;
        if (Account.Character.GetFirst() is { pseudoEvent: { View: { } view } starter } character)
        {
            if (starter.endsAt.IsDefined && !view.endTime.IsComplete())
            {
                PseudoRunningEvent = view;
            }
            else if (starter.started)
            {
                PseudoDoneEvent = view;
            }
            else
            {
                character.pseudoEvent = null;
                NetMsg.Post("pseudo_event/remove_unstarted").OnError(ErrorLogger.HandleError).Send();
            }
        }

        ResolveActualEvents();
    }

    private void ResolveActualEvents()
    {
        _runningFetcher.Set(RunningEvent);
        _doneFetcher.Set(DoneEvent);
        if (_hasFeed)
            _currentEventStat?.Set(RunningEvent?.id ?? "None");
        Publish();
    }

    /// <summary>
    /// Also follows the arrival of a theme: that may be what begins the main phase, whose end must be waited for.
    /// </summary>
    private void Publish()
    {
        (HasDoneEvent ? _doneFetcher : _runningFetcher).ApplyStoryTexts();
        Guard.Raise(Changed);

        _checkingForEventExpiration?.Stop();
        if (RunningEvent is { } running && (GetState() == EventState.MainPhase || running == PseudoRunningEvent))
            _checkingForEventExpiration =
                ServiceManager.Resolve<CoroutineService>().StartRoutine(CheckForEventExpiration(running));
        _localNotifications.SetEvent(RunningEvent, _runningFetcher.Archetype?.eventOverride);
    }

    private IEnumerator EndBreakInTime()
    {
        yield return Wait.UntilDate(Time.UtcNow + BreakAfterClaim);
        _breakAfterClaim = null;
        Guard.Raise(Changed);
    }

    private IEnumerator CheckForEventExpiration(EventView running)
    {
        yield return Wait.UntilDate(running.endTime);

        _checkingForEventExpiration = null;
        if (running == PseudoRunningEvent)
            UpdatePseudoEvent();
        else
            Guard.Raise(Changed);
    }
}
