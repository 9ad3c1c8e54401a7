namespace Backend.Tests;

public sealed class RewardTests : BackendTest
{
    private const string Brass = "currency.soft_currency";
    private const string Kiosk = "01_harbour_kiosk.xml";

    [Fact]
    public async Task A_claim_counts_the_commands_that_it_carries_and_puts_up_the_next_goal()
    {
        var client = await NewPlayer();
        var (goal, first) = (client.Goals[0].Id, client.Goals[0].Long("archetype_id"));
        await client.Claim(0).Refused(409);

        var reply = await client.Claim(0, Purchase(client.Generators[0].Id, Clock.Now)).Ok();

        var wick = (await client.Item("agent.wick"))!;
        Assert.Equal(200, reply.CheckedCurrency);
        Assert.Equal(wick.Id, reply.Single("claim_goal_results").List("rewards").Single().Long("resource_id"));
        Assert.Equal((1, 0, true), (wick.Int("level"), wick.Int("quantity"), (bool)wick["new"]!));
        Assert.Equal((goal, 1), (client.Goals[0].Id, client.Goals[0].Int("goal_index")));
        Assert.NotEqual(first, client.Goals[0].Long("archetype_id"));
        await client.Claim(0).Refused(409);
    }

    [Fact]
    public async Task A_repeated_claim_does_not_take_the_next_goal_of_its_slot_though_that_is_met()
    {
        const string First = """<get_total_generator_units id="3.2" amount="15" reward="10 brass"/>""";
        const string Next = """<get_total_generator_units id="next" amount="16" reward="10 brass"/>""";
        const string Last = """<dynamic_collect_idle_currency id="last" seconds="60" reward="1 brass"/>""";
        var edited = EditedContent(Kiosk, First, First + Next + Last);
        await Restart(options => options with { ContentFolder = edited });
        var (client, generator) = await PlayerWithAGenerator();
        Clock.Now += 2000;
        await client.Process(
            Collect(generator, Clock.Now, 1000, 10_000) + Increment(generator, Clock.Now, 15, Price(1, 15))).Ok();

        Assert.Equal(await client.Claim(2).Ok(), await client.Again(() => client.Claim(2)));
        Assert.Equal(1, client.Goals[2].Int("goal_index"));
        Clock.Now++;
        await client.Claim(2).Ok();

        // The third asks for 60 seconds of what 16 units make at their first milestone: 19,200, as a round figure.
        Assert.Equal((2, 19_000), (client.Goals[2].Int("goal_index"), client.Goals[2].Int("target_progression")));
    }

    [Fact]
    public async Task Milestone_rewards_of_one_kind_come_as_one()
    {
        var edited = EditedContent(Kiosk, "<milestone reward=\"15 brass\"/>", "<milestone agent_shards=\"3\"/>");
        await Restart(options => options with { ContentFolder = edited });
        var (client, generator) = await PlayerWithAGenerator();
        Clock.Now += 200_000;
        await client.Process(
            Collect(generator, Clock.Now, 100_000, 1e6) + Increment(generator, Clock.Now, 24, Price(1, 24))).Ok();

        var reply = await client.Queued("claim_unit_target_rewards").Ok();

        Assert.Equal([5 + 3], reply.Single("unit_target_rewards").List("rewards").Select(each => each.Int("quantity")));
    }

    [Fact]
    public async Task Milestone_rewards_wait_until_they_are_claimed()
    {
        var (client, generator) = await PlayerWithAGenerator();
        Clock.Now += 200_000;
        await client.Process(
            Collect(generator, Clock.Now, 100_000, 1e6) + Increment(generator, Clock.Now, 24, Price(1, 24))).Ok();
        Assert.Equal((2, 2), (client.Content.Int("pending_unit_target_rewards"), client.Generators[0].Int("pending_rewards")));
        Assert.DoesNotContain("pending", (await client.Process(Collect(generator, Clock.Now + 1, 1, 10)).Ok()).Text);

        var reply = await client.Queued("claim_unit_target_rewards", Field("content_id", client.Content.Id)).Ok();

        Assert.Equal([5, 15], reply.Single("unit_target_rewards").List("rewards").Select(reward => reward.Int("quantity")));
        Assert.Equal((0, 0), (client.Content.Int("pending_unit_target_rewards"), client.Generators[0].Int("pending_rewards")));
        Assert.Empty((await client.Queued("claim_unit_target_rewards").Ok()).Single("unit_target_rewards").List("rewards"));
    }

