namespace Backend.Tests;

/// <summary>The first generator makes 10 in a cycle of 2 seconds.</summary>
public sealed class PaidTimeTests : BackendTest
{
    private const double Day = 24 * 3600;
    private const double TenYears = 3650 * Day;
    private const int CyclesADay = 43_200;

    [Fact]
    public async Task A_client_is_paid_a_few_minutes_ahead_and_once_however_it_asks()
    {
        var (client, generator) = await PlayerWithAGenerator();
        string FiveMinutes() => Collect(generator, Clock.Now, 150, 1500);

        await client.Process(Collect(generator, Clock.Now, CyclesADay, CyclesADay * 10)).Refused(409);
        await client.Process(FiveMinutes() + FiveMinutes()).Refused(409);
        await client.Process(FiveMinutes()).Ok();
        Clock.Now++;
        await client.Process(FiveMinutes()).Refused(409);
        await client.LogIn();
        await client.Process(FiveMinutes()).Refused(409);

        Clock.Now += Day;
        await client.Process(Collect(generator, Clock.Now, CyclesADay, CyclesADay * 10)).Ok();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(36_000)]
    public async Task Hours_before_a_purchase_are_not_paid_at_the_rate_after_it(double dated)
    {
        var (client, generator) = await PlayerWithAGenerator();
        var second = client.Generators[1].Id;
        Clock.Now += 1000;
        await client.Process(Collect(generator, Clock.Now, 500, 5000)).Ok();
        var start = Clock.Now;
        Clock.Now += 36_000;
        var time = dated == 0 ? 0 : start + dated;

        await client.Process(
            Increment(generator, time, 9, Price(1, 9))
            + Collect(generator, Clock.Now, 18_000, 1_800_000, units: 10)).Refused(409);
        await client.Process(Purchase(second, time) + Collect(second, Clock.Now, 6000, 6000)).Refused(409);
        await client.Process(
            Collect(generator, Clock.Now, 18_000, 180_000) + Increment(generator, Clock.Now, 9, Price(1, 9))
            + Collect(generator, Clock.Now, 1, 100, units: 10)).Ok();
    }

    /// <summary>The computer may sleep while a batch is under way.</summary>
    [Fact]
    public async Task What_was_bought_while_a_batch_waited_for_the_line_has_produced_since()
    {
        var (client, generator) = await PlayerWithAGenerator();
        Clock.Now += 100;
        var sent = Clock.Now;
        Clock.Now += 36_000;

        await client.Process(Collect(generator, sent, 50, 500)).Ok();
        await client.Process(
            Increment(generator, sent + 1, 1, Price(1, 1)) + Collect(generator, Clock.Now, 17_990, 359_800, units: 2)).Ok();
    }

    [Fact]
    public async Task Money_that_was_given_now_buys_nothing_that_has_produced_for_hours()
    {
        var (client, generator) = await PlayerWithAGenerator();
        var start = Clock.Now;
        Clock.Now += 36_000;
        Backend.Give(client.Id, "idle_content.long_dusk", 5000);
        var grant = (await client.Process("").Ok()).Single("idle_currency_grant").Id;

        await client.Process(
            Command("currency_grant", ("grant_id", grant)) + Increment(generator, start + 1, 9, Price(1, 9))
            + Collect(generator, Clock.Now, 18_000, 1_800_000, units: 10)).Refused(409);
    }

    [Fact]
    public async Task The_first_money_of_a_building_buys_nothing_from_before_it_began()
    {
        await Restart(options => options with { AllowCheats = true });
        var (client, _) = await PlayerWithAGenerator();
        var start = Clock.Now;
        Clock.Now += 36_000;
        await client.Queued("ascend", "score=0&force=true&").Ok();

        var generator = client.Generators[0].Id;
        await client.Process(Purchase(generator, start + 1) + Collect(generator, Clock.Now, 5000, 5000)).Refused(409);
        await client.Process(Purchase(generator, start + 1)).Ok();
    }

    [Fact]
    public async Task Commands_dated_long_ago_or_far_ahead_win_no_time()
    {
        await OpenAllAds();
        var (client, generator) = await PlayerWithAGenerator();
        var other = await NewPlayer();
        var late = other.Generators[0].Id;

        await client.Process(Collect(generator, 0, 0, 0) + Collect(generator, Clock.Now, 8e8, 8e9)).Refused(409);
        await other.Process(Purchase(late, 0) + Collect(late, Clock.Now, 8e8, 8e9)).Refused(409);
        await client.Process(Collect(generator, Clock.Now + 300 * Day, 1, 10)).Refused(400);
        await client.Process(Command("advance_boost", ("time", Clock.Now + 300 * Day))).Refused(400);
    }

