/*
 * Keeps its own tally of what a player should own and holds it against what the game shows. For
 * each accepted request Enter moves the clock, enters the batched commands in the books of their
 * operation, enters the request by its path, and then reads the reply for parcels and ids. Amounts
 * come from the rulebook, and Give sends each one to the holdings, to an operation's books or to
 * the parcels owed. The requests must be entered in the order in which they were accepted, since
 * each builds on the ids, levels and stage that earlier ones left.
 */
using System.Text.Json.Nodes;
using Backend.Definitions;
using Engine.Platform;
using Varrow.Tools.Climb;

namespace Play.Tests.Chaos;

/// <summary>
/// A third set of books. It enters each request that the backend has accepted, once, and takes prices, payouts and rewards
/// from the <see cref="Rulebook"/>. Of the replies it believes only which id is whose, and what the dice decided.
/// </summary>
internal sealed partial class Ledger
{
    private readonly Rulebook _rules = new();
    private readonly Holdings _holdings;
    /// <summary>
    /// From the backend's numeric ids to the ids of the rulebook. LearnIds fills it, and looking up
    /// an id that it has not met throws.
    /// </summary>
    private readonly Dictionary<long, string> _names = [];
    private readonly Dictionary<long, OperationBooks> _operations = [];

    /// <summary>The game's time at the request that is being entered.</summary>
    private double _now;

    public Ledger()
    {
        _holdings = new Holdings(_rules);
        foreach (var founder in _rules.Climb.Words("founders"))
            _holdings.Add(founder, 1);

        // A parcel can hold things whose definitions the client has not asked for yet.
        foreach (var (_, record) in DefinitionCheck.Records(ContentFolder.Shipped))
            LearnIds(JsonNode.Parse(record.GetRawText()));
    }

    /// <summary>
    /// Count makes the entry at the first occurrence, so a deed that has not happened is absent,
    /// not zero.
    /// </summary>
    public SortedDictionary<Deed, int> Deeds { get; } = [];

    /// <summary>
    /// Throws until LearnIds has met this operation and opened its books.
    /// </summary>
    public OperationBooks Main => BooksOf("long_dusk");

    /// <summary>Something that the test has had the backend give.</summary>
    public void EnterPresent(string symbol, int quantity, double now)
    {
        // Time goes first, because Give passes _now on when the present is a time skip.
        SetTime(now);
        Give(Main, [(_rules.IdOf(symbol), quantity)]);
    }

    /// <param name="path">One of the platform begins with a slash, one of the game server does not.</param>
    public void Enter(string path, string body, string reply, double now)
    {
        SetTime(now);
        if (path.StartsWith('/'))
        {
            EnterPlatformRequest(path, body, reply);
            return;
        }

        var (form, answer) = (Form.Parse(body), JsonNode.Parse(reply)!);
        foreach (var command in form.Commands)
        {
            // Commands come before the request that carries them, so that a claim is reckoned on
            // the units and earnings that they have just changed.
            _operations[form.Id("content_id")].Enter(command, now);
            if (command.Name is "advance_boost" or "reentry_boost")
                Count(command.Name == "advance_boost" ? Deed.AdvanceBoost : Deed.ReentryBoost);
        }
        // A command can be older than levels that are already entered, and ReadAsOf then asks for
        // the levels at the command's own time. So a request without commands notes the levels
        // before it can change them, and a batch lets go of those before its own time.
        if (form.Commands.Count > 0)
            _holdings.ForgetLevelsBefore(form["time"]);
        else
            _holdings.NoteLevels(now);
        EnterGameRequest(path, form, answer);
        // Must follow the request, whose goods may have added to the parcels owed.
        OpenParcels(answer);
        // Comes last because it overwrites the asks of trades and the starter score. The request
        // above is thus entered with the values from before its reply.
        LearnIds(answer);
    }

    /// <summary>For a game with no request under way, and no purchase unsent.</summary>
    public void AuditStage(ScreenlessGame game) => _operations[game.Operation.id].Audit(game);

