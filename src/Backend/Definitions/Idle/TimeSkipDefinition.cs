/*
 * Turns a reward of idle time into a grant of idle currency, at the production rate of the moment
 * it is given.
 */
using Backend.Definitions.Reading;
using Backend.GameServer;
using Backend.GameServer.Rules;
using Backend.GameServer.State;

namespace Backend.Definitions.Idle;

/// <summary>A nap: it pays what the automated generators make in so many seconds.</summary>
internal sealed class TimeSkipDefinition(Source source) : Grantable(source, "time_skip_preset", $"time_skip.{source.Key}")
{
    public int Seconds { get; } = source.Integer("seconds");

    public override IssuedReward Give(Turn turn, Operation operation, int quantity)
    {
        // Multiplied as long and then capped, so a large quantity cannot wrap to a negative time:
        // 3600 × 1,000,000 gives 2,147,483,647 seconds.
        var seconds = int.CreateSaturating((long)Seconds * quantity);
        var amount = Math.Floor(Production.Current(turn, operation).AutomatedPerSecond * seconds);
        var grant = new IdleGrant(turn.Player.NewId(), operation.Id, amount, seconds, turn.Now);
        turn.Player.IdleGrants.Add(grant);
        return new IssuedReward(grant.Id, Id, quantity);
    }

    protected override object Fields(string language) => new { symbol = Symbol, seconds = Seconds };
}
