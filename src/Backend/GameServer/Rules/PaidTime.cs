using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Rules;

/// <summary>
/// Sees to it that no second of production is paid twice. Each generator notes up to when it has been paid, and every
/// collected cycle moves that on. It may run ahead of the server's clock by a few minutes, and beyond them by one
/// allowance, which covers a clock that was set back under the client and is not refilled.
/// </summary>
internal static class PaidTime
{
    private const double ToleratedSeconds = 300;

    /// <summary>The time of a command. It is refused if it lies further ahead than the player is trusted.</summary>
    public static double RequirePlausible(this Turn turn, double time) =>
        time <= turn.Horizon() ? time : throw OutOfSync("A command is dated too far ahead.");

    /// <summary>A generator that is bought cannot have produced before the last batch.</summary>
    public static void StartProducing(this Turn turn, Operation operation, Generator generator, double time)
    {
        generator.LastCollectedAt = time;
        generator.PaidUntil = Math.Max(time, Math.Min(operation.SettledAt, turn.Now));
        generator.PaidBeforeSetBack = turn.Player.Clock.SetBackFrom > time ? turn.Player.Clock.SetBackFrom : null;
    }

    /// <summary>Books a collection at <paramref name="time"/> of cycles that take <paramref name="seconds"/> in all.</summary>
    public static void PayFor(this Turn turn, Generator generator, double seconds, double time)
    {
        var from = generator.PaidUntil ?? generator.LastCollectedAt ?? time;
        if (turn.Player.Clock.SetBackFrom <= turn.Now && from < generator.PaidBeforeSetBack - PlayerClock.FullAllowance)
            throw OutOfSync("The clock has jumped over time that has been paid.");
        if (from + seconds > turn.Horizon())
            throw Refusal.Conflict("This generator has not run that often.");

        // Time that was not used is gone, except for the cycle under way.
        generator.PaidUntil = Math.Max(from + seconds, time - generator.Room.Cycle);
        generator.LastCollectedAt = Math.Max(time, generator.LastCollectedAt ?? time);
    }

    /// <summary>
    /// The time from which a generator's production has not been paid. The client dates its own collections, so their time
    /// counts only as far as it agrees with what has been booked.
    /// </summary>
    public static double? UnpaidSince(this Generator generator) =>
        generator.PaidUntil - ToleratedSeconds is { } booked && !(generator.LastCollectedAt >= booked)
            ? booked
            : generator.LastCollectedAt;

    /// <summary>
    /// At a log-in, follows a clock that was set back or put right. Production goes on at once after the first, and the
    /// second does not count as time away.
    /// </summary>
    public static void FollowClock(this Turn turn)
    {
        var clock = turn.Player.Clock;
        var running =
            turn.Player.Operations.SelectMany(operation => operation.Generators).Where(each => each.Units > 0).ToList();
        var ahead = running.Select(generator => Math.Max(generator.PaidUntil ?? 0, generator.LastCollectedAt ?? 0))
            .Append(clock.Latest).Max() - clock.Latest;
        var forgiven = Math.Min(ahead, clock.Allowance);
        clock.Allowance -= forgiven;

        var isPutRight = clock.Latest <= turn.Now && clock.SetBackFrom <= turn.Now;
        if (clock.Latest > turn.Now)
            clock.SetBackFrom = Math.Max(clock.SetBackFrom ?? 0, clock.Latest);
        else if (isPutRight)
            clock.SetBackFrom = null;

        var latest = turn.Now + ahead - forgiven;
        foreach (var generator in running)
        {
            // Only a generator that is pulled back has time to skip later. One that has waited for days is still owed them.
            var collected = generator.LastCollectedAt ?? turn.Now;
            if (collected > latest && clock.SetBackFrom is not null)
                generator.PaidBeforeSetBack = Math.Max(generator.PaidBeforeSetBack ?? 0, collected);

            var earliest = isPutRight ? Math.Min(generator.PaidBeforeSetBack ?? 0, latest) : 0;
            generator.LastCollectedAt = Math.Clamp(collected, earliest, latest);
            generator.PaidUntil = Math.Clamp(generator.PaidUntil ?? collected, earliest, latest);
            if (isPutRight)
                generator.PaidBeforeSetBack = null;
        }

        clock.Latest = turn.Now;
        turn.Player.Operations.ForEach(operation => operation.SettledAt = turn.Now);
    }

    private static double Horizon(this Turn turn) => turn.Player.Clock.Latest + ToleratedSeconds + turn.Player.Clock.Allowance;

    /// <summary>The client looks for the first word, and then names the clock as the fault.</summary>
    private static Refusal OutOfSync(string reason) => Refusal.Malformed($"clock-out-of-sync: {reason}");
}
