using Backend.Definitions;

namespace Backend.Tests;

public sealed class MarketTests : MarketTest
{
    private const double Hour = 3600;

    private static readonly HeadStart WithDravella = new("glasshouse", "dravella level 1");

    [Fact]
    public async Task The_free_parcel_waits_across_a_restart_and_a_clock_set_back()
    {
        var client = await NewPlayer(new HeadStart("bakehouse"));
        Assert.Equal(Listing("free_parcel"), (await Listings(client, "loot_boxes"))[0].Text("symbol"));

        await Buy(client, "loot_boxes", Listing("free_parcel")).Ok();
        Clock.Now += 100;
        await Restart();
        await client.LogIn();
        Clock.Now -= Hour;

        Assert.Equal(500, (await Listings(client, "loot_boxes"))[0].Int("secondsRemain"));
        await Buy(client, "loot_boxes", Listing("free_parcel")).Refused(409, "NotReadyError");
        Clock.Pass(TimeSpan.FromSeconds(500));
        await Buy(client, "loot_boxes", Listing("free_parcel")).Ok();
    }

    [Fact]
    public async Task A_repeated_request_is_charged_once_and_rolled_once()
    {
        var client = await NewPlayer(new HeadStart("observatory", "20 sunstone"));

        client.RequestId = "one";
        var first = await Buy(client, "loot_boxes", Listing("good_parcel")).Ok();
        var second = await Buy(client, "loot_boxes", Listing("good_parcel")).Ok();
        client.RequestId = null;

        Assert.Equal(first.Text, second.Text);
        Assert.Equal(12, await Held(client, Sunstone));
    }

    [Fact]
    public async Task Parcels_and_trades_repeat_the_one_before_only_as_often_as_chance_has_it()
    {
        const int Rounds = 100;
        var client = await NewPlayer(new HeadStart("great_lamp", "800 sunstone"));
        var trade = Field("id", client.Content["trade"]!.Id);
        List<long> parcels = [], trades = [];

        // The last reward of either is one of the three materials.
        while (parcels.Count < Rounds)
        {
            var parcel = (await Buy(client, "loot_boxes", Listing("good_parcel")).Ok()).Single("loot_box_result");
            parcels.Add(parcel.List("rewards")[^1].Long("resource_id"));
        }
        while (trades.Count < Rounds)
        {
            await client.Post("trade/dismiss", trade).Ok();
            Clock.Pass(TimeSpan.FromSeconds(300));
            var offer = (await client.Post("trade/populate", trade).Ok()).Single("trade_status");
            trades.Add(offer.List("receives")[^1].Id);
        }

        Assert.All([parcels, trades], drawn =>
        {
            Assert.Equal(3, drawn.Distinct().Count());
            Assert.Equal(Rounds / 3.0, drawn.Zip(drawn.Skip(1)).Count(pair => pair.First == pair.Second), tolerance: 16);
        });
    }

    [Fact]
    public async Task Nothing_is_sold_for_more_than_the_price_that_was_shown()
    {
        var client = await NewPlayer(new HeadStart("observatory", "20 sunstone"));

        await BuyFor(7).Refused(409, "PriceRisenError");
        await BuyFor(8).Ok();
        Assert.Equal(12, await Held(client, Sunstone));

        Task<Reply> BuyFor(int price) => client.Post(
            $"resource/purchase_direct?price={price}",
            Field("store", Store("loot_boxes")) + Field("listing", Listing("good_parcel")));
    }

    [Fact]
    public async Task A_purchase_on_the_platform_is_charged_once_for_each_request_id_and_listing()
    {
        var client = await NewPlayer(new HeadStart("observatory", "50 sunstone"));

        foreach (var (requestId, parcel) in new[] { ("one", "good"), ("one", "good"), ("two", "good"), ("two", "grand") })
        {
            client.RequestId = requestId;
            var purchaseId = $"{Listing($"{parcel}_parcel")}:{Store("loot_boxes")}";
            await client.Platform("POST", $"/object/commerce/{client.Id}/purchase?purchaseId={purchaseId}").Ok();
        }
        client.RequestId = null;

        Assert.Equal(50 - 8 - 8 - 20, await Held(client, Sunstone));
    }

    [Fact]
    public async Task The_shelf_raises_its_price_and_is_restocked_at_midnight()
    {
        const string Shelf = "shards.clock_row";
        var client = await NewPlayer(new HeadStart("clock_row", "1000 brass"));
        var card = (await Listings(client, Shelf))[0];
        var price = card["offer"]!["price"]!.Int("amount");

        await Buy(client, Shelf, card.Text("symbol")).Ok();
        await Buy(client, Shelf, card.Text("symbol")).Ok();
        Clock.Now += (await Stores(client)).Single(store => store.Text("symbol") == Store(Shelf)).Number("secondsRemain");

        Assert.Equal(0, Clock.Now % (24 * Hour));
        await Buy(client, Shelf, card.Text("symbol")).Refused(404, "NotOnSaleError");
        Assert.Equal(price, (await Listings(client, Shelf))[0]["offer"]!["price"]!.Int("amount"));
        Assert.Equal(1000 - price - 2 * price, await Held(client, Brass));
    }

    [Fact]
    public async Task Who_joins_and_helps_in_the_building_takes_the_place_of_a_card_that_does_not()
    {
        var client = await NewPlayer(new HeadStart("bakehouse"));
        var before = await Cards();

        await client.Claim(0, Purchase(client.Generators[0].Id, Clock.Now)).Ok();

        Assert.Equal(["agent.maple", before[1], before[2]], await Cards());

        async Task<string[]> Cards() =>
            [.. (await Listings(client, "shards")).Select(card => card["offer"]!["obtain"]![0]!.Text("spec"))];
    }

