/*
 * Builds the records of a player for the client: the whole user at log-in, partial characters for
 * single changes, and the grants that wait to be claimed. User and Holdings both sort items into
 * the character's lists through ByList, which has Item choose the list and the shape of each
 * record by the type of the definition. User writes a fixed set of lists, even empty ones, and
 * Holdings just those that its items fall into. The code reads the player and changes nothing of
 * it.
 */
using System.Diagnostics;
using Backend.Definitions;
using Backend.Definitions.Collection;
using Backend.Definitions.Idle;
using Backend.GameServer.State;

namespace Backend.GameServer.Replies;

/// <summary>The user, the character and what it owns, as the client reads them.</summary>
internal static class PlayerRecords
{
    /// <summary>
    /// The lists that a whole character has. The names must match those that Item gives, since User
    /// passes over a list that is not named here. Item gives none the name "collectors", so that
    /// one goes out empty.
    /// </summary>
    private static readonly string[] Lists =
        ["wallet", "collection", "costumes", "collectors", "generator_upgrades", "materials"];

    /// <summary>
    /// Needs a main operation whose definition has gates; without them this throws.
    /// </summary>
    public static object User(Turn turn)
    {
        var player = turn.Player;
        var gates = player.Main.Definition.Gates!;
        var character = new Fields
        {
            ["id"] = player.Id,
            ["collection_sets"] = turn.Catalog.All<SetDefinition>().Select(set => new { id = set.Id }),
            ["main_content"] = OperationRecords.Whole(turn, player.Main),
            ["events_required_stage_index"] = gates.LiveEvents,
            ["display_case_required_stage_index"] = gates.DisplayCase,
            ["twitter_share_active"] = false,
            ["twitter_connected"] = false,
            ["social_media"] = Array.Empty<object>(),
            ["claimed_social_media_rewards"] = Array.Empty<object>(),
        };
        // Adds to the same object, so the result can be ignored here.
        AddName(character, player);

        // The shop and the wallet expect every currency, also one that the player has never had.
        var items = ByList(player, turn.Catalog.All<CurrencyDefinition>().Union(Items(turn)).Select(item => (item, false)));
        // Goes by the names and not by the groups, because a lookup answers an unknown key with an
        // empty sequence. A player without costumes thus gets an empty list instead of a missing
        // one.
        foreach (var list in Lists)
            character[list] = items[list];

        return Records.Update("user", new { id = player.Id, lang = player.Language, timezone = "UTC", character });
    }

    /// <summary>What the player has a holding of, as far as it is still defined.</summary>
    public static IEnumerable<Grantable> Items(Turn turn) =>
        turn.Player.Holdings.Keys.Select(turn.Catalog.Find).OfType<Grantable>();

    /// <summary>Sent inside the character, whose lists they are merged into; on their own they would be in no list.</summary>
    public static Fields Holdings(Player player, IEnumerable<(Grantable Item, bool IsNew)> items)
    {
        // Lists without an item among those given are left out of the partial record, not sent as
        // empty.
        var character = Partial(player);
        foreach (var list in ByList(player, items))
            character[list.Key] = list;
        return character;
    }

    public static Fields Name(Player player) => AddName(Partial(player), player);

    /// <summary>
    /// A grant with Seconds is a time skip and names its amount currency_amount; one without is a
    /// currency grant and names it amount. TypeOf makes the same distinction, so the two must
    /// change together.
    /// </summary>
    public static object Created(IdleGrant grant) => Records.Update(TypeOf(grant), grant.Seconds is { } seconds
        ? new { id = grant.Id, content_id = grant.OperationId, seconds, currency_amount = grant.Amount }
        : new { id = grant.Id, content_id = grant.OperationId, amount = grant.Amount });

    /// <summary>
    /// Takes the type from TypeOf as Created does, so that the deletion names the same object as
    /// the creation.
    /// </summary>
    public static object Deleted(IdleGrant grant) => Records.Delete(TypeOf(grant), grant.Id);

    private static string TypeOf(IdleGrant grant) => grant.Seconds is null ? "idle_currency_grant" : "time_skip";

    private static Fields Partial(Player player) => new() { ["id"] = player.Id, ["partial"] = true };

    /// <summary>
    /// Changes the fields it is given and returns them, which lets Name build its record in one
    /// expression. The notify flag is true whenever the name is not empty.
    /// </summary>
    private static Fields AddName(Fields character, Player player)
    {
        character["player_name"] = player.Name;
        character["player_name_notify_once"] = player.Name.Length > 0;
        return character;
    }

    /// <summary>
    /// ToLookup runs at once, so quantities and levels are those of the moment of the call. Within
    /// a list, the records keep the order of the items.
    /// </summary>
    private static ILookup<string, object> ByList(Player player, IEnumerable<(Grantable Item, bool IsNew)> items) =>
        items
            .Select(each => Item(each.Item, player[each.Item], each.IsNew, player.Revision))
            .ToLookup(item => item.List, item => item.Record);

    /// <summary>
    /// A new kind of item that can be held needs a case here, or describing a player who has it
    /// throws. The next_level_cost is null when the definition has no cost after the current level.
    /// </summary>
    private static (string List, object Record) Item(Grantable item, Holding holding, bool isNew, long revision) => item switch
    {
        CurrencyDefinition => ("wallet", new { id = item.Id, revision, quantity = holding.Quantity }),
        MaterialDefinition => ("materials", new { id = item.Id, revision, quantity = holding.Quantity }),
        AgentDefinition agent => ("collection", new
        {
            id = item.Id,
            revision,
            quantity = holding.Quantity,
            content_archetype_id = agent.Operation.Id,
            level = holding.Level,
            next_level_cost = agent.LevelCosts.After(holding.Level)?.Record(),
            costume_ids = agent.Costumes.Select(costume => costume.Id),
            equipped_costume_id = holding.EquippedCostume,
            @new = isNew,
        }),
        CostumeDefinition costume => ("costumes", new
        {
            id = item.Id,
            revision,
            quantity = holding.Quantity,
            level = holding.Level,
            next_level_cost = costume.CostAfter(holding.Level)?.Record(),
            agent_id = costume.Agent.Id,
            content_archetype_id = costume.Agent.Operation.Id,
            @new = isNew,
        }),
        GeneratorDefinition generator => ("generator_upgrades", new
        {
            id = item.Id,
            revision,
            quantity = holding.Quantity,
            level = holding.Level,
            next_level_cost = generator.Upgrades.After(holding.Level)?.Record(),
            content_archetype_id = generator.Operation.Id,
        }),
        _ => throw new UnreachableException($"{item.Symbol} is nothing that can be held."),
    };
}
