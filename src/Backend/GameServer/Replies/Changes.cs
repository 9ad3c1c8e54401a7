using Backend.Definitions;
using Backend.GameServer.State;

namespace Backend.GameServer.Replies;

/// <summary>The records that bring a client from the player it knows to the player as it is.</summary>
internal static class Changes
{
    /// <param name="turn">A turn whose rules have all run.</param>
    /// <param name="settled">The operation whose commands the request has carried, if any.</param>
    public static IEnumerable<object> Of(Turn turn, Operation? settled)
    {
        var (known, player) = (turn.Known, turn.Player);
        if (known is null)
            return [PlayerRecords.User(turn), .. player.IdleGrants.Select(PlayerRecords.Created)];

        return
        [
            .. OfProfile(known, player),
            .. OfHoldings(known, turn),
            .. player.Operations.SelectMany(operation => OfOperation(turn, operation, operation == settled)),
            .. player.IdleGrants.Except(known.IdleGrants).Select(PlayerRecords.Created),
            .. known.IdleGrants.Except(player.IdleGrants).Select(PlayerRecords.Deleted),
        ];
    }

    /// <summary>
    /// A gift may have waited for days. Its message is made when it leaves, from the state of that moment, so that it
    /// neither takes a balance back nor revives a grant that has been claimed.
    /// </summary>
    public static List<object> Of(Gift gift, Turn turn)
    {
        var items = gift.Rewards
            .Select(reward => (Item: turn.Catalog.Find(reward.ResourceId), reward.IsNew))
            .Where(given => given.Item is Grantable && turn.Player.Holdings.ContainsKey(given.Item.Symbol))
            .Select(given => ((Grantable)given.Item!, given.IsNew));
        var unclaimed = turn.Player.IdleGrants.Where(grant => gift.Rewards.Any(reward => reward.Id == grant.Id));
        var contents = gift.Rewards.Select(reward => reward.Record());
        return
        [
            Records.Update("character", PlayerRecords.Holdings(turn.Player, items)),
            .. unclaimed.Select(PlayerRecords.Created),
            Records.Ephemeral("context_rewards", new { context = gift.Context, context_id = gift.ContextId, contents }),
        ];
    }

    private static IEnumerable<object> OfProfile(Player known, Player player)
    {
        if (player.Language != known.Language)
            yield return Records.Update("user", new { id = player.Id, partial = true, lang = player.Language });
        if (player.Name != known.Name)
            yield return Records.Update("character", PlayerRecords.Name(player));
    }

    private static IEnumerable<object> OfHoldings(Player known, Turn turn)
    {
        var changed = PlayerRecords.Items(turn)
            .Where(item => !known.Holdings.TryGetValue(item.Symbol, out var held) || held != turn.Player[item])
            .Select(item => (item, IsNew: known[item].Level == 0))
            .ToList();
        if (changed.Count > 0)
            yield return Records.Update("character", PlayerRecords.Holdings(turn.Player, changed));
    }

    private static IEnumerable<object> OfOperation(Turn turn, Operation operation, bool isSettled)
    {
        var known = turn.Known!.Operations.Find(each => each.Id == operation.Id);
        if (known is null || known.Generators[0].Id != operation.Generators[0].Id)
        {
            yield return Records.Update("idle_content", OperationRecords.Whole(turn, operation));
            yield break;
        }

        // The client adds to these counters itself and takes a generator's off the total, so they go together or not at all.
        var tellsPending = operation.Generators.Zip(known.Generators)
            .Any(pair => pair.First.PendingRewards != pair.Second.PendingRewards);
        foreach (var generator in tellsPending ? operation.Generators : operation.Generators.Except(known.Generators))
            yield return Records.Update("idle_generator", OperationRecords.Generator(turn.Player, generator, tellsPending));

        foreach (var (goal, before) in operation.Goals.Zip(known.Goals))
        {
            if (goal.Index != before.Index || (goal != before && goal.Definition is { IsCountedByServer: true }))
                yield return Records.Update("idle_goal", OperationRecords.Goal(goal));
        }

        var fields = new Fields();

        // In any other reply the balance could be older than a batch under way, and spoil the client's next prediction.
        if (isSettled)
            OperationRecords.AddBalance(fields, operation);
        if (tellsPending)
            fields["pending_unit_target_rewards"] = operation.PendingRewards;
        OperationRecords.AddAds(fields, turn, operation, known);
        if (fields.Count > 0)
            yield return Records.Update("idle_content", new Fields(fields) { ["id"] = operation.Id, ["partial"] = true });
    }
}
