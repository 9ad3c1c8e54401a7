using Backend.Definitions;
using Backend.Definitions.Events;

namespace Backend.GameServer.Events;

/// <summary>An edition as the platform's feed shows it to one player.</summary>
internal static class RaceView
{
    public static object Of(Turn turn, Race race, string language, bool isClaimed = false)
    {
        var recurring = race.Event;
        var entry = turn.EntryOf(race);
        var score = entry is null ? 0 : turn.ScoreOf(turn.Operation(entry.OperationId));
        var rank = entry?.FinalRank ?? 0;
        var isDone = entry?.FinalRank is not null;
        var isAnnounced = !isDone && turn.Now < race.Start;
        var announce = Phase(race, "announce", recurring.Period - recurring.Duration);
        var main = Phase(race, "main", recurring.Duration);
        var prizeOfRank = recurring.RankPrizes.LastOrDefault(prize => prize.First <= rank);

        return new
        {
            id = race.Id,
            name = recurring.Terms.Name[language],
            leaderboardId = entry is null ? null : race.Id,

            // While it runs, 0 makes the client show its own count, which is newer.
            score = isDone ? score : 0,
            rank,

            // Rounded down while it runs: nobody must be shown time left in which what they collect no longer counts.
            secondsRemaining = isDone ? 0
                : isAnnounced ? (long)Math.Ceiling(turn.SecondsUntil(race.Start))
                : (long)Math.Floor(turn.SecondsUntil(race.End)),
            scoreRewards = recurring.Thresholds.Select(each => Tier([each.Reward], each.Score, 0, score >= each.Score)).ToList(),
            rankRewards =
                recurring.RankPrizes.Select(each => Tier(each.Rewards, each.First, each.Last, each == prizeOfRank)).ToList(),
            currentPhase = isAnnounced ? announce : main,
            allPhases = new[] { announce, main },
        };

        object Tier(Reward[] rewards, double min, double max, bool earned) =>
            new { obtain = rewards.Select(reward => reward.ObtainRecord()), min, max, earned, claimed = earned && isClaimed };
    }

    private static object Phase(Race race, string name, int seconds) => new
    {
        name,
        durationSeconds = seconds,
        rules = new[]
        {
            new { rule = "content", value = race.Event.Operation.Symbol },
            new { rule = "story_plotpoints", value = race.Story.Symbol },
        },
    };
}
