using Backend.Definitions;
using Backend.Definitions.Idle;

namespace Backend.Tests;

public sealed class LevelTests : BackendTest
{
    private const string Sunstone = "currency.hard_currency";
    private const string AgentPrice = "agent/hard_currencies_to_purchase_agent_level";
    private const string AgentPurchase = "agent/purchase_level_for_hard_currency";

    [Theory]
    [InlineData("glasshouse", "4 quill, 100 brass", "agent.quill", AgentPrice, 1)]
    [InlineData("glasshouse", "", "agent.quill", AgentPrice, 8)]
    [InlineData("bakehouse", "", "agent.wick", AgentPrice, 10)]
    [InlineData("bakehouse", "9 wick, 45 brass", "agent.wick", AgentPrice, 1)]
    [InlineData("bakehouse", "10 wick, 50 brass", "agent.wick", AgentPrice, 0)]
    [InlineData("bakehouse", "200 brass", "costume.coat_that_fits", "agent/hard_currencies_to_purchase_costume_level", 6)]
    [InlineData("clock_row", "20 brass", "idle_generator.pendulum", "idle/hard_currencies_to_purchase_generator_level", 3)]
    public async Task What_is_missing_is_priced_by_the_stage_and_rounded_up_once(
        string stage, string owning, string symbol, string path, int price)
    {
        var client = await NewPlayer(new HeadStart(stage, owning));

        var reply = await AskPrice(client, path, (await client.Lookup(symbol)).Id).Ok();

        Assert.Equal(price, reply.Json["hard_currency_cost"]!.Int("amount"));
    }

    [Theory]
    [InlineData("20 sunstone", "agent.wick", 9, 409)]
    [InlineData("9 sunstone, 1 brass", "agent.wick", 10, 409)]
    [InlineData("99 sunstone, wick level 10", "agent.wick", 99, 409)]
    [InlineData("99 sunstone", "agent.hoot", 99, 409)]
    [InlineData("99 sunstone", "agent.quill_sailor", 99, 409)]
    [InlineData("99 sunstone", "idle_generator.moth_jar", 99, 404)]
    public async Task A_risen_price_too_few_sunstones_a_top_level_and_a_foreign_id_change_nothing(
        string owning, string symbol, int shownPrice, int status)
    {
        var client = await NewPlayer(new HeadStart("bakehouse", owning));
        var before = Holdings();

        var id = (await client.Lookup(symbol)).Id;
        await client.Post(AgentPurchase, Field("id", id) + Field("price", shownPrice)).Refused(status);

        await client.LogIn();
        Assert.Equal(before, Holdings());

        int[] Holdings() =>
        [
            .. client.Mirror.All("currency").Select(currency => currency.Int("quantity")),
            .. client.Mirror.All("agent").Select(agent => agent.Int("level")),
        ];
    }

    [Fact]
    public async Task A_price_that_has_fallen_is_charged_as_it_is_now_and_a_repeat_buys_nothing()
    {
        var client = await NewPlayer(new HeadStart("bakehouse", "40 sunstone, 10 wick"));
        var form = Field("id", (await client.Lookup("agent.wick")).Id) + Field("price", 30);

        client.RequestId = "one-tap";
        await client.Post(AgentPurchase, form).Ok();
        await client.Post(AgentPurchase, form).Ok();
        client.RequestId = null;

        await client.LogIn();
        Assert.Equal((2, 35), ((await client.Item("agent.wick"))!.Int("level"), (await client.Item(Sunstone))!.Int("quantity")));
    }

    [Fact]
    public async Task The_first_milestone_in_clock_row_brings_the_spare_parts_for_level_2()
    {
        var client = await NewPlayer(new HeadStart("clock_row", "20 brass"));
        var pendulum = client.Generators[0].Id;
        var nineMore = new Tickwork.UnitPrice(500, 1.23).OfMany(1, 9);
        await client.Process(Purchase(pendulum, Clock.Now)).Ok();
        Clock.Now += 100;
        await client.Process(Collect(pendulum, Clock.Now, 50, 12_600) + Increment(pendulum, Clock.Now, 9, nineMore)).Ok();

        await client.Queued("claim_unit_target_rewards").Ok();
        var generator = await client.Lookup("idle_generator.pendulum");
        await client.Post("idle/purchase_generator_level", Field("id", generator.Id)).Ok();

        Assert.Equal(2, client.Mirror.All("generator_upgrade").Max(upgrade => upgrade.Int("level")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_goal_that_asks_for_more_levels_than_there_are_is_met_with_the_last(bool startsAgain)
    {
        const string Goal = """<upgrade_any_upgradeable id="x" kind="agent" amount="2" reward="1 brass"/>""";
        var edited = EditedContent("02_bakehouse.xml", "<goals>", "<goals>" + Goal);
        await Restart(options => options with { ContentFolder = edited });
        const string Owning = "dravella level 10, varrow level 10, wick level 10, odo level 9, 900 odo, 18000 brass";
        var client = await NewPlayer(new HeadStart("bakehouse", Owning));
        Assert.Equal(0, client.Goals[0].Int("progression"));

        await client.Post("agent/purchase_level", Field("id", (await client.Lookup("agent.odo")).Id)).Ok();
        await (startsAgain ? client.LogIn() : client.Process("")).Ok();

        Assert.Equal(2, client.Goals[0].Int("progression"));
        await client.Claim(0).Ok();
    }

    [Fact]
    public async Task A_goal_for_any_upgrade_does_not_wait_for_machines_of_other_buildings()
    {
        const string Goal = """<upgrade_any_upgradeable id="x" kind="idle_generator" amount="2" reward="1 brass"/>""";
        var edited = EditedContent("02_bakehouse.xml", "<goals>", "<goals>" + Goal);
        await Restart(options => options with { ContentFolder = edited });
        var levels = DefinitionCheck.Load(edited).Named<StageDefinition>("bakehouse")!.Rooms
            .Select(room => room.Generator.Symbol.Split('.')[1])
            .Select(machine => $"{machine} level {(machine == "night_cart" ? 9 : 10)}");
        var client = await NewPlayer(new HeadStart("bakehouse", $"{string.Join(", ", levels)}, 90 night_cart, 1300 brass"));
        Assert.Equal(0, client.Goals[0].Int("progression"));

        var last = await client.Lookup("idle_generator.night_cart");
        await client.Post("idle/purchase_generator_level", Field("id", last.Id)).Ok();
        await client.Process("").Ok();

        Assert.Contains(client.Mirror.All("generator_upgrade"), upgrade => upgrade.Int("level") == 1);
        Assert.Equal(2, client.Goals[0].Int("progression"));
    }

    private static Task<Reply> AskPrice(Client client, string path, long id) =>
        client.Send("GET", $"/game/{path}?id={id}&client_api=11&access_token={client.Token}", null, null);
}
