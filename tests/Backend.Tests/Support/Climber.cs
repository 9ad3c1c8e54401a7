/*
 * Plays a stage against the game server and checks that its own reckoning of the balance agrees.
 * BeginStage must run before Play, since nearly every step looks symbols up in the definitions it
 * loads. Play moves the clock, gathers from each generator, spends from the last generator to the
 * first, and sends the commands as one form. Queue extends that form and the predicted balance
 * together, and both start afresh at each Play. Claim and Trade then send requests of their own,
 * which the prediction does not cover.
 */
using Tickwork;

namespace Backend.Tests.Support;

/// <summary>
/// Plays with nothing but what the wire tells it, fetching only the ids that it is given: it collects by the hour, buys all
/// that it can, and tries every claim. It predicts the balance as the game does.
/// </summary>
public sealed class Climber(Client client, ManualClock clock, Random dice)
{
    /// <summary>
    /// Filled by BeginStage alone and kept apart from the client's own mirror, which holds the
    /// player's objects. Earlier stages stay in it, while _bySymbol is emptied at each stage.
    /// </summary>
    private readonly Mirror _definitions = new();
    private readonly Dictionary<string, JsonNode> _bySymbol = [];
    /// <summary>
    /// Compared for exact equality with the server's figure, so changes must be added in the order
    /// in which their commands stand in the form.
    /// </summary>
    private CompensatedSum _money;
    private string _commands = "";

    public JsonNode Stage => _definitions["resource", client.Content.Long("stage_id")]!;

    public bool CanAscend => client.Goals.Sum(goal => goal.Int("goal_index")) >= Stage.Int("number_of_goals_required");

    /// <summary>Fetches the stage's definitions, and requires that every symbol in them can be resolved from them.</summary>
    public async Task BeginStage()
    {
        // The stage's own id is added because Stage is looked up among the fetched definitions.
        var ids = client.Content.List("dependent_resource_ids").Select(id => (long)id)
            .Append(client.Content.Long("stage_id")).ToList();
        // Ids and versions are paired by position: 7 and 9 give
        // ids[]=7&versions[]=0&ids[]=9&versions[]=0&. The count below requires that each of them
        // is sent back.
        var reply =
            await client.Post("resource/batch_update", string.Concat(ids.Select(id => $"ids[]={id}&versions[]=0&"))).Ok();
        _definitions.Apply(reply.Json);
        // Add throws on a symbol that is already present, so the last stage's must go first. A
        // symbol that comes twice in one reply fails for the same reason.
        _bySymbol.Clear();
        foreach (var resource in reply.Single("resource_cache").List("resources"))
            _bySymbol.Add(resource.Text("full_resource_symbol"), resource);

        Assert.Equal(ids.Count, _bySymbol.Count);
        // Splitting at the quotes makes each plain JSON string a piece of its own. Those that
        // begin with idle_ and contain a dot count as symbols, and none may lack a definition.
        var symbols =
            reply.Text.Split('"').Where(text => text.StartsWith("idle_", StringComparison.Ordinal) && text.Contains('.'));
        Assert.Empty(symbols.Except(_bySymbol.Keys));
        Assert.Equal(Stage.List("goal_sequence").Count, client.Goals.Count);
        // Play pairs the two lists by position, so they must agree in order and length.
        Assert.Equal(
            Stage.List("generator_stage_data").Select(room => _bySymbol[room.Text("generator")].Id),
            client.Generators.Select(generator => generator.Long("archetype_id")));
    }

    public async Task Play(double seconds)
    {
        // The clock moves first, as the commands take their time from it.
        clock.Now += seconds;
        (_money, _commands) = (new CompensatedSum(client.Balance), "");
        var rooms = client.Generators.Zip(Stage.List("generator_stage_data")).ToList();
        rooms.ForEach(room => Gather(room.First, room.Second, seconds));
        // Adds to the form only, since its change to the balance is 0.
        Queue(Command("forced_idle", ("amount", seconds)), 0);
        // Spending in reverse order gives the last generators the first pick of the money.
        rooms.Reverse();
        rooms.ForEach(room => Spend(room.First, _bySymbol[room.Second.Text("generator_balance")]));

        // Now and then a reply is lost, and either the request is repeated or the game starts again.
        var luck = dice.Next(10);
        // Draws 0 and 1 send the commands and lose the reply. Then 0 logs in anew, 1 goes through
        // client.Again, and 2 to 9 send them just once. The prediction counts the commands once in
        // each case, so a server that applied them twice would be found out here.
        if (luck < 2)
            await client.Queued("process_commands", _commands, isReplyLost: true).Ok();
        if (luck == 0)
            await client.LogIn();
        else
            Assert.Equal(_money.Value, (await (luck == 1 ? client.Again(Process) : Process()).Ok()).CheckedCurrency);
        Assert.Equal(_money.Value, client.Balance);

        await Claim();

        Task<Reply> Process() => client.Process(_commands);
    }

