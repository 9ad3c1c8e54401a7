namespace Backend.Tests;

public sealed class EventTests : BackendTest
{
    private const double Hour = 3600, Day = 24 * Hour, Week = 7 * Day;
    private const int Edition = 3000;
    private const double Start = Edition * Week + 12 * Hour, End = Start + 4 * Day;
    private const string Race = "regatta_3000";

    private static readonly HeadStart Qualified = new("glasshouse") { Events = HeadStartEvents.Recurring };

    /// <remarks>
    /// The time until the start is rounded up, and that until the end down. A moment has passed before the backend looks at it.
    /// </remarks>
    [Theory]
    [InlineData(Start - 1, Race, "announce", 1)]
    [InlineData(Start, Race, "main", 4 * Day - 1)]
    [InlineData(End - Day - 1, Race, "main", Day)]
    [InlineData(End - 23 * Hour, "regatta_3001", "announce", 3 * Day + 23 * Hour)]
    [InlineData(Start + 5000 * Week + 0.5, "regatta_8000", "main", 4 * Day - 1)]
    public async Task On_any_date_a_player_who_qualifies_finds_a_race(double now, string id, string phase, double seconds)
    {
        Clock.Now = now;
        var running = (await Feed(await NewPlayer(Qualified))).List("running").Single();

        Assert.Equal((id, phase), (running.Text("id"), running["currentPhase"]!.Text("name")));
        Assert.Equal(seconds, running.Number("secondsRemaining"), tolerance: 0.01);
    }

    [Fact]
    public async Task Only_the_running_race_can_be_entered_and_only_after_the_starter_event()
    {
        Clock.Now = Start;
        var beginner = await NewPlayer(Qualified with { Events = HeadStartEvents.All });
        Assert.Empty((await Feed(beginner)).List("running"));
        await Ask(beginner, "event/enter", Field("id", Race)).Refused(409);

        var player = await NewPlayer(Qualified);
        await Ask(player, "event/enter", Field("id", "regatta_3001")).Refused(409);
        await Ask(player, "event/enter", Field("id", "regatta_2999")).Refused(409);
        await Ask(player, "event/enter", Field("id", "regatta_03000")).Refused(404);
        await Ask(player, "pseudo_event/enter").Refused(409);
    }

    [Fact]
    public async Task Before_its_start_nobody_has_a_score_in_a_race()
    {
        Clock.Now = Start;
        var board = await Board(await NewPlayer(Qualified), "regatta_3001");

        Assert.All(board.List("rankings"), row => Assert.Equal(0, row.Number("score")));
    }

    [Fact]
    public async Task An_event_resets_no_member_of_the_guild_who_founds_it()
    {
        await Restart(options => options with
        {
            ContentFolder = EditedContent("the_moorings.xml", "<operation ", "<operation founders=\"odo\" "),
        });
        Clock.Now = Start;
        var player = await NewPlayer(Qualified with { Owning = "odo level 3" });
        await Enter(player);

        Assert.Equal(3, (await player.Item("agent.odo"))!.Int("level"));
    }

    [Fact]
    public async Task The_errands_that_an_events_shop_leads_to_are_there()
    {
        Clock.Now = Start;
        var player = await NewPlayer(Qualified);
        await Ask(player, "event/enter", Field("id", Race)).Ok();

        var board = await player.Send("GET", $"/game/errands/list?access_token={player.Token}", null, null).Ok();

        Assert.NotEmpty(board.Single("errands").AsArray());
    }

    [Fact]
    public async Task Rivals_follow_the_seed_alone()
    {
        Clock.Now = 12 * Hour + 2 * Day;
        var folder = Path.Combine(Folder, "early");
        await Restart(options => options with { DataFolder = folder });
        var player = await NewPlayer();
        var before = await Board(player, "regatta_0");
        await Restart(options => options with { DataFolder = folder, Seed = 99 });

        Assert.Equal(Names(before), Names(await Board(player, "regatta_0")));
        Assert.Equal(39, before.List("rankings").Count(row => Stat(row, "alias").EndsWith(" (town)")));
        Assert.Equal(2.373650e13, before.List("rankings").Single(row => row.Long("gt") == -1).Number("score"), tolerance: 1e7);

        static IEnumerable<(long, string)> Names(JsonNode board) =>
            board.List("rankings").Select(row => (row.Long("gt"), Stat(row, "alias")));
    }

