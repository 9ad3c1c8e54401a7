using Backend.GameServer.State;
using Backend.Http;

namespace Backend.GameServer.Rules;

/// <summary>
/// Sees to it that no second of production is paid twice. Each generator notes up to when it has been paid, every collected
/// cycle moves that on, and it never runs further ahead than the clock of an honest client may be.
/// </summary>
internal static class PaidTime
{
    /// <summary>
    /// How far the clock of a client on another computer may differ. It runs ahead for up to four minutes without a connection.
    /// </summary>
    private const double ToleratedSeconds = 300;

    /// <summary>
    /// The time of a command. The client looks for the first word of the refusal, and then names the clock as the fault.
    /// </summary>
    public static double RequirePlausible(this Turn turn, double time) => time <= turn.Horizon()
        ? time
        : throw Refusal.Malformed("clock-out-of-sync: A command is dated too far ahead.");

    /// <summary>
    /// Begins the production of a generator that has been bought, or of more units of one. The client says when that was, maybe
    /// hours ago if the computer has slept since. It cannot have been before the money for it was there.
    /// </summary>
    public static void ProduceAnew(this Turn turn, Operation operation, Generator generator, double time)
    {
        var hasMoney = time >= operation.LastIncomeAt - ToleratedSeconds;
        var since = hasMoney ? Math.Max(time, operation.LastIncomeAt) : turn.Now;
        if (generator.LastCollectedAt is null)
            (generator.LastCollectedAt, generator.PaidUntil) = (time, since);

        // The client collects before it buys, so that of the time before a purchase only the cycle under way is unpaid.
        generator.PaidUntil = Math.Max(generator.PaidUntil ?? 0, since - generator.Room.Cycle);
    }

    /// <summary>Books a collection at <paramref name="time"/> of cycles that take <paramref name="seconds"/> in all.</summary>
    public static void PayFor(this Turn turn, Generator generator, double seconds, double time)
    {
        var from = generator.PaidUntil ?? generator.LastCollectedAt ?? time;
        if (from + seconds > turn.Horizon())
            throw Refusal.OutOfStep("This generator has not run that often.");

        // Time that was not used is gone, except for the cycle under way.
        generator.PaidUntil = Math.Max(from + seconds, time - generator.Room.Cycle);
        generator.LastCollectedAt = Math.Max(time, generator.LastCollectedAt ?? time);
    }

    /// <summary>
    /// The time from which a generator's production has not been paid. The client dates its own collections, so their time
    /// counts only as far as it agrees with what has been booked.
    /// </summary>
    public static double? UnpaidSince(this Generator generator)
    {
        if (generator.PaidUntil is not { } paidUntil)
            return generator.LastCollectedAt;

        var booked = paidUntil - ToleratedSeconds;
        return generator.LastCollectedAt is { } collectedAt ? Math.Max(collectedAt, booked) : booked;
    }

    private static double Horizon(this Turn turn) => turn.Now + ToleratedSeconds;
}