    [Fact]
    public async Task A_lamp_restocks_the_shelf_and_brings_the_offer_of_the_next_building()
    {
        await Restart(options => options with { AllowCheats = true });
        var client = await NewPlayer(WithDravella);
        var card = (await Listings(client, "shards"))[0].Text("symbol");
        var offer = Assert.Single(await Listings(client, "automation_offers")).Text("symbol");

        await client.Queued("ascend", "score=0&force=true&").Ok();

        await Buy(client, "shards.observatory", card).Refused(404);
        await Buy(client, "automation_offers", offer).Refused(404);
        Assert.Equal(3, (await Listings(client, "shards.observatory")).Count);
        Assert.Contains("observatory", Assert.Single(await Listings(client, "automation_offers")).Text("symbol"));
    }

    [Fact]
    public async Task The_offer_for_a_generator_is_withdrawn_once_that_is_automated() =>
        Assert.Empty(await Listings(await NewPlayer(WithDravella with { IsAutomated = true }), "automation_offers"));

    [Fact]
    public async Task A_purchase_counts_for_a_goal_but_the_free_parcel_does_not()
    {
        const string Goal = """<make_purchases id="x" amount="2" reward="1 brass"/>""";
        var edited = EditedContent("05_observatory.xml", "<goals>", "<goals>" + Goal);
        await Restart(options => options with { ContentFolder = edited });
        var client = await NewPlayer(new HeadStart("observatory", "8 sunstone"));

        await Buy(client, "loot_boxes", Listing("free_parcel")).Ok();
        await Buy(client, "loot_boxes", Listing("good_parcel")).Ok();

        Assert.Equal(1, client.Goals[0].Int("progression"));
    }

    [Theory]
    [InlineData("loot_boxes", "grand_parcel", 409)] // too dear
    [InlineData("time_skips", "short_nap", 409)] // nothing runs by itself
    [InlineData("time_skips", "proper_sleep", 404)] // not open yet
    [InlineData("time_skips", "good_parcel", 404)] // of another store
    [InlineData("hard_currency", "handful", 409)] // of the till
    [InlineData("special_offer", "on_the_house", 409)] // for the coupon
    [InlineData("special_offer", "hamper.glasshouse.0", 404)] // of an earlier building
    public async Task A_purchase_that_is_not_on_offer_costs_nothing(string section, string listing, int status)
    {
        var client = await NewPlayer(new HeadStart("harbour_kiosk_again", "19 sunstone"));

        await Buy(client, section, Listing(listing)).Refused(status);

        Assert.Equal(19, await Held(client, Sunstone));
    }

    [Fact]
    public async Task An_automation_offer_is_listed_early_but_not_sold_before_its_generator()
    {
        var client = await NewPlayer(new HeadStart("harbour_kiosk_again", "19 sunstone"));
        var offer = Assert.Single(await Listings(client, "automation_offers"));

        await Buy(client, "automation_offers", offer.Text("symbol")).Refused(409);

        Assert.Equal(19, await Held(client, Sunstone));
    }

    [Fact]
    public async Task A_trade_is_made_once_and_the_next_comes_after_its_wait()
    {
        var client = await NewPlayer(new HeadStart("glasshouse", "1000 brass"));
        var trade = client.Content["trade"]!;
        var id = Field("id", trade.Id);

        await client.Post("trade/execute", id + "index=3&").Refused(400);
        var received = (await client.Post("trade/execute", id + "index=0&").Ok()).Single("rewards")[0]!;
        await client.Post("trade/execute", id + "index=0&").Refused(409);

        Assert.Equal(trade.List("receives")[0].Id, received.Long("resource_id"));
        Assert.Equal(1000 - trade["ask"]!.Int("amount"), await Held(client, Brass));
        await NextComesAfter(600);
        await client.Post("trade/dismiss", id).Ok();
        await NextComesAfter(300);

        // A clock that is set back makes no wait longer.
        async Task NextComesAfter(int seconds)
        {
            Clock.Now -= Hour;
            await client.LogIn();
            Clock.Pass(TimeSpan.FromSeconds(seconds - 2));
            await client.Post("trade/populate", id).Refused(409);

            // After weeks, the client's clock is that much ahead.
            Clock.Pass(TimeSpan.FromSeconds(1.5));
            await client.Post("trade/populate", id).Ok();
        }
    }

    [Theory]
    [InlineData("market.xml", "gives=\"1 good_parcel\"", "gives=\"1 god_parcel\"", "market.xml:9: ")]
    [InlineData("market.xml", "after=\"observatory.1.7\"", "after=\"observatory.1.77\"", "market.xml:16: ")]
    [InlineData("market.xml", "id=\"grand_parcel\"", "id=\"good_parcel\"", "market.xml:11: ")]
    [InlineData("market.xml", "price=\"8 sunstone\"", "price=\"8 sunstone\" sku=\"till.jar\"", "market.xml:9: ")]
    [InlineData("parcels.xml", "chance=\"40\"", "chance=\"41\"", "parcels.xml:3: ")]
    [InlineData("parcels.xml", "amount=\"4-6 measures\"", "amount=\"6-4 measures\"", "parcels.xml:13: ")]
    public void A_wrong_listing_or_table_is_reported_with_its_line(string file, string text, string edit, string expected) =>
        Assert.Contains(expected, DefinitionCheck.Run(EditedContent(file, text, edit))[0]);
}
