/*
 * Turns the state of an operation into the nested fields that a reply is serialized from, without
 * changing that state. Whole builds the full record and calls the other builders for its parts.
 * AddBalance and AddAds write into fields that the caller owns, so a caller can also put just
 * these into a smaller record, while Generator and Goal each return a record of their own. AddAds
 * compares with an earlier copy of the operation, if it is given one, to leave out ads that stand
 * as they did.
 */
using Backend.Definitions;
using Backend.GameServer.Rules;
using Backend.GameServer.State;

namespace Backend.GameServer.Replies;

/// <summary>An operation with its generators, goals and ads, as the client reads them.</summary>
internal static class OperationRecords
{
    /// <summary>
    /// The lists are LINQ queries that run when the record is enumerated, so a later change to the
    /// operation would still show in them, whereas the plain values are fixed here.
    /// </summary>
    public static Fields Whole(Turn turn, Operation operation)
    {
        var (definition, stage) = (operation.Definition, operation.Stage);
        var fields = new Fields
        {
            ["id"] = operation.Id,
            ["archetype_id"] = definition.Id,
            ["stage_id"] = stage.Id,
            ["stage_index"] = operation.StageIndex,
            ["rerun"] = operation.IsRerun,
            ["highest_completed_op"] = operation.HighestCompleted,
            ["pending_unit_target_rewards"] = operation.PendingRewards,
            ["generators"] = operation.Generators.Select(generator => Generator(turn.Player, generator, withPending: true)),
            ["goals"] = operation.Goals.Select(Goal),
            ["dependent_resource_ids"] = definition.DependenciesOf(stage).Select(dependency => dependency.Id),
            ["relevant_agent_ids"] = definition.Agents.Select(agent => agent.Id),
            ["relevant_generator_ids"] = definition.Generators.Select(generator => generator.Id),
            ["ascension_rewards"] = stage.Fights.Select(fight => new { score = fight.Score, rewards = Rewards(fight.Rewards) }),
        };
        // An operation without this ad gets no such key at all, rather than one set to null.
        if (definition.Ads.Reentry is { } reentry)
            fields["reentry_boost"] = new { multiplier = reentry.Multiplier, min_seconds_away = reentry.MinSecondsAway };

        AddBalance(fields, operation);
        AddAds(fields, turn, operation, known: null);
        return fields;
    }

    public static void AddBalance(Fields fields, Operation operation)
    {
        fields["currency_earned"] = operation.Earned;
        fields["currency_amount"] = operation.Balance;
    }

    /// <summary>Those that differ from <paramref name="known"/>; without it, all.</summary>
    public static void AddAds(Fields fields, Turn turn, Operation operation, Operation? known)
    {
        var ads = operation.Definition.Ads;
        // The explicit test for null matters because BoostEndsAt may itself be null: with
        // known?.BoostEndsAt alone, a boost that was never started would look unchanged and be
        // missing from the whole record.
        if (ads.Boost is { } boost && (known is null || known.BoostEndsAt != operation.BoostEndsAt))
        {
            fields["boost"] = new
            {
                allowed = true,
                end_at = operation.BoostEndsAt,
                increment = boost.Increment,
                max = boost.Max,
                multiplier = boost.Multiplier,
            };
        }

        // Without a known operation the left side is null, which differs from every number, so the
        // ad is written.
        if (ads.Direct is { } direct && known?.DirectAdReadyAt != operation.DirectAdReadyAt)
        {
            fields["direct_reward_ad"] = new
            {
                rewards = Rewards(direct.Rewards),
                respawn_in = Until(operation.DirectAdReadyAt),
            };
        }

        // Nothing is written while no floating ad is set, even if the known operation had one.
        if (ads.Floating is { } floating && operation.FloatingAd is { } ad && known?.FloatingAd != ad)
        {
            fields["floating_ad"] = new
            {
                id = ad.Id,
                name = floating.Name[Localized.Closest(turn.Player.Language)],
                agent_id = ad.AgentId,
                respawn_in = Until(ad.ReadyAt),
                show_popup = true,
                duration = floating.Duration,
                delay = floating.Delay,
                rewards = Rewards([floating.Reward]),
                multiplier = floating.Multiplier,
            };
        }

        // Turns a point in time into the wait from now: at 1000, an ad ready at 1030 gives 30, and
        // one ready at 990 gives 0 instead of -10.
        double Until(double time) => Math.Max(0, time - turn.Now);
    }

    public static Fields Generator(Player player, Generator generator, bool withPending)
    {
        // Owning a unit is enough, so a bought generator stays unlocked even if the player does
        // not meet the needs for buying it.
        var isUnlocked = generator.Units > 0 || player.Meets(generator.Room.BuyNeeds);
        var fields = new Fields
        {
            ["id"] = generator.Id,
            ["archetype_id"] = generator.Room.Generator.Id,
            ["state"] = generator.IsAutomated ? "automated" : isUnlocked ? "unlocked" : "locked",
            ["unit"] = generator.Units,
            ["unit_target"] = generator.MilestonesReached,
            ["last_collected_at"] = generator.LastCollectedAt,
        };
        if (withPending)
            fields["pending_rewards"] = generator.PendingRewards;
        return fields;
    }

    /// <summary>
    /// A goal without a definition is still sent, with the archetype 0 and no rewards.
    /// </summary>
    public static object Goal(Goal goal) => new
    {
        id = goal.Id,
        archetype_id = goal.Definition?.Id ?? 0,
        slot_index = goal.Slot,
        goal_index = goal.Index,
        progression = goal.Progress,
        target_progression = goal.Target,
        rewards = Rewards(goal.Definition?.Rewards ?? []),
    };

    private static IEnumerable<object> Rewards(IEnumerable<Reward> rewards) => rewards.Select(reward => reward.Record());
}
