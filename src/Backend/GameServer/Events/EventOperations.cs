using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Events;
using Backend.GameServer.Rules;
using Backend.GameServer.State;

namespace Backend.GameServer.Events;

/// <summary>The life of an event's operation, of either kind of event: its entry, its score, its end and its teardown.</summary>
internal static class EventOperations
{
    public static Operation? OperationOf(this Player player, LiveEvent liveEvent) => player.Find(liveEvent.Operation);

    public static Operation BeginEvent(this Turn turn, LiveEvent liveEvent, double endsAt)
    {
        // Currency may have arrived after the last teardown, with a late gift. Everybody starts level.
        turn.Player.TakeAll(liveEvent.Terms.Currency);
        var operation = turn.BeginOperation(liveEvent.Operation);
        operation.EndsAt = endsAt;
        return operation;
    }

    /// <summary>The final score, or all that is earned until now.</summary>
    public static double ScoreOf(this Turn turn, Operation operation) =>
        operation.FinalScore ?? turn.ScoreAt(operation, turn.Now);

    /// <summary>
    /// Fixes the score once the end has come. Commands that arrive later still change the balance, but not the score.
    /// </summary>
    public static void FinishIfOver(this Turn turn, Operation operation)
    {
        if (operation.EndsAt is { } end && end <= turn.Now)
            operation.FinalScore ??= turn.ScoreAt(operation, end);
    }

    /// <summary>Takes away the operation and all that belongs to it. Returns the pay for the leftover currency.</summary>
    public static List<IssuedReward> TearDown(this Turn turn, Operation operation)
    {
        var player = turn.Player;
        var terms = operation.Definition.Event!;
        foreach (var item in turn.Catalog.All<Upgradable>().Where(item => item.Operation == operation.Definition))
            player.Holdings.Remove(item.Symbol);
        player.IdleGrants.RemoveAll(grant => grant.OperationId == operation.Id);
        player.Operations.Remove(operation);

        var pay = terms.Convert(player.TakeAll(terms.Currency));
        return turn.Grant(pay > 0 ? [new Reward(turn.Catalog.SoftCurrency, pay)] : [], player.Main);
    }

    private static int TakeAll(this Player player, CurrencyDefinition currency)
    {
        var held = player[currency].Quantity;
        player[currency] = default;
        return held;
    }

    /// <summary>
    /// The client reports production only while it is inside the event, so this adds what the automated generators have made
    /// since their last collection.
    /// </summary>
    private static double ScoreAt(this Turn turn, Operation operation, double time)
    {
        var production = new Production(turn, operation, isBoosted: false);
        return operation.Earned + operation.Generators
            .Where(generator => generator.IsAutomated)
            .Sum(generator => production.PerSecond(generator) * Math.Max(0, time - (generator.UnpaidSince() ?? time)));
    }
}
