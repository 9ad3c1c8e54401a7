namespace Backend.Tests;

/// <summary>The first generator makes 10 in a cycle of 2 seconds.</summary>
public sealed class PaidTimeTests : BackendTest
{
    private const double Day = 24 * 3600;
    private const double TenYears = 3650 * Day;
    private const int CyclesADay = 43_200;

    [Fact]
    public async Task The_allowance_is_paid_once_however_it_is_asked_for()
    {
        var (client, generator) = await PlayerWithAGenerator();
        string ADay() => Collect(generator, Clock.Now, CyclesADay, CyclesADay * 10);

        await client.Process(ADay() + ADay()).Refused(409);
        await client.Process(ADay()).Ok();
        Clock.Now++;
        await client.Process(ADay()).Refused(409);
        await client.LogIn();
        await client.Process(ADay()).Refused(409);

        Clock.Now += Day;
        await client.Process(ADay()).Ok();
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
            await client.Process(Collect(generator, Clock.Now, TenYears / 2, TenYears * 5)).Refused(400);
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

        Assert.Equal(then, client.Generators[0].Number("last_collected_at"));
        await client.Process(Collect(generator, Clock.Now, 20 * CyclesADay, 200 * CyclesADay)).Ok();
    }
}
