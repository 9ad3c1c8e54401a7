using Backend.Definitions;
using Backend.Definitions.Events;
using Backend.GameServer.Notices;
using Backend.GameServer.Replies;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Events;

/// <summary>The starter event, which the client knows as the character's "pseudo_event".</summary>
internal sealed class StarterEventFeature : Feature
{
    /// <summary>The client counts down by itself, and may reach the end a little sooner.</summary>
    private const double EarlySeconds = 2;

    public override void Map(GameRoutes routes)
    {
        routes.PostQueued("pseudo_event/enter", Enter);
        routes.Post("pseudo_event/update_score", call => Finished(call.Turn));
        routes.Post("pseudo_event/claim", Claim);
        routes.Post("pseudo_event/remove_unstarted", RemoveUnstarted);
    }

    public override void Describe(Turn turn, Replicas replicas)
    {
        if (turn.Starter() is not { } starter || turn.StarterEndsAt() is not { } end)
            return;

        var operation = turn.Player.OperationOf(starter);
        replicas.Character.Nest("pseudo_event", new Nested(starter.Operation.Id, new
        {
            end_in = turn.SecondsUntil(end),
            started = operation is not null,
            content_symbol = starter.Operation.Symbol,
            score_rewards = starter.Thresholds.Select(each => new { min = each.Score, reward = each.Reward.ObtainRecord() }),

            // While it runs, 0 makes the client show its own count, which is newer.
            score = operation?.FinalScore ?? 0,
        }));
    }

    public override void OnLoaded(Turn turn)
    {
        if (turn.Starter() is { } starter && turn.Player.OperationOf(starter) is { } operation)
            turn.FinishIfOver(operation);
    }

    public override void OnLogIn(Turn turn)
    {
        if (StateOf(turn).StarterOfferEndsAt <= turn.Now)
            RenewOffer(turn);
    }

    public override void BeforeSave(Turn turn)
    {
        if (turn.Starter() is not { } starter)
            return;

        if (StateOf(turn).StarterOfferEndsAt is null && turn.Player.HasPassed(starter.OpensAfter))
        {
            StateOf(turn).StarterOfferEndsAt = turn.Now + starter.Duration;
            turn.Notify(AnnouncementFeature.RefreshTopic);
        }

        // Whoever has won every prize is paid today.
        if (turn.Player.OperationOf(starter) is { } operation && operation.Earned >= starter.Thresholds[^1].Score)
            EndBy(operation, turn.Now + starter.LastCall);
    }

    public override void ErasePersonalData(Turn turn) { }

    private static EventState StateOf(Turn turn) => turn.Player.State<EventState>();

    private static void EndBy(Operation operation, double latest) =>
        operation.EndsAt = Math.Min(operation.EndsAt ?? latest, latest);

    /// <summary>
    /// Lets the player in, also when the offer or the event has just ended: to refuse would cost the client its batch and a
    /// restart.
    /// </summary>
    private static void Enter(GameCall call)
    {
        var turn = call.Turn;
        if (turn.Starter() is not { } starter || StateOf(turn).StarterOfferEndsAt is null)
            throw Refusal.Conflict("The starter event is not open to you.");

        call.SwitchTo(turn.Player.OperationOf(starter) ?? turn.BeginEvent(starter, turn.Now + starter.Duration));
    }

    /// <summary>The client's count has run out, in a game that has stayed open, before the player has entered.</summary>
    private static void RemoveUnstarted(GameCall call)
    {
        RenewOffer(call.Turn);

        // The notice of the offer has run out with it.
        call.Turn.Notify(AnnouncementFeature.RefreshTopic);
    }

    /// <summary>The event is offered again and again until it is entered, so that nobody misses it.</summary>
    private static void RenewOffer(Turn turn)
    {
        if (turn.Starter() is { } starter && StateOf(turn).StarterOfferEndsAt is not null)
            StateOf(turn).StarterOfferEndsAt = turn.Now + starter.Duration;
    }

    private static (StarterEvent Starter, Operation Operation) Finished(Turn turn)
    {
        if (turn.Starter() is not { } starter || turn.Player.OperationOf(starter) is not { } operation)
            throw Refusal.NotFound("You are not playing the starter event.");

        if (operation.IsOver(turn.Now + EarlySeconds))
            EndBy(operation, turn.Now);
        turn.FinishIfOver(operation);
        return (starter, operation);
    }

    private static void Claim(GameCall call)
    {
        var turn = call.Turn;
        var (starter, operation) = Finished(turn);
        var score = operation.FinalScore ?? throw Refusal.Conflict("The starter event is not over yet.");

        call.TellRewardList("teardown_rewards", turn.TearDown(operation));
        call.TellRewardList("rewards", turn.Grant(Reward.Merge(starter.PrizesFor(score)), turn.Player.Main));
        StateOf(turn).HasClaimedStarter = true;
        turn.Notify(AnnouncementFeature.RefreshTopic);
    }
}