    /// <summary>For a game that has just logged in, and has heard of all gifts.</summary>
    public void AuditPossessions(Game.Account.Character owner)
    {
        IEnumerable<(long Id, int Quantity, int Level)> held =
        [
            .. owner.wallet.Select(currency => (currency.id, currency.quantity, 0)),
            .. owner.materials.Select(material => (material.id, material.quantity, 0)),
            .. owner.collection.Select(agent => (agent.id, agent.quantity, agent.level)),
            .. owner.costumes.Select(costume => (costume.id, costume.quantity, costume.level)),
            .. owner.collectors.Select(collector => (collector.id, collector.Shards, collector.Level)),
            .. owner.generatorUpgrades.Select(upgrade => (upgrade.id, upgrade.quantity, upgrade.level)),
        ];
        // Both sides become sorted text, so order does not matter. Entries with neither quantity
        // nor level are dropped on both sides, but one with quantity 0 and level 1 still counts.
        Assert.Equal(Sorted(_holdings.All), Sorted(held.Select(item => (_names[item.Id], item.Quantity, item.Level))));
        Assert.All(owner.collection, agent => Assert.Equal(_worn.GetValueOrDefault(agent.id), agent.EquippedCostumeId));

        static string[] Sorted(IEnumerable<(string, int, int)> items) =>
            [.. items.Where(item => item is not (_, 0, 0)).Select(item => $"{item}").Order()];
    }

    /// <summary>
    /// A reply that is not a list gives nothing, and records without the key are skipped.
    /// </summary>
    private static IEnumerable<JsonNode> Records(JsonNode reply, string key) =>
        (reply as JsonArray ?? []).Select(record => record![key]).OfType<JsonNode>();

    private OperationBooks BooksOf(string operation) =>
        _operations.Values.Single(books => books.Definition.Text("id") == operation);

    /// <summary>
    /// Runs before anything is entered, so that each operation can fix its score at the new time
    /// first.
    /// </summary>
    private void SetTime(double now)
    {
        _now = now;
        foreach (var books in _operations.Values)
            books.FixScoreIfOver(now);
    }

    private void Count(Deed deed) => Deeds[deed] = Deeds.GetValueOrDefault(deed) + 1;

    private void EnterGameRequest(string path, Form form, JsonNode reply)
    {
        // A path that matches no case changes nothing here.
        switch (path)
        {
            case "idle/claim_goal":
                Give(Addressed(), Addressed().ClaimGoal(form.Id("goal_id")));
                break;
            case "idle/claim_unit_target_rewards":
                Give(Addressed(), Addressed().ClaimMilestones());
                break;
            case "idle/ascend":
                // Takes the last tier that the score reaches, which relies on tiers that rise in
                // the rulebook. With tiers at 100, 300 and 500, a score of 350 wins the one at
                // 300. A score below the first tier throws.
                var won = Main.Stage.Elements("fight").Last(tier => tier.Number("score") <= form["score"]).Goods("reward");
                var paid = Goods(Records(reply, "ascend_results").Single()["rewards"]!);
                Give(Main, Main.AddClaimedGoals([.. won, .. Main.ClaimMilestones()], paid));
                // Only now, because the fight, the milestones and the claimed goals above are read
                // from the stage that ends.
                Main.BeginNextStage();
                break;
            case "idle/collect_ad":
                PayAd(Deed.ClaimDirectAd, "direct_ad", isMultiplied: false);
                break;
            case "idle/collect_floating_ad":
                PayAd(Deed.ClaimFloatingAd, "floating_ad", isMultiplied: true);
                break;
            // Takes in idle/purchase_generator_level, for example. A path such as
            // agent/purchase_level_for_hard_currency does not end in _level and falls to the next
            // case.
            case var _ when path.EndsWith("_level", StringComparison.Ordinal) && path.Contains("/purchase_"):
                Raise(_names[form.Id("id")]);
                break;
            case var _ when path.EndsWith("_for_hard_currency", StringComparison.Ordinal):
                RaiseForHardCurrency(form.Id("id"));
                break;
            case "agent/equip_costume":
                Count(Deed.EquipCostume);
                _worn[form.Id("id")] = form.Id("costume_id");
                break;
            case "agent/claim_collector_rewards":
                EmptyCollector(_names[form.Id("id")]);
                break;
            case "resource/purchase_direct":
                EnterPurchase(form.Text("listing"), reply);
                break;
            case "trade/execute":
                EnterTrade(form.Id("id"), reply);
                break;
            case "trade/dismiss":
                Count(Deed.DismissTrade);
                break;
            case "errands/claim":
                ClaimErrand(form.Text("errand"));
                break;
            case "pseudo_event/claim":
                ClaimStarterEvent(reply);
                break;
        }

        OperationBooks Addressed() => _operations[form.Id("content_id")];
    }

