namespace Backend.Tests;

/// <summary>Opens parcels with seeded dice, and compares what drops with the rates that the client is told.</summary>
public sealed class ParcelOddsTests : BackendTest
{
    private const int Players = 20, ParcelsEach = 20, Parcels = Players * ParcelsEach;
    private const double RegattaStart = (3000 * 7 * 24 + 12) * 3600.0;

    private readonly Dictionary<long, JsonNode> _definitions = [];

    /// <remarks>Many players open a few each, because one player would run out of outfits to find.</remarks>
    [Theory]
    [InlineData("small_parcel", "clock_row")]
    [InlineData("small_parcel", "great_lamp_again")]
    [InlineData("good_parcel", "great_lamp_again")]
    [InlineData("grand_parcel", "great_lamp_again")]
    [InlineData("event_parcel", "glasshouse")]
    public async Task Parcels_hold_what_their_odds_say_and_bring_no_stranger(string parcel, string stage)
    {
        await Prepare();
        List<JsonNode> rows = [], drops = [];
        for (var count = 0; count < Players; count++)
        {
            var client = await NewPlayer(new HeadStart(stage) { Events = HeadStartEvents.Recurring });
            var operation = parcel == "event_parcel" ? await JoinTheRegatta(client) : client.Content.Id;
            var members = await Members(client);

            rows = await Rates(client, parcel);
            drops.AddRange(await Open(client, parcel, ParcelsEach, operation));
            Assert.Equal(members, await Members(client));
        }

        Assert.All(drops, drop => Assert.Single(rows, row => IsOf(row, drop)));
        Assert.All(rows, row =>
        {
            var amounts = drops.Where(drop => IsOf(row, drop)).Select(drop => drop.Int("quantity")).ToList();
            var chance = row.Number("chance");
            Assert.Equal(Parcels * chance, amounts.Count, tolerance: 4 * Math.Sqrt(Parcels * chance * (1 - chance)));
            if (row["min_quantity"] is null)
                return;

            var (least, most) = (row.Int("min_quantity"), row.Int("max_quantity"));
            Assert.All(amounts, amount => Assert.InRange(amount, least, most));

            // Only a large sample is sure to reach both ends.
            if (amounts.Count >= 8 * (most - least + 1))
                Assert.Equal((least, most), (amounts.Min(), amounts.Max()));
        });
    }

    [Fact]
    public async Task No_outfit_comes_twice_and_the_odds_stop_promising_one_when_all_are_owned()
    {
        await Prepare();
        var client = await NewPlayer(new HeadStart("great_lamp_again", "festival_hat level 1"));

        var drops = await Open(client, "grand_parcel", 30, client.Content.Id);
        drops.AddRange(await Open(client, "grand_parcel", 100, client.Content.Id));

        var outfits = drops.Where(drop => KindOf(drop) == "costume").Select(SymbolOf).ToList();
        Assert.Distinct(outfits);
        Assert.DoesNotContain("costume.festival_hat", outfits);
        Assert.Equal((await Members(client)).Count - 1, outfits.Count);
        Assert.DoesNotContain(await Rates(client, "grand_parcel"), row => (string?)row["category"] == "Costume");
    }

    [Fact]
    public async Task A_table_with_a_single_row_left_is_no_choice()
    {
        // Then Varrow is the only one of the rarer members who can use patches.
        var client = await NewPlayer(new HeadStart("bakehouse", "dravella level 10"));

        var rows = (await client.Post("resource/drop_rates", "symbol=loot_box.good_parcel&").Ok()).Single("drop_rates").AsArray();

        Assert.Equal([null, null, 3], rows.Select(row => row!["sub_table"]?.AsArray().Count));
        Assert.All(rows, row => Assert.Equal(1, row!.Number("chance")));
    }

    private static Task<Reply> Cheat(Client client, string action, string query) =>
        client.Send("GET", $"/game/admin/cheats/{action}?{query}client_api=11&access_token={client.Token}", null, null).Ok();

    private static async Task<List<long>> Members(Client client)
    {
        await client.LogIn();
        return [.. client.Mirror.All("agent").Concat(client.Mirror.All("collector")).Select(member => member.Id).Order()];
    }

    /// <summary>The rows of the drop rates, with each table replaced by its own rows.</summary>
    private static async Task<List<JsonNode>> Rates(Client client, string parcel) =>
    [
        .. (await client.Post("resource/drop_rates", $"symbol=loot_box.{parcel}&").Ok()).Single("drop_rates").AsArray()
            .SelectMany(row => row!["sub_table"]?.AsArray().ToArray() ?? [row]).OfType<JsonNode>(),
    ];

    private Task Prepare()
    {
        Clock.Now = RegattaStart;
        return Restart(options => options with { Seed = 5, AllowCheats = true });
    }

    /// <summary>Enters the race with all of its crew and curios, and returns the id of its operation.</summary>
    private async Task<long> JoinTheRegatta(Client client)
    {
        var main = client.Content.Id;
        await client.Post("event/enter", Field("id", "regatta_3000") + Field("time", Clock.Now) + Field("content_id", main)).Ok();
        var regatta = client.Mirror.All("idle_content").Single(content => content.Id != main).Id;
        await Cheat(client, "rampage", Field("content_id", regatta));
        return regatta;
    }

    private async Task<List<JsonNode>> Open(Client client, string parcel, int quantity, long operation)
    {
        var query = $"type=loot_box&symbol={parcel}&quantity={quantity}&content_id={operation}&";
        var drops = (await Cheat(client, "grant", query)).Single("loot_box_result").List("rewards");
        foreach (var id in drops.Select(drop => drop.Long("resource_id")).Where(id => !_definitions.ContainsKey(id)))
        {
            var reply = await client.Post("resource/batch_update", $"ids[]={id}&versions[]=0&lang=en&").Ok();
            _definitions[id] = reply.Single("resource_cache").List("resources").Single();
        }
        return drops;
    }

    private string SymbolOf(JsonNode drop) => _definitions[drop.Long("resource_id")].Text("full_resource_symbol");

    private string KindOf(JsonNode drop) => SymbolOf(drop).Split('.')[0];

    private bool IsOf(JsonNode row, JsonNode drop) => (row.Int("type"), (string?)row["category"], KindOf(drop)) switch
    {
        (1, _, _) => row["reward"]!.Long("resource_id") == drop.Long("resource_id"),
        (4, "Agent", "agent") => _definitions[drop.Long("resource_id")].Int("rarity") == row.Int("rarity"),
        (4, "Generator", "idle_generator") or (4, "Collector", "collector") or (4, "Costume", "costume") => true,
        (3, _, "idle_content") => drop.Int("quantity") > 0,

        // A share of what has been earned, which is nothing in a race that has just begun.
        (5, _, "idle_content") => drop.Int("quantity") == 0,
        _ => false,
    };
}