    [Fact]
    public async Task A_log_in_ends_the_batches_of_the_session_before()
    {
        var (client, generator) = await PlayerWithAGenerator();
        var second = Stranger();
        second.Token = client.Token;
        await second.LogIn();

        await client.Process(Collect(generator, Clock.Now, 1, 10)).Refused(409, "OtherSessionError");
        await second.Process(Collect(generator, Clock.Now, 1, 10)).Ok();
    }

    [Theory]
    [InlineData("agent/purchase_level")]
    [InlineData("agent/purchase_costume_level_for_hard_currency")]
    [InlineData("idle/purchase_generator_level")]
    [InlineData("resource/purchase_direct")]
    [InlineData("trade/execute")]
    [InlineData("trade/dismiss")]
    public async Task A_client_pays_no_price_and_answers_no_offer_once_another_has_logged_in(string path)
    {
        var client = await NewPlayer();
        var second = Stranger();
        second.Token = client.Token;
        await second.LogIn();

        await client.Post(path, "").Refused(409, "OtherSessionError");
        await second.Post(path, "").Refused(400, "InvalidRequestError");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Putting_a_clock_right_that_was_ten_years_slow_is_no_time_away(bool isPutRightDuringPlay)
    {
        var (client, generator) = await PlayerWithAGenerator();
        var then = Clock.Now;
        Clock.Now -= TenYears;
        await client.LogIn();

        Clock.Now = then + 3600;
        if (isPutRightDuringPlay)
            await client.Process(Collect(generator, Clock.Now, TenYears / 2, TenYears * 5)).Refused(409);
        await client.LogIn();

        Assert.Equal(then, client.Generators[0].Number("last_collected_at"));
    }

    [Theory]
    [InlineData(600, true)]
    [InlineData(600, false)]
    [InlineData(TenYears, true)]
    public async Task A_clock_that_was_set_back_costs_none_of_the_days_that_were_owed_before(double setBack, bool logsInAgain)
    {
        var (client, generator) = await PlayerWithAGenerator();
        var then = Clock.Now;
        Clock.Now += 3 * Day;
        await client.LogIn();
        Clock.Now -= setBack;
        await client.LogIn();

        Clock.Now = then + 4 * Day;
        if (logsInAgain)
            await client.LogIn();

        Assert.Equal(then, client.Generators[0].Number("last_collected_at"));
        await client.Process(Collect(generator, Clock.Now, 4 * CyclesADay, 40 * CyclesADay)).Ok();
    }

    [Fact]
    public async Task After_a_start_with_a_clock_a_year_fast_time_away_is_paid_as_ever()
    {
        var (client, generator) = await PlayerWithAGenerator();
        var then = Clock.Now;
        Clock.Now += 365 * Day;
        await client.RenewToken();
        await client.Process(Collect(generator, Clock.Now, 1, 10)).Ok();
        Clock.Now = then;
        await client.LogIn();

        Clock.Now += 20 * Day;
        await client.LogIn();

        Assert.Equal(20 * Day, GameTime - client.Generators[0].Number("last_collected_at"), tolerance: 1);
        await client.Process(Collect(generator, GameTime, 20 * CyclesADay, 200 * CyclesADay)).Ok();
    }

    /// <summary>Between two starts, the computer's clock is set by so many days, or the player is away for them.</summary>
    [Theory]
    [InlineData(0, new[] { -2.0, 2 })]
    [InlineData(0, new[] { -3650.0, 3650 })]
    [InlineData(0, new[] { -3650.0, 3649.9, 0.1 })]
    [InlineData(0, new[] { -0.1, 0.1, -0.1, 0.1 })]
    [InlineData(20 + 1, new[] { 20.0, -20, 18, 3 })]
    [InlineData(20 + 8, new[] { 20.0, -20, 8 })]
    [InlineData(0.3, new[] { -365.0, 0.3, 364.7 })]
    [InlineData(400, new[] { 365.0, -365, -2, 2, 400 })]
    public async Task No_order_of_wrong_clocks_locks_anybody_out_or_pays_a_day_twice(double daysPaid, double[] daysSet)
    {
        var (client, generator) = await PlayerWithAGenerator();
        foreach (var days in daysSet)
        {
            Clock.Now += days * Day;
            await Restart();
            await client.SignInAgain();

            // What the game collects as it starts, and after a minute of play.
            var cycles = Math.Floor((GameTime - client.Generators[0].Number("last_collected_at")) / 2) + 30;
            Clock.Pass(TimeSpan.FromMinutes(1));
            await client.Process(Collect(generator, GameTime, cycles, cycles * 10)).Ok();
        }

        var minutes = (client.Balance - 200) / 10 * 2 / 60;
        Assert.Equal(daysPaid * 24 * 60 + daysSet.Length, minutes, tolerance: 5);
    }
}
