using Game.Idle;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Online.Platform.Events;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using Game.Serialization;

namespace Game.Live;

// Entering the running event, and claiming the one that is done.
public sealed partial class ActiveEventService
{
    private const int BadRequest = 400;

    private TimedClaimManager? _claimManager;

    /// <summary>
    /// Asks the server for the running event's operation. The request waits for its turn in the command queue.
    /// </summary>
    /// <param name="onCancel">Called if the queue drops the request before its turn.</param>
    public void EnterEvent(Action<Idle.Content> success, CallbackDelegate error, Action? onCancel)
    {
        var running = RunningEvent ?? throw new InvalidOperationException("No event is running.");
        var isStarter = running == PseudoRunningEvent;
        var story = _runningFetcher.EventStoryPlotpoints;
        var request = isStarter ? NetMsg.Post("pseudo_event/enter") : NetMsg.Post("event/enter").Param("id", running.id);
        IdleControllerQueue.Current.SendWhenReady(
            request, response => ContentIdEphemeral.Read(response, Entered, error), error, onCancel, ignoreCurrencyCheck: true);

        void Entered(Idle.Content content)
        {
            if (story is not null)
                content.StageArchetype?.plotPoints = story.plotpoints;
            success(content);

            // The platform has assigned a leaderboard, by which the feed tells that the event is entered.
            if (!isStarter && !running.IsEntered())
                ForceRefresh();
        }
    }

    /// <summary>Claims the done event. The promise completes when its rewards can be shown.</summary>
    public Promise<EventClaimResult> CompleteEvent()
    {
        var done = DoneEvent ?? throw new InvalidOperationException("No event waits to be claimed.");
        ForgetClaim();
        _breakAfterClaim = ServiceManager.Resolve<CoroutineService>().StartRoutine(EndBreakInTime());
        if (done == PseudoDoneEvent)
            return ClaimPseudoEvent(done);

        _claimManager ??= new TimedClaimManager("events");
        _claimManager.BeginClaim();

        // If only the reply was lost, the feed tells that there is nothing left to claim.
        return ServiceManager.Resolve<PlatformService>().Events.Claim(done.id)
            .FlatMap(reply => ProcessClaim(done, reply))
            .Error(_ => ForceRefresh());
    }

    private static Promise<EventClaimResult> ClaimPseudoEvent(EventView done)
    {
        var claimed = new Promise<ClaimEventEphemeral>();
        NetMsg.Post("pseudo_event/claim")
            .OnSuccess(response => claimed.CompleteSuccess(ClaimEventEphemeral.In(response.payload)))
            .OnError(response => claimed.CompleteError(new ErrorCode(BadRequest) { MayBeDone = response.MayBeDone }))
            .Send();
        return claimed.FlatMap(claim => WhenShowable(done, claim.rewards.Concat(claim.teardownRewards)));
    }

    private static Promise<EventClaimResult> WhenShowable(EventView view, GrantableReward[] rewards)
    {
        var result = new Promise<EventClaimResult>();
        ResourceCache.Current.WaitForComplete(() => result.CompleteSuccess(new(view, rewards.WithCurrenciesMerged())));
        return result;
    }

    /// <summary>
    /// The platform's reply holds what the teardown has paid. The prizes come apart from it, as a realtime grant.
    /// </summary>
    private Promise<EventClaimResult> ProcessClaim(EventView done, EventClaimResponse reply)
    {
        // The feed will say so too, but until it arrives the event would be offered for a second claim.
        if (_realDoneEvent?.id == done.id)
        {
            _realDoneEvent = null;
            ResolveActualEvents();
        }

        var view = reply.view ?? done;
        var teardown = ClaimEventEphemeral.In(new APIPayload(reply.gameRspJson ?? "[]")).teardownRewards;
        view.scoreRewards.PrimeRewards();
        view.rankRewards.PrimeRewards();
        return view.AnyRewardsClaimed()
            ? _claimManager!.WaitForGrant().FlatMap(prizes => WhenShowable(view, prizes.Concat(teardown)))
            : WhenShowable(view, teardown);
    }

    /// <summary>What the game server says that a claim has paid. Only that of the starter event has prizes in it.</summary>
    private sealed class ClaimEventEphemeral : ISerializable
    {
        public GrantableReward[] rewards = [];
        public GrantableReward[] teardownRewards = [];

        public static ClaimEventEphemeral In(APIPayload? payload)
        {
            var claim = new ClaimEventEphemeral();
            payload?.DeserializeInto(claim);
            return claim;
        }

        public void Serialize(IStreamSerializer s)
        {
            s.SerializeArray("rewards", ref rewards);
            s.SerializeArray("teardown_rewards", ref teardownRewards);
        }
    }
}
