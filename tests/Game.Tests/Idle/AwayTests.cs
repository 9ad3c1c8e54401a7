using Engine;
using Game.Framework;
using Game.Idle;
using Game.Online.GameServer;

namespace Game.Tests.Idle;

public sealed class AwayTests : KioskGame
{
    private const double Hour = 3600;

    [Theory]
    [InlineData(false, 0, 6)]
    [InlineData(true, 0, 6)]
    [InlineData(false, 1, 2 * 2 + 4)]
    [InlineData(true, 1, 2 * 2 + 4)]
    [InlineData(true, 2, 4 * 2 + 2)]
    public void Six_hours_away_pay_double_only_while_a_boost_lasts(bool isClosed, int ads, double plainHoursPaid)
    {
        var (before, perSecond) = BeginWithBoost(ads);

        if (isClosed)
        {
            Host.Clock.Advance(TimeSpan.FromHours(6));
            Restart();
        }
        else
        {
            StayAway(6 * Hour);
        }

        Sync();
        Assert.Equal(plainHoursPaid * Hour, (Operation.ServerCurrencyAmount - before) / perSecond, tolerance: 15);
        Assert.Equal(perSecond, MothJar.payoutCurrencyPerSecond);
        Assert.Equal(6 * Hour, Assert.Single(App.Welcomes).secondsAway, tolerance: 10);
    }

    /// <summary>Three hours of play are followed by six of absence. The server hears of nothing, and an ad boosts two hours.</summary>
    [Theory]
    [InlineData(0, 3 + 6, 6)]
    [InlineData(1, 2 * 2 + 1 + 6, 6)]
    [InlineData(2, 2 * 3 + 2 * 1 + 5, 2 * 1 + 5)]
    public void After_a_power_cut_only_the_time_since_then_is_time_away(int ads, double plainHoursPaid, double plainHoursAway)
    {
        var (before, perSecond) = BeginWithBoost(ads);
        Queue.SuppressSend(true);
        Play(3 * Hour);

        Host.Clock.Advance(TimeSpan.FromHours(6));
        Restart();
        Sync();

        var welcome = Assert.Single(App.Welcomes);
        Assert.Equal(plainHoursPaid * Hour, (Operation.ServerCurrencyAmount - before) / perSecond, tolerance: 15);
        Assert.Equal(plainHoursAway * Hour, welcome.totalEarnings / perSecond, tolerance: 130);
        Assert.Equal(6 * Hour, welcome.secondsAway, tolerance: 65);
    }

    [Fact]
    public void What_is_played_under_another_account_is_time_away_for_this_one()
    {
        AutomateMothJar();
        Sync();
        var key = Platform.AccessToken!.RefreshToken;
        Platform.ClearToken();
        Restart();
        Play(Hour);

        Platform.SaveToken(Await(Platform.Auth.LoginRefreshToken(key)));
        Restart();
        Assert.Equal(Hour, Assert.Single(App.Welcomes).secondsAway, tolerance: 65);
    }

    [Fact]
    public void A_note_of_the_player_that_is_dated_ahead_pays_nothing_in_advance()
    {
        AutomateMothJar();
        Sync();
        var note = Runtime.Preferences.Keys.Single(key => key.StartsWith("player_present"));
        Runtime.Preferences.SetString(note, Runtime.Preferences.GetString(note).Replace("2026", "2027"));
        var (before, perSecond) = (Money, MothJar.payoutCurrencyPerSecond);
        Restart();
        Sync();

        Assert.Equal(before, Operation.ServerCurrencyAmount, tolerance: 15 * perSecond);
    }

    [Fact]
    public void A_boost_that_outlasts_an_absence_goes_on_after_the_next_start()
    {
        RestartWithAllAdsOpen();
        AutomateMothJar();
        var perSecond = MothJar.payoutCurrencyPerSecond;
        Operation.boostAd!.Advance();
        Sync();

        Host.Clock.Advance(TimeSpan.FromHours(1));
        Restart();
        Assert.Equal(perSecond * 2, MothJar.payoutCurrencyPerSecond);
    }

    [Fact]
    public void The_sleep_of_the_computer_is_an_absence_in_which_a_boost_ends_on_time()
    {
        RestartWithAllAdsOpen();
        AutomateMothJar();
        var (before, perSecond) = (Money, MothJar.payoutCurrencyPerSecond);
        Operation.boostAd!.Advance();

        Host.Clock.Shift(TimeSpan.FromHours(6));
        Play(1);
        Sync();

        var welcome = Assert.Single(App.Welcomes);
        Assert.Equal((2 * 2 + 4) * Hour, (Operation.ServerCurrencyAmount - before) / perSecond, tolerance: 15);
        Assert.Equal((2 * 2 + 4) * Hour, welcome.totalEarnings / perSecond, tolerance: 15);
        Assert.Equal(6 * Hour, welcome.secondsAway, tolerance: 1);
    }