    [Theory]
    [InlineData(0, 10, 10)]
    [InlineData(149, 10, 10)]
    [InlineData(150, 20, 20)]
    [InlineData(599, 40, 40)]
    [InlineData(600, 90, 100)]
    [InlineData(899, 90, 100)]
    [InlineData(900, 190, 210)]
    [InlineData(int.MaxValue, 190, 210)]
    public async Task A_fight_pays_the_highest_tier_that_its_score_has_reached_and_no_other(int score, int least, int most)
    {
        await Restart(options => options with { AllowCheats = true });
        var client = await NewPlayer();

        await client.Queued("ascend", $"score={score}&force=true&").Ok();

        Assert.InRange((await client.Item(Brass))!.Int("quantity"), least, most);
    }

    [Fact]
    public async Task An_ascension_checks_the_old_balance_pays_what_is_owed_and_begins_anew()
    {
        await Restart(options => options with { AllowCheats = true });
        var (client, generator) = await PlayerWithAGenerator();
        var oldGoals = client.Goals.Select(goal => goal.Id).ToList();
        Clock.Now += 1200;
        var commands = Collect(generator, Clock.Now, 600, 6000) + Increment(generator, Clock.Now, 9, Price(1, 9));

        var reply = await client.Queued("ascend", "score=349&force=true&" + commands).Ok();

        Assert.Equal(6200 - Price(1, 9), reply.CheckedCurrency);
        Assert.Equal(
            (1, 600, 6000), (client.Content.Int("stage_index"), client.Balance, client.Content.Number("currency_earned")));
        Assert.Equal([20, 1, 2, 5, 1, 5, 5], reply.Single("ascend_results").List("rewards").Select(reward => reward.Int("quantity")));
        Assert.Empty(client.Goals.Select(goal => goal.Id).Intersect(oldGoals));
        await client.Process(Collect(generator, Clock.Now, 1, 10)).Refused(404);
    }

    [Fact]
    public async Task A_lamp_pays_for_the_goals_that_are_met_what_claiming_each_would_have_paid()
    {
        await Restart(options => options with { AllowCheats = true });
        var start = new HeadStart("harbour_kiosk_again") { IsAutomated = true, Goals = "3.12" };
        var (careful, hurried) = (await NewPlayer(start), await NewPlayer());

        // The third slot wants 300 brass, of which the goals of the first bring the last.
        foreach (var client in (Client[])[careful, hurried])
            Backend.Give(client.Id, Brass, 200);
        foreach (var slot in (int[])[0, 2])
        {
            while ((await careful.Claim(slot)).Status == 200)
                Clock.Now++;
        }
        Assert.Equal([6, 0, 2], careful.Goals.Select(goal => goal.Int("goal_index")));

        await careful.Queued("ascend", "score=0&force=true&").Ok();
        var rewards = (await hurried.Queued("ascend", "score=0&force=true&").Ok()).Single("ascend_results").List("rewards");

        Assert.Equal(Possessions(careful), Possessions(hurried));
        var brass = rewards.Where(reward => reward.Long("resource_id") == rewards[0].Long("resource_id"));
        Assert.Equal(120 + 60 + 60, brass.Sum(reward => reward.Int("quantity")));

        static string[] Possessions(Client client) =>
            [.. new[] { "currency", "agent" }.SelectMany(client.Mirror.All).Select(item => $"{item.Id} {item["quantity"]}")];
    }

