using Game.Collection;
using Game.Framework;
using Game.Idle;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Platform;

namespace Varrow.Tools.Climb;

/// <summary>
/// Enters whatever event runs, has a <see cref="SensiblePlayer"/> play it, and claims it when it is over. It holds on to nothing
/// of the game between two turns.
/// </summary>
internal sealed class EventPlayer(ScreenlessGame game)
{
    /// <summary>Long enough for the realtime channel to be read.</summary>
    private const double Glance = 2;

    private SensiblePlayer? _player;

    /// <summary>A game without screens has no such service until somebody asks for it.</summary>
    public ActiveEventService Events => ServiceManager.Find<ActiveEventService>() ?? StartService();

    public bool IsInside => game.Operation.Archetype!.IsEvent;

    /// <summary>Does the next thing that an event asks for. With none to play, it stays away until one begins.</summary>
    public void TakeTurn()
    {
        game.Await(() => Events.GetState() != EventState.None);
        switch (Events.GetState())
        {
            case EventState.MainPhase when IsInside:
                Play();
                break;
            case EventState.MainPhase:
                Enter();
                break;
            case var _ when IsInside:
                GoHome();
                break;
            case EventState.Complete:
                Claim();
                break;
            default:
                SitOutThePhase();
                break;
        }
    }

    public void SitOutThePhase()
    {
        game.StayAway(Events.RunningEvent!.endTime.SecondsFromNow() + 1);
        game.Watch(Glance);
    }

    public void GoHome()
    {
        Content? home = null;
        game.Simulation.ControllerQueue.SendWhenReady(
            NetMsg.Post("idle/resume_content").Param("archetype_symbol", "default_content"),
            response => ContentIdEphemeral.Read(response, content => home = content, Restart),
            Restart,
            onCancel: null,
            ignoreCurrencyCheck: false);
        SwitchTo(() => home);
    }

    private static void Restart(Response response) => IdleControllerQueue.HandleErrorAndRestart(response, unlockUI: false);

    private ActiveEventService StartService()
    {
        var events = new ActiveEventService();
        ServiceManager.ProvideWithDefaultContainer(events);
        events.Initialize(ServiceManager.Resolve<PlatformService>());
        game.Watch(Glance);
        return events;
    }

    private void Enter()
    {
        Content? entered = null;
        Events.EnterEvent(content => entered = content, Restart, onCancel: null);
        SwitchTo(() => entered);
        _player = null;
    }

    private void SwitchTo(Func<Content?> destination)
    {
        game.Await(() => destination() is not null);
        game.Simulation.SetContent(destination()!);
        game.Watch(Glance);
    }

    private void Claim()
    {
        // The panel that offers the claim fetches the final score first.
        if (Events.HasDonePseudoEvent)
        {
            game.Ask(NetMsg.Post("pseudo_event/update_score"));
            game.Await(() => Events.HasDoneEvent);
        }

        var claim = Events.CompleteEvent().Error(ErrorLogger.HandlePlatformError);
        game.Await(() => claim.IsCompleted);
        game.Watch(Glance);
    }

    private void Play()
    {
        foreach (var collector in ScreenlessGame.Character.collectors.ToList())
        {
            if (!collector.NextCollectTime.IsIncomplete)
                Ask("agent/claim_collector_rewards", collector.id);
            if (collector.CanBeRaised())
                Ask("agent/purchase_collector_level", collector.id);
        }

        var upgrades = ScreenlessGame.Character.generatorUpgrades
            .Where(each => each.ContentArchetypeId == game.Operation.ArchetypeId);
        if (upgrades.FirstOrDefault(upgrade => upgrade.CanBeRaised()) is { } ready)
            Ask("idle/purchase_generator_level", ready.id);
        (_player ??= new SensiblePlayer(game)).TakeTurn();
    }

    private void Ask(string path, long id) => game.Ask(NetMsg.Post(path).Param("id", id));
}