    [Fact]
    public void Minimising_sends_what_is_unsent_and_stops_the_clock()
    {
        AutomateMothJar();
        Play(20);
        Host.Minimise();
        Host.Step();
        var atLeaving = Money;
        Play(20);

        Assert.Equal((atLeaving, atLeaving), (Money, Operation.ServerCurrencyAmount));
    }

    [Fact]
    public void Two_welcome_back_boosts_in_one_batch_both_count()
    {
        RestartWithAllAdsOpen();
        AutomateMothJar();
        var (before, perSecond) = (Money, MothJar.payoutCurrencyPerSecond);
        Queue.SuppressSend(true);
        for (var absence = 0; absence < 2; absence++)
        {
            var start = Money;
            StayAway(4 * Hour);
            Queue.OnReentryBoost(
                Operation.CalculateReentryBoost(new EarningsWhileAway(Money - start, 4 * (float)Hour)).potentialExtra);
        }

        var requests = RecordCommands();
        Queue.SuppressSend(false);
        Settle();

        Assert.Equal(2, Assert.Single(requests()).Split("reentry_boost").Length);
        Assert.Equal(16 * Hour, (Operation.ServerCurrencyAmount - before) / perSecond, tolerance: 15);
    }

    [Fact]
    public void A_goal_to_stay_away_counts_each_absence_once()
    {
        _ = new APIPayload($$$"""
            [{"action":"update","resource_cache":{"id":1,"resources":[
                {"id":5,"root_type":"idle_goal_archetype","full_resource_symbol":"rest","type":"Forced_Idle","amount":300}]}},
             {"action":"update","idle_goal":
                {"id":{{{Operation.Goals[0].id}}},"archetype_id":5,"goal_index":1,"progression":0,"target_progression":300}}]
            """);
        Runtime.Preferences.SetString(ForcedIdleGoal.LastPlayedKey, "unreadable");
        Simulation.SetContent(Operation);
        var (goal, requests) = (Stage.activeGoals[0]!, RecordCommands());

        StayAway(100);
        Play(50);
        Host.Clock.Shift(TimeSpan.FromSeconds(100));
        Host.Step();
        Assert.Equal((200, "3", "5m"), (Operation.Goals[0].progression, Operation.Goals[0].ProgressionLocalized,
            Operation.Goals[0].TargetProgressionLocalized));
        StayAway(150);
        Settle();

        Assert.True(goal.canClaim);
        Assert.Equal(ForcedIdleGoal.ActiveGoalState.CompletedGoals, ForcedIdleGoal.AnyActiveGoals());
        Assert.Equal(["100", "100", "150"], requests().Select(request => request.Split("[amount]=")[1][..3]));
    }

    [Fact]
    public void Minimising_while_the_game_loads_keeps_the_time_of_leaving()
    {
        ServiceManager.OnTeardown();
        ForcedIdleGoal.SaveLastPlayedPreference(onQuit: true);

        ForcedIdleGoal.SaveLastPlayedPreference(onQuit: false);

        Assert.True(Runtime.Preferences.Has(ForcedIdleGoal.LastPlayedKey));
    }

    [Fact]
    public void A_clock_that_is_set_back_does_not_stop_production_for_good()
    {
        AutomateMothJar();
        Sync();
        Host.Clock.Shift(TimeSpan.FromHours(-5));
        Restart();
        var before = Money;
        Play(10);
        Sync();

        Assert.True(Operation.ServerCurrencyAmount > before);
    }

    [Fact]
    public void A_cycle_goes_on_after_a_visit_elsewhere_when_the_clock_has_been_set_back()
    {
        AutomateMothJar();
        GiveGlim(12_000_000);
        Sync();
        Host.Clock.Shift(TimeSpan.FromMinutes(-4));
        Host.Step();
        Stage.generators[3].Buy();
        Settle();
        var before = Stage.generators[3].generatorState!.progress;

        Simulation.SetContent(Operation);
        Play(1);

        Assert.InRange(before, 0.01, 0.8);
        Assert.InRange(Stage.generators[3].generatorState!.progress, before, 0.99);
    }

    /// <summary>Leaves the player with one automated generator, and a boost of so many ads that the server knows of.</summary>
    private (double Money, double PerSecond) BeginWithBoost(int ads)
    {
        RestartWithAllAdsOpen();
        AutomateMothJar();
        var start = (Money, MothJar.payoutCurrencyPerSecond);
        for (var ad = 0; ad < ads; ad++)
            Operation.boostAd!.Advance();
        Sync();
        return start;
    }
}