    [Fact]
    public async Task Accounts_rank_among_the_rivals_by_what_the_server_has_counted()
    {
        Clock.Now = Start;
        var (idle, busy, tied) = (await NewPlayer(Qualified), await NewPlayer(Qualified), await NewPlayer(Qualified));
        await Enter(idle);
        await Automate(busy, await Enter(busy));
        Clock.Now += 60;
        await Enter(tied);
        await busy.Post("user/set_player_name", "new_name=Odo&").Ok();
        await idle.Platform("PUT", $"/object/leaderboards/{Race}/entry?id={idle.Id}&score=1e30").Refused(403);

        Clock.Now = End - 1;
        var rows = (await Board(idle, Race)).List("rankings");
        Assert.Equal([busy.Id, idle.Id, tied.Id], rows.TakeLast(3).Select(row => row.Long("gt")));
        Assert.Equal(
            ("Odo", "12", $"Lamplighter {idle.Id}"), (Stat(rows[39], "alias"), Stat(rows[39], "v"), Stat(rows[40], "alias")));
        Assert.Equal([1, 2, 42], (await Board(tied, Race, max: 2)).List("rankings").Select(row => row.Long("rank")));

        // Nobody has to be there at the end.
        Clock.Now = End + 3 * Week;
        var final = (await Board(idle, Race)).List("rankings")[39];
        var done = (await Feed(busy)).List("done").Single();
        Assert.Equal((40, 400 + 12 * 4 * Day), (done.Long("rank"), done.Number("score")));
        Assert.Equal((done.Number("score"), "0"), (final.Number("score"), Stat(final, "v")));
    }

    [Fact]
    public async Task The_final_rank_picks_the_prize()
    {
        await Restart(options => options with
        {
            ContentFolder = EditedContent("regatta_calendar.xml", "exponent=\"11\"", "exponent=\"0.01\""),
        });
        Clock.Now = Start;
        var player = await NewPlayer(Qualified);
        var content = await Enter(player);
        await Automate(player, content);
        Backend.Give(player.Id, "currency.event_soft_currency", 5000);
        Clock.Now = End;

        var view = (await Claim(player).Ok()).Json["view"]!;
        await player.LogIn();
        Assert.InRange(view.Long("rank"), 31, 39);
        Assert.Equal(31, view.List("rankRewards").Single(prize => (bool)prize["claimed"]!).Number("min"));
        Assert.Equal(50 + 50 + 300, (await player.Item("currency.soft_currency"))!.Int("quantity"));
        Assert.Null(await player.Item("agent.quill_sailor"));
    }

