using System.Text.Json;
using Backend.Definitions;
using Backend.Definitions.Events;
using Backend.GameServer.Replies;
using Backend.GameServer.Rules;
using Backend.GameServer.State;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Events;

/// <summary>
/// The recurring events: the platform's feed of them, entering an edition, its leaderboard row, and its claim.
/// </summary>
internal sealed class RaceFeature : Feature
{
    private const string Root = "/object/event-players/{player}";
    private const string RefreshTopic = "event-players.refresh";

    /// <summary>
    /// An entry that was on its way as the edition ended is let in: a refusal would cost the client a restart.
    /// </summary>
    private const double LateSeconds = 60;

    public override void Map(GameRoutes routes) => routes.PostQueued("event/enter", Enter);

    public override void Map(PlatformRoutes routes)
    {
        routes.Get(Root, call => call.ReadPlayer(turn => Feed(turn, call.Language)));
        routes.Post($"{Root}/claim", Claim);
    }

    public override void OnLoaded(Turn turn)
    {
        var state = StateOf(turn);
        // An event may have left the definitions.
        state.Entries.RemoveAll(entry =>
            Race.Find(turn.Catalog, entry.RaceId) is null
                || !turn.Player.Operations.Exists(each => each.Id == entry.OperationId));

        foreach (var (entry, race) in Entered(turn))
        {
            var operation = turn.Operation(entry.OperationId);
            turn.FinishIfOver(operation);
            if (operation.FinalScore is not null)
                Report(turn, entry, race);
        }
    }

    public override void BeforeSave(Turn turn)
    {
        if (StateOf(turn).QualifiedAt is null && turn.MayRace())
        {
            StateOf(turn).QualifiedAt = turn.Now;
            foreach (var topic in PhaseWatch.Topics)
                turn.Notify(topic);
        }

        foreach (var (entry, race) in Entered(turn))
            Report(turn, entry, race);
    }

    public override void ErasePersonalData(Turn turn) { }

    private static EventState StateOf(Turn turn) => turn.Player.State<EventState>();

    private static IEnumerable<(RaceEntry Entry, Race Race)> Entered(Turn turn) =>
        StateOf(turn).Entries.Select(entry => (entry, Race.Find(turn.Catalog, entry.RaceId)!));

    /// <summary>
    /// Brings the player's row on the leaderboard up to date. After the end it does so once more, and fixes the rank.
    /// </summary>
    private static void Report(Turn turn, RaceEntry entry, Race race)
    {
        if (entry.FinalRank is not null)
            return;

        var operation = turn.Operation(entry.OperationId);
        var score = turn.ScoreOf(operation);
        var isOver = operation.FinalScore is not null;
        var board = new RaceBoard(turn.Db, race, turn.Now);
        board.Record(turn.Player.Id, score, isOver ? 0 : Production.Current(turn, operation).AutomatedPerSecond);
        if (isOver)
        {
            entry.FinalRank = board.RowOf(turn.Player.Id)!.Rank;
        }
        else if (!entry.HasEarnedPrize && score >= race.Event.Thresholds[0].Score)
        {
            // From now on the client reminds the player of the end.
            entry.HasEarnedPrize = true;
            turn.Notify(RefreshTopic);
        }
    }

    private static object Feed(Turn turn, string language) => new
    {
        running = turn.Catalog.All<RecurringEvent>().Select(turn.ListedRace).OfType<Race>()
            .Select(race => RaceView.Of(turn, race, language)),
        done =
            Entered(turn).Where(each => each.Entry.FinalRank is not null).Select(each => RaceView.Of(turn, each.Race, language)),
    };

    private static void Enter(GameCall call)
    {
        var turn = call.Turn;
        var race = Find(turn, call.Form.Text("id"));
        call.SwitchTo(turn.Operation((turn.EntryOf(race) ?? Begin(turn, race)).OperationId));
    }

    private static RaceEntry Begin(Turn turn, Race race)
    {
        var state = StateOf(turn);
        var isOpen = turn.Now >= race.Start && turn.Now < race.End + LateSeconds && !state.ClaimedRaces.Contains(race.Id);
        if (!isOpen || !(race.End - state.QualifiedAt >= race.Event.LeastTime))
            throw Refusal.Conflict($"The event {race.Id} is not open to you.");
        if (turn.Player.OperationOf(race.Event) is not null)
            throw Refusal.Conflict("Claim the prizes of the last event first.");

        var operation = turn.BeginEvent(race.Event, race.End);
        turn.FinishIfOver(operation);
        state.Entries.Add(new RaceEntry(race.Id, operation.Id));
        return state.Entries[^1];
    }

    /// <summary>
    /// The teardown is part of the gift that brings the prizes. So the client learns of both together, and also if this reply is
    /// lost. Every rank has a prize, and so there always is a gift.
    /// </summary>
    private static object Claim(PlatformCall call)
    {
        var turn = new Turn(call.Realm, call.Db, call.Account);
        var race = Find(turn, call.Request.Query.Text("eventId"));
        if (turn.EntryOf(race) is not { FinalRank: { } rank } entry)
            throw Refusal.Conflict($"You have nothing to claim in {race.Id}.");

        var view = RaceView.Of(turn, race, call.Language, isClaimed: true);
        var operation = turn.Operation(entry.OperationId);
        var rankPrize = race.Event.RankPrizes.Last(prize => prize.First <= rank);
        var prizes = Reward.Merge([.. race.Event.PrizesFor(turn.ScoreOf(operation)), .. rankPrize.Rewards]);
        StateOf(turn).Entries.Remove(entry);
        StateOf(turn).ClaimedRaces.Add(race.Id);

        List<IssuedReward> teardown = [];
        turn.Player.UnannouncedGifts.Add(turn.Outbox.Wrap("events", 1, () =>
        {
            teardown = turn.TearDown(operation);
            return turn.Grant(prizes, turn.Player.Main);
        }));
        turn.Save();

        object[] records = [Records.Ephemeral("teardown_rewards", teardown.Select(reward => reward.Record()))];
        return new { view, gameRspJson = JsonSerializer.Serialize(records) };
    }

    private static Race Find(Turn turn, string id) =>
        Race.Find(turn.Catalog, id) ?? throw Refusal.NotFound($"There is no event {Refusal.Quote(id)}.");
}