    private async Task Claim()
    {
        await client.Queued("claim_unit_target_rewards").Ok();
        for (var slot = 0; slot < client.Goals.Count; slot++)
        {
            // Claims a slot until it is refused, a second later each time: two successes and the
            // refusal move the clock by three seconds.
            do
                clock.Now++;
            while ((await client.Claim(slot)).Status == 200);
            Assert.True(client.Goals[slot].Number("target_progression") > 0);
        }

        await Trade();
        var needed = Stage.List("generator_stage_data")
            .SelectMany(room => _bySymbol[room.Text("generator_balance")].List("automation_requirements"));
        // The query is lazy, so each need is tested only after the purchase before it was
        // answered. A refused purchase is no failure, as the status is not checked.
        foreach (var need in needed.Where(need => !Meets(need)))
            await client.Post("agent/purchase_level", Field("id", need.Long("agent_id")));
    }

    /// <summary>
    /// Takes the swap and the free parcel, and buys sunstones for brass if the game shows any, as some goals ask. The answer may
    /// be that there is nothing yet.
    /// </summary>
    private async Task Trade()
    {
        var content = Field("id", client.Content.Id);
        await client.Post("trade/populate", content);
        await client.Post("trade/execute", content + "index=0&");
        await Buy("loot_boxes", parcel => parcel.Int("cooldown") > 0);
        await Buy("hard_currency", pack => pack["offer"]!["price"]!.Text("type") == "in_game_currency");
    }

    /// <summary>Buys the first such listing among the three that the game shows of a section.</summary>
    private async Task Buy(string section, Predicate<JsonNode> isWanted)
    {
        var symbol = $"store.night_market.{section}";
        var stores = (await client.Platform("GET", $"/object/commerce/{client.Id}").Ok()).Json.List("stores");
        // The three are counted per store before the filter, so a wanted listing in fourth place
        // is not bought.
        var shown = stores.Where(store => store.Text("symbol") == symbol).SelectMany(store => store.List("listings").Take(3));
        if (shown.FirstOrDefault(isWanted.Invoke) is { } listing)
            await client.Post("resource/purchase_direct", Field("store", symbol) + Field("listing", listing.Text("symbol")));
    }

    /// <summary>
    /// Works out what one generator earned in the given seconds: its modifiers are applied to the
    /// base payout and cycle time, and then the whole cycles are counted.
    /// </summary>
    private void Gather(JsonNode generator, JsonNode room, double seconds)
    {
        var (balance, units) = (_bySymbol[room.Text("generator_balance")], generator.Int("unit"));
        var (payout, cycle) = (units * balance.Number("base_payout"), balance.Number("base_speed"));
        // Modifiers come from the agents, at each agent's level, and from the generator's own unit
        // target. Level 0 must be left out, because the level less one is the index into the
        // amounts.
        var lines = client.Mirror.All("agent")
            .SelectMany(agent => _definitions["resource", agent.Id]!.List("modifiers")
                .Select(line => (line, level: agent.Int("level"))))
            .Append((line: balance.List("generator_unit_target_modifiers").Single(), level: generator.Int("unit_target")))
            .Where(each => each.level > 0 && each.line.Text("modifiable") == room.Text("generator"));
        foreach (var (line, level) in lines)
        {
            var amount = (double)line["amounts"]![level - 1]!;
            // A speed modifier shortens the cycle and any other raises the payout: with an amount
            // of 2, a cycle of 6 seconds becomes 3, or a payout of 5 becomes 10.
            var isSpeed = _bySymbol[line.Text("modifier_category")].Text("target") == "GeneratorSpeed";
            (payout, cycle) = isSpeed ? (payout, cycle / amount) : (payout * amount, cycle);
        }

        // Only whole cycles pay: 10 seconds at a cycle of 4 give a count of 2, and the remaining 2
        // seconds are not carried into the next Play.
        var count = Math.Floor(seconds / cycle);
        if (units > 0)
            Queue(Collect(generator.Id, clock.Now, count, count * payout, units), count * payout);
    }

    private void Spend(JsonNode generator, JsonNode balance)
    {
        var (units, buy, automate) = (generator.Int("unit"), balance.Number("cost_to_buy"), balance.Number("cost_to_automate"));
        // A generator without units is bought or left alone. Automation and further units wait for
        // a later Play, when the client's record shows a unit.
        if (units == 0)
        {
            if (buy <= _money.Value && balance.List("buy_requirements").All(Meets))
                Queue(Purchase(generator.Id, clock.Now), -buy);
            return;
        }

        var isManual = generator.Text("state") != "automated";
        if (isManual && automate <= _money.Value && balance.List("automation_requirements").All(Meets))
            Queue(Automate(generator.Id, clock.Now), -automate);

        var price = new UnitPrice(balance.Number("base_generator_unit_cost"), balance.Number("ramping_coefficient"));
        // The budget is a quarter of what is left after automating, so 400 allows 100. The same
        // price goes into the command and the prediction, which keeps the two equal.
        if (price.Affordable(units, _money.Value / 4, 200) is > 0 and var more)
            Queue(Increment(generator.Id, clock.Now, more, price.OfMany(units, more)), -price.OfMany(units, more));
    }

    /// <summary>
    /// An agent that the player does not have gives null, and a comparison with null is false, so
    /// the need is unmet.
    /// </summary>
    private bool Meets(JsonNode need) => client.Mirror["agent", need.Long("agent_id")]?.Int("level") >= need.Int("level");

    private void Queue(string command, double change) => (_commands, _money) = (_commands + command, _money.Plus(change));
}