    /// <summary>The client may claim such a goal all the same, since it may have seen the boost.</summary>
    [Fact]
    public async Task A_lamp_does_not_pay_for_an_income_that_only_a_boost_would_bring()
    {
        var edited = EditedContent(
            "07_harbour_kiosk_again.xml", "amount=\"5000\" reward=\"240 brass\"", "amount=\"900\" reward=\"1 feather\"");
        await Restart(options => options with { AllowCheats = true, ContentFolder = edited });
        var client = await NewPlayer(new HeadStart("harbour_kiosk_again") { IsAutomated = true, Goals = "3.11" });
        await client.Process(Command("cheat", ("cheat", "force_boost"), ("boost_time", Clock.Now - 1))).Ok();
        Assert.Equal(461.9, client.Goals[2].Number("progression"));

        await client.Queued("ascend", "score=0&force=true&").Ok();

        Assert.Null(await client.Item("material.feather"));
    }

    [Fact]
    public async Task A_member_who_was_left_behind_joins_with_a_milestone_of_the_machine_that_needs_them()
    {
        await Restart(options => options with { AllowCheats = true });
        var client = await NewPlayer(new HeadStart("clock_row") { Goals = "1.8" });
        for (var lamp = 0; lamp < 3; lamp++)
            await client.Queued("ascend", "score=0&force=true&").Ok();
        Assert.Null(await client.Item("agent.grum"));

        var (wickFoundry, cost) = (client.Generators[0].Id, new Tickwork.UnitPrice(3000, 1.22).OfMany(1, 9));
        await client.Process(Purchase(wickFoundry, Clock.Now)).Ok();
        Clock.Now += 400;
        await client.Process(Collect(wickFoundry, Clock.Now, 100, 100 * 6400) + Increment(wickFoundry, Clock.Now, 9, cost)).Ok();
        await client.Queued("claim_unit_target_rewards").Ok();

        Assert.Equal(1, (await client.Item("agent.grum"))!.Int("level"));
    }

    [Fact]
    public async Task A_level_takes_its_whole_price_or_nothing()
    {
        var client = await NewPlayer();
        var (wick, coat) = ((await client.Lookup("agent.wick")).Id, (await client.Lookup("costume.coat_that_fits")).Id);
        await client.Post("agent/purchase_level", Field("id", wick)).Refused(409);
        await client.Post("agent/purchase_level", Field("id", coat)).Refused(404);
        Backend.Give(client.Id, "agent.wick", 12);
        await client.Post("agent/purchase_level", Field("id", wick)).Refused(409);
        Backend.Give(client.Id, Brass, 255);
        await client.Post("agent/purchase_costume_level", Field("id", coat)).Refused(409);
        await client.Post("agent/equip_costume", Field("id", wick) + Field("costume_id", coat)).Refused(409);
        Backend.Give(client.Id, "material.button", 3);

        await client.Post("agent/purchase_level", Field("id", wick)).Ok();
        await client.Post("agent/purchase_costume_level", Field("id", coat)).Ok();
        await client.Post("agent/equip_costume", Field("id", wick) + Field("costume_id", coat)).Ok();

        var agent = client.Mirror["agent", wick]!;
        Assert.Equal((2, 1, coat), (agent.Int("level"), agent.Int("quantity"), agent.Long("equipped_costume_id")));
        Assert.Equal(5, (await client.Item(Brass))!.Int("quantity"));
        Assert.Equal(0, (await client.Item("material.button"))!.Int("quantity"));
    }

    [Fact]
    public async Task An_outfit_that_was_sewn_before_it_was_given_pays_its_fee_back()
    {
        var client = await NewPlayer(new HeadStart("clock_row", "paper_captain level 1"));

        Backend.Give(client.Id, "costume.paper_captain", 1);
        await client.LogIn();

        Assert.Equal(300, (await client.Item(Brass))!.Int("quantity"));
    }
}