    private void EnterPlatformRequest(string path, string body, string reply)
    {
        // The leading slash makes the first part empty, and the range drops it. The coupon's
        // completion must stand before the general one, which would match it too.
        switch (path.Split('/')[1..])
        {
            case ["basic", "payments", _, "purchase", "begin"]:
                _transactions[(long)JsonNode.Parse(reply)!["txid"]!] = (string)Field("purchaseId")!;
                break;
            case ["till", "ring"]:
                Ring(long.Parse((string)Field("payload")!, null), (string)JsonNode.Parse(reply)!["receipt"]!);
                break;
            case ["basic", "payments", "coupon", "purchase", "complete"]:
                RedeemCoupon((long)Field("txid"));
                break;
            case ["basic", "payments", _, "purchase", "complete"]:
                DeliverSale((string)Field("receipt")!);
                break;
            case ["object", "announcements", _, "claim"]:
                ClaimNotice((string)Field("announcements").AsArray().Single()!);
                break;
            case ["object", "calendars", _, "claim"]:
                ClaimCalendarDay();
                break;
            case ["object", "event-players", _, "claim"]:
                ClaimRecurringEvent(JsonNode.Parse(reply)!["view"]!);
                break;
        }

        // Parses the body only when a case asks for a field, so other requests may have a body
        // that is not JSON.
        JsonNode Field(string name) => JsonNode.Parse(body)![name]!;
    }

    private void PayAd(Deed deed, string element, bool isMultiplied)
    {
        Count(deed);
        var ad = _rules.Climb.Element(element)!;
        var purses = ad.Number("purses") * (isMultiplied ? ad.Number("multiplier") : 1);
        // The fraction is cut off once, after all the factors: 2 purses, a multiplier of 3 and a
        // purse of 10.25 make 61.5, and 61 is paid.
        _holdings.Add(ad.Text("currency"), (int)(purses * Main.Purse));
    }

    private void Give(OperationBooks books, IEnumerable<(string Id, int Quantity)> goods)
    {
        // Only the last branch reaches the holdings. Parcels are merely counted until OpenParcels,
        // and a time skip of 3600 seconds given twice is one nap of 7200.
        foreach (var (id, quantity) in goods)
        {
            if (_rules[id].Is("parcel"))
                _parcelsOwed += quantity;
            else if (_rules[id].Is("operation"))
                books.GrantGlim(quantity);
            else if (_rules[id].Is("time_skip"))
                books.GrantNap(_rules[id].Number("seconds") * quantity, _now);
            else
                _holdings.Add(id, quantity);
        }
    }

    private void LearnIds(JsonNode? node)
    {
        // The order of the cases matters: the first match wins, and only the general record and
        // list cases search all their members. A null matches none and ends the search.
        switch (node)
        {
            case JsonObject definition when definition["full_resource_symbol"] is { } symbol:
                _names[(long)definition["id"]!] = _rules.IdOf((string)symbol!);
                break;
            case JsonObject operation when operation["generators"] is { } generators:
                // Books that are already open are kept with their history, and only the ids of
                // generators and goals are renewed.
                var books = _operations.GetValueOrDefault((long)operation["id"]!) ?? OpenBooks(operation);
                (books.GeneratorIds, books.GoalIds) = (Ids(generators), Ids(operation["goals"]!));
                LearnIds(operation["trade"]);
                break;
            case JsonObject trade when trade["ask"] is { } ask:
                _asks[(long)trade["id"]!] = (_names[(long)ask["id"]!], (int)ask["amount"]!);
                break;
            case JsonObject starter when starter["content_symbol"] is not null && starter["score"] is { } score:
                _starterScore = (double)score;
                break;
            case JsonObject record:
                record.ToList().ForEach(member => LearnIds(member.Value));
                break;
            case JsonArray list:
                list.ToList().ForEach(LearnIds);
                break;
        }

        static List<long> Ids(JsonNode list) => [.. list.AsArray().Select(item => (long)item!["id"]!)];
    }

    /// <summary>
    /// The archetype's id must have been learned already, or the lookup throws.
    /// </summary>
    private OperationBooks OpenBooks(JsonObject operation) => _operations[(long)operation["id"]!] =
        new OperationBooks(_rules[_names[(long)operation["archetype_id"]!]], _rules, _holdings, _now);
}
