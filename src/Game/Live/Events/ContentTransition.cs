using System.Collections;
using System.Globalization;
using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Store;
using Game.Ui;

namespace Game.Live;

/// <summary>How a switch between two operations has ended.</summary>
public enum TransitionResponse
{
    None = 0,
    Success = 1,
    Error = 2,
}

/// <summary>
/// One switch between the main operation and an event's. It loads the transition panel and asks the server at the same time, and
/// switches when both are there and the panel covers the screen.
/// </summary>
public sealed class ContentTransition
{
    private readonly UIMgr _uiMgr = UIMgr.Current;
    private EventTransitionPanel? _transitionPanel;
    private TransitionResponse _transitionSucceeded;
    private Idle.Content? _incomingContent;
    private bool _hasPanelLoadEnded;

    private ContentTransition(bool enteringEvent)
    {
        _uiMgr.IsUILocked = true;
        var load = _uiMgr.LoadPanel<EventTransitionPanel>(panel => OnPanelLoadEnded(panel, enteringEvent));

        // The switch goes ahead without its panel: a player must always be able to leave an event.
        load.Else(() => OnPanelLoadEnded(null, enteringEvent));
    }

    /// <summary>Does nothing unless an event is in its main phase.</summary>
    public static void SwitchToEvent(ActiveEventService service)
    {
        if (!service.HasMainEvent || service.RunningEvent!.endTime.IsComplete())
            return;

        var transition = new ContentTransition(enteringEvent: true);
        transition.Begin(() => service.EnterEvent(
            transition.OnContentArrived, transition.HandleTransitionError, transition.HandleTransitionCancel));
    }

    /// <param name="forceSwitch">
    /// Sends the request at once, past the command queue and without the commands that wait in it.
    /// </param>
    public static void SwitchToMainContent(bool forceSwitch)
    {
        var transition = new ContentTransition(enteringEvent: false);
        var request = NetMsg.Post("idle/resume_content").Param("archetype_symbol", "default_content");
        if (forceSwitch)
        {
            request.OnSuccess(transition.OnSwitchContentSuccess).OnError(transition.HandleTransitionError).Send();
            return;
        }

        transition.Begin(() => IdleControllerQueue.Current.SendWhenReady(
            request, transition.OnSwitchContentSuccess, transition.HandleTransitionError, transition.HandleTransitionCancel,
            ignoreCurrencyCheck: true));
    }

    private static void ReportStats(Idle.Content content, bool isEvent)
    {
        var stats = new Dictionary<string, string> { ["campaign_or_event"] = isEvent ? "event" : "campaign" };
        if (isEvent && ActiveEventService.Current.RunningEvent is { } running)
        {
            var reached = EventThresholdProgress.FindNextTier(running, content.ServerCurrencyEarned);
            stats[EventThresholdProgress.CompletedStat] = reached.ToString(CultureInfo.InvariantCulture);
        }

        ServiceManager.Resolve<PlatformService>().Stats.SetStats("private", stats);
    }

    /// <summary>
    /// Sends the request, and cancels the transition if the queue refuses it: the panel is on the way by then, and would wait
    /// for an outcome for ever.
    /// </summary>
    private void Begin(Action send)
    {
        try
        {
            send();
        }
        catch
        {
            HandleTransitionCancel();
            throw;
        }
    }

    private void OnPanelLoadEnded(EventTransitionPanel? panel, bool enteringEvent)
    {
        _transitionPanel = panel;
        _hasPanelLoadEnded = true;
        if (_transitionSucceeded != TransitionResponse.Error)
        {
            Report(_transitionSucceeded);
            panel?.OpenPanel(enteringEvent);
            TrySwitchToContent();
            ServiceManager.Resolve<CoroutineService>().StartRoutine(TellOfWait());
        }

        _uiMgr.IsUILocked = false;
    }

    /// <summary>Locks the interface after a second, which tells why nothing moves on the panel.</summary>
    private IEnumerator TellOfWait()
    {
        yield return Wait.Seconds(1);
        using var uiLock = _uiMgr.MakeLockScope(this);
        yield return Wait.Until(() => _incomingContent is not null || _transitionSucceeded == TransitionResponse.Error);
    }

    private void OnSwitchContentSuccess(Response response) =>
        ContentIdEphemeral.Read(response, OnContentArrived, HandleTransitionError);

    private void OnContentArrived(Idle.Content content)
    {
        _incomingContent = content;
        TrySwitchToContent();
    }

    private void TrySwitchToContent()
    {
        if (_hasPanelLoadEnded && _incomingContent is { } content)
            ServiceManager.Resolve<CoroutineService>().StartRoutine(SwitchUnseen(content));
    }

    /// <summary>Waits until the panel has faded in, or the player would see the building being taken down.</summary>
    private IEnumerator SwitchUnseen(Idle.Content content)
    {
        yield return Wait.Until(() => _transitionPanel is not { IsOpen: true, HasArrived: false });
        SwitchToContent(content);
    }

    private void SwitchToContent(Idle.Content content)
    {
        TickworkService.Current.SetContent(content);
        Report(TransitionResponse.Success);

        var archetype = content.Archetype!;
        ReportStats(content, archetype.IsEvent);
        if (!archetype.IsEvent)
            return;

        ServiceManager.Find<Online.GameServer.Tutorial.TutorialManager>()?.StateMachineManager
            .FireEvent(new() { ["event"] = "event_entered", ["content"] = archetype.full_resource_symbol });
        if (content.IsProbablyFirstTime())
            Offer.ClearEventData();
    }

    private void HandleTransitionCancel()
    {
        if (!_hasPanelLoadEnded)
            _uiMgr.IsUILocked = false;
        Report(TransitionResponse.Error);
    }

    private void HandleTransitionError(Response response)
    {
        HandleTransitionCancel();
        IdleControllerQueue.HandleErrorAndRestart(response, unlockUI: true);
    }

    private void Report(TransitionResponse outcome)
    {
        _transitionSucceeded = outcome;
        _transitionPanel?.TransitionResponse = outcome;
    }
}