    [Fact]
    public async Task Commands_that_come_after_the_end_change_the_balance_but_not_the_score()
    {
        Clock.Now = End - Day - 1;
        var player = await NewPlayer(Qualified);
        Clock.Now++;
        var content = await Enter(player);
        await Automate(player, content);
        await Claim(player).Refused(409);

        Clock.Now = End + 100;
        var late = Collect(content.List("generators")[0].Id, Clock.Now, count: 43_250, payout: 43_250 * 24);
        Assert.Equal(100 + 43_250 * 24, (await Ask(player, "idle/process_commands", late, content).Ok()).CheckedCurrency);
        Assert.Equal(400 + 12 * Day, (await Feed(player)).List("done").Single().Number("score"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(Day / 2)]
    public async Task Commands_that_are_dated_back_add_nothing_to_the_score(double cycles)
    {
        Clock.Now = End - Day - 1;
        var player = await NewPlayer(Qualified);
        Clock.Now++;
        var content = await Enter(player);
        var generator = content.List("generators")[0].Id;
        var firstGoal = Field("goal_id", content.List("goals")[0].Id);
        await Ask(player, "idle/claim_goal", firstGoal + Purchase(generator, time: 1), content).Ok();

        Clock.Now = End - 1;
        var commands = Collect(generator, 1, count: 17 + cycles, payout: 400 + 24 * cycles) + Commands.Automate(generator, 1);
        await Ask(player, "idle/process_commands", commands, content).Ok();
        Clock.Now = End;

        Assert.InRange((await Feed(player)).List("done").Single().Number("score"), 12 * Day, 12 * (Day + 400));
    }

    [Fact]
    public async Task A_claimed_race_neither_returns_nor_pays_again_when_the_clock_is_set_back()
    {
        Clock.Now = Start;
        var player = await NewPlayer(Qualified);
        await Enter(player);
        Clock.Now = End;
        await Claim(player).Ok();
        await Claim(player).Refused(409);

        Clock.Now = Start + Hour;
        await player.LogIn();
        Assert.Equal("regatta_3001", (await Feed(player)).List("running").Single().Text("id"));
        await Ask(player, "event/enter", Field("id", Race)).Refused(409);
    }

    [Theory]
    [InlineData(2 * Hour)]
    [InlineData(3650 * Day)]
    public async Task One_start_with_a_clock_that_was_set_back_ends_no_event(double seconds)
    {
        Clock.Now = Start;
        var player = await NewPlayer(Qualified with { Events = HeadStartEvents.All });
        await Ask(player, "pseudo_event/enter").Ok();
        var racer = await NewPlayer(Qualified);
        await Enter(racer);

        foreach (var change in (double[])[-seconds, seconds])
        {
            Clock.Now += change;
            await Restart();
            await player.SignInAgain();
            await racer.SignInAgain();
            Assert.Equal(2 * Day, Starter(player)!.Number("end_in"), tolerance: 2);
            Assert.Equal((Race, "main"), await RunningRace());
        }

        async Task<(string, string)> RunningRace()
        {
            var race = (await Feed(racer)).List("running").Single();
            return (race.Text("id"), race["currentPhase"]!.Text("name"));
        }
    }

    [Fact]
    public async Task Upgrades_and_spending_in_an_event_count_from_the_entry()
    {
        Clock.Now = Start;
        await Restart(options => options with { AllowCheats = true });
        var player = await NewPlayer(Qualified);
        var content = await Enter(player);
        Backend.Give(player.Id, "agent.quill_sailor", 11);
        Backend.Give(player.Id, "collector.curio_banjo", 3);
        Backend.Give(player.Id, "currency.event_soft_currency", 999);
        await player.Post("agent/purchase_collector_level", Field("id", (await player.Lookup("collector.curio_banjo")).Id)).Ok();

        // Spend 100 lanterns; then raise a member of the crew, which a curio is not.
        Assert.Equal(60, (await Skip(slot: 2)).Number("progression"));
        await Skip(slot: 1);
        Assert.Equal(0, (await Skip(slot: 1)).Number("progression"));
        var raised = await player.Post("agent/purchase_level", Field("id", (await player.Lookup("agent.quill_sailor")).Id)).Ok();
        Assert.Equal([1, 100], raised.All("idle_goal").Select(goal => goal.Number("progression")));

        async Task<JsonNode> Skip(int slot)
        {
            Clock.Now++;
            var id = content.List("goals")[slot].Id;
            await Ask(player, "idle/claim_goal", Field("goal_id", id) + "force=true&", content).Ok();
            return player.Mirror["idle_goal", id]!;
        }
    }

    [Fact]
    public async Task A_collector_pays_once_for_each_filling_and_needs_no_longer_after_the_clock_was_set_back()
    {
        Clock.Now = Start + Day;
        var player = await NewPlayer(Qualified);
        await Enter(player);
        Backend.Give(player.Id, "collector.curio_banjo", 1);
        var banjo = Field("id", (await player.Lookup("collector.curio_banjo")).Id);

        await player.Post("agent/claim_collector_rewards", banjo).Ok();
        Clock.Now -= Hour;
        await player.LogIn();
        Clock.Pass(TimeSpan.FromSeconds(1798));
        await player.Post("agent/claim_collector_rewards", banjo).Refused(409);
        Clock.Pass(TimeSpan.FromSeconds(2));
        await player.Post("agent/claim_collector_rewards", banjo).Ok();
    }

    [Fact]
    public async Task After_the_end_no_collector_pays_and_nothing_is_raised_or_traded()
    {
        Clock.Now = Start;
        var player = await NewPlayer(Qualified with { Owning = "50 sunstone" });
        var content = await Enter(player);
        Backend.Give(player.Id, "collector.curio_banjo", 3);
        Backend.Give(player.Id, "agent.sable_airmail", 1);
        Backend.Give(player.Id, "currency.event_soft_currency", 999);
        var banjo = Field("id", (await player.Lookup("collector.curio_banjo")).Id);

        Clock.Now = End;

        await player.Post("agent/claim_collector_rewards", banjo).Refused(410);
        await player.Post("agent/purchase_collector_level", banjo).Refused(410);
        await player.Post("agent/purchase_collector_level_for_hard_currency", banjo + "price=50&").Refused(410);
        await player.Post("trade/execute", Field("id", content.Id) + "index=0&").Refused(410);
    }

    [Theory]
    [InlineData("clock_row", "1.10", false)]
    [InlineData("clock_row", "1.11", true)]
    [InlineData("glasshouse", "", true)]
    public async Task The_starter_event_opens_with_its_goal_or_with_the_next_stage(string stage, string goals, bool isOpen)
    {
        var player = await NewPlayer(new HeadStart(stage) { Goals = goals, Events = HeadStartEvents.All });

        Assert.Equal(isOpen, Starter(player) is not null);
    }

    [Fact]
    public async Task The_starter_event_is_offered_until_it_is_entered_also_without_a_new_log_in()
    {
        var player = await NewPlayer(Qualified with { Events = HeadStartEvents.All });
        Clock.Now += Day;
        await player.LogIn();
        Assert.Equal(Day, Starter(player)!.Number("end_in"), tolerance: 0.01);

        // The client's count may be a little ahead.
        Clock.Now += Day - 1;
        await player.Post("pseudo_event/remove_unstarted", "").Ok();
        Assert.Equal(2 * Day, Starter(player)!.Number("end_in"), tolerance: 0.01);

        Clock.Now += 5 * Day;
        await player.LogIn();
        Assert.Equal(2 * Day, Starter(player)!.Number("end_in"), tolerance: 0.01);
    }

    [Fact]
    public async Task The_starter_event_ends_a_quarter_of_an_hour_after_its_last_threshold()
    {
        var player = await NewPlayer(Qualified with { Events = HeadStartEvents.All });
        var content =
            (await Ask(player, "pseudo_event/enter").Ok()).All("idle_content").Single(each => each["goals"] is not null);
        Assert.Equal(2 * Day, Starter(player)!.Number("end_in"), tolerance: 0.01);
        Clock.Now++;
        await Ask(player, "pseudo_event/enter").Ok();

        await Restart(options => options with
        {
            ContentFolder = EditedContent("market_square.xml", "payout=\"12\"", "payout=\"1e12\""),
        });
        var machine = content.List("generators")[0].Id;
        var commands = Purchase(machine, Clock.Now) + Collect(machine, Clock.Now + 2, count: 1, payout: 1e12);
        await Ask(player, "idle/process_commands", commands, content).Ok();
        Assert.Equal(900, Starter(player)!.Number("end_in"), tolerance: 0.01);
        await player.Post("pseudo_event/claim", "").Refused(409);

        Clock.Now += 900;
        var prizes = (await player.Post("pseudo_event/claim", "").Ok()).Single("rewards").AsArray();
        Assert.Equal([30 + 100, 5, 2, 5 + 10, 3, 12], prizes.Select(prize => prize!.Int("quantity")));
        await player.Post("pseudo_event/claim", "").Refused(404);
        Assert.Single((await Feed(player)).List("running"));
    }

    private static JsonNode? Starter(Client client) => client.Mirror["character", client.Id]!["pseudo_event"];

    private static string Stat(JsonNode row, string name) =>
        row.List("stats").Single(stat => stat.Text("name") == name).Text("value");

    private static async Task<JsonNode> Feed(Client client) =>
        (await client.Platform("GET", $"/object/event-players/{client.Id}").Ok()).Json;

    private static Task<Reply> Claim(Client client) =>
        client.Platform("POST", $"/object/event-players/{client.Id}/claim?eventId={Race}");

    private static async Task<JsonNode> Board(Client client, string id, int max = 200) =>
        (await client.Platform("GET", $"/object/leaderboards/{id}/view?from=0&max={max}&outlier={client.Id}").Ok()).Json["lb"]!;

    /// <summary>A request through the command queue of an operation: by default the main one.</summary>
    private Task<Reply> Ask(Client client, string path, string form = "", JsonNode? content = null)
    {
        content ??= client.Mirror["character", client.Id]!["main_content"]!;
        return client.Post(path, form + Field("time", Clock.Now) + Field("content_id", content.Id));
    }

    private async Task<JsonNode> Enter(Client client)
    {
        var reply = await Ask(client, "event/enter", Field("id", Race)).Ok();
        return client.Mirror["idle_content", (long)reply.Single("content_id")]!;
    }

    /// <summary>Earns 400 by hand, and has the first generator make 12 a second from now on.</summary>
    private async Task Automate(Client client, JsonNode content)
    {
        var generator = content.List("generators")[0].Id;
        var firstGoal = Field("goal_id", content.List("goals")[0].Id);
        await Ask(client, "idle/claim_goal", firstGoal + Purchase(generator, Clock.Now), content).Ok();
        var commands = Collect(generator, Clock.Now, count: 17, payout: 400) + Commands.Automate(generator, Clock.Now);
        await Ask(client, "idle/process_commands", commands, content).Ok();
    }
}
