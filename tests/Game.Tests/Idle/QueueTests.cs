using System.Globalization;
using System.Text.RegularExpressions;
using Game.Idle;
using Game.Online.GameServer;

namespace Game.Tests.Idle;

public sealed class QueueTests : KioskGame
{
    [Fact]
    public void Neighbouring_commands_of_one_kind_are_merged_and_written_in_any_culture()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        GiveGlim(100_000);
        var requests = RecordCommands();
        MothJar.Buy();
        KettleLamp.Buy();
        MothJar.IncrementGeneratorUnit(1);
        MothJar.IncrementGeneratorUnit(2);
        KettleLamp.IncrementGeneratorUnit(1);
        MothJar.IncrementGeneratorUnit(1);
        Play(1);
        Assert.Empty(requests());
        Settle();

        var batch = Assert.Single(requests());
        Assert.Equal(["purchase", "purchase", "increment", "increment", "increment"], Values(batch, "cmd"));
        Assert.Equal(["3", "1", "1"], Values(batch, "amount"));
        Assert.DoesNotContain(',', batch);
    }

    [Fact]
    public void Automated_collections_wait_for_another_reason_to_send_and_then_go_first()
    {
        AutomateMothJar();
        var requests = RecordCommands();
        Play(60);
        Assert.Empty(requests());

        MothJar.IncrementGeneratorUnit(1);
        Settle();
        Assert.Equal(["collect", "increment"], Values(requests()[0], "cmd")[..2]);
    }

    [Fact]
    public void One_request_may_wait_and_takes_along_what_was_done_meanwhile()
    {
        var (requests, answered) = (RecordCommands(), new List<string>());
        Send(() => answered.Add("first"));
        Send(() => answered.Add("second"));
        var refusal = Assert.Throws<InvalidOperationException>(() => Send(() => answered.Add("third")));
        MothJar.Buy();
        Settle();

        Assert.Equal("Multiple delayed sends not supported.", refusal.Message);
        Assert.Equal(["first", "second"], answered);
        Assert.Equal([[], ["purchase"]], requests().Select(request => Values(request, "cmd")));
    }

    [Fact]
    public void Switching_the_operation_cancels_a_waiting_request()
    {
        var isCancelled = false;
        Send();
        Send(onCancel: () => isCancelled = true);

        Simulation.SetContent(Operation);

        Assert.True(isCancelled);
    }

    [Theory]
    [InlineData(-100, false)]
    [InlineData(300 * 1e-11, false)]
    [InlineData(300 * 1e-9, true)]
    public void The_local_amount_is_raised_freely_but_lowered_only_by_a_rounding_error(double drift, bool isDesync)
    {
        var isCancelled = false;
        Simulation.CurrencyManager.AddCurrencyAmount(Content.CurrencyId, drift);
        Send();
        Send(onCancel: () => isCancelled = true);
        Settle();

        Assert.Equal((isDesync ? 300 + drift : 300, isDesync), (Money, isCancelled));
        Assert.Equal(isDesync ? ["The books do not agree"] : [], Dialogs.Select(dialog => dialog.Title));
        Assert.Equal(isDesync ? 1 : 0, TakeErrors().Count(error => error.StartsWith("Currency Check: actual: 300 ")));
        Dialogs.Clear();
    }

    [Fact]
    public void Rounding_that_is_left_over_from_spending_a_fortune_is_no_desync()
    {
        GiveGlim(8701);
        KettleLamp.Buy();
        Simulation.CurrencyManager.AddCurrencyAmount(Content.CurrencyId, 1e-9);
        Settle();

        Assert.Equal(1, Money);
    }

    [Fact]
    public void After_a_lost_batch_nothing_more_is_sent_and_the_restart_recovers_the_earnings()
    {
        AutomateMothJar();
        var (before, perSecond) = (Money, MothJar.payoutCurrencyPerSecond);
        Play(100);
        BeRefused();
        var requests = RecordCommands();
        Play(10);
        StayAway(0);
        Play(10);
        Assert.Empty(requests());

        var dialog = Assert.Single(Dialogs);
        Assert.StartsWith("Your count and Dravella’s", dialog.Text);
        Assert.Equal(Game.Framework.ServiceManager.OnTeardown, dialog.Confirm);
        Dialogs.Clear();
        TakeErrors();
        Restart();
        Assert.Equal(122, (Money - before) / perSecond, tolerance: 6);
    }

    [Fact]
    public void A_request_that_waited_behind_a_lost_one_does_not_cost_the_lost_earnings()
    {
        AutomateMothJar();
        var (before, perSecond, isAnswered) = (Money, MothJar.payoutCurrencyPerSecond, false);
        Play(100);
        Queue.SuppressSend(true);
        Queue.OnPurchaseGenerator(Operation.Generators[0].id, cost: 0);
        Send();
        Send(() => isAnswered = true);
        Play(10);
        Queue.SuppressSend(false);
        Play(2);
        Assert.True(isAnswered);

        TakeErrors();
        Restart();
        Assert.Equal(114, (Money - before) / perSecond, tolerance: 6);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(900)]
    public void What_is_done_while_the_line_is_down_is_entered_when_it_returns(double seconds)
    {
        AutomateMothJar();
        GiveGlim(1_000_000);
        StopBackend();
        for (var unit = 0; unit < 10; unit++)
        {
            MothJar.IncrementGeneratorUnit(1);
            Play(seconds / 10);
        }
        StartBackend();
        Settle();
        TakeErrors();

        var money = Money;
        Restart();
        Assert.Equal(11, MothJar.generatorSavedData.generatorUnit);
        Assert.Equal(0, (Money - money) / MothJar.payoutCurrencyPerSecond, tolerance: 6);
    }

    [Fact]
    public void A_clock_that_the_server_does_not_believe_is_named_as_the_fault()
    {
        var isAnswered = false;
        var ahead = FormattableString.Invariant($"{IdleControllerQueue.Timestamp + 301}");
        Queue.SendWhenReady(
            NetMsg.Post("idle/process_commands").Param("commands[][cmd]", "purchase")
                .Param("commands[][generator_id]", Operation.Generators[0].id).Param("commands[][time]", ahead),
            onSuccess: null,
            response =>
            {
                isAnswered = true;
                IdleControllerQueue.HandleErrorAndRestart(response, unlockUI: false);
            },
            onCancel: null,
            ignoreCurrencyCheck: false);
        Host.RunUntil(() => isAnswered);

        Assert.Equal("Your clock is off", Assert.Single(Dialogs).Title);
        Dialogs.Clear();
        TakeErrors();
    }

    [Fact]
    public void A_refused_batch_is_explained_in_the_players_words()
    {
        MothJar.Buy();
        Settle();
        BeRefused();

        var dialog = Assert.Single(Dialogs);
        Assert.Equal("What you did last was not entered.", dialog.Text.Split("\n\n")[^1]);
        Dialogs.Clear();
        TakeErrors();
    }

    /// <summary>Buys once more what has been bought.</summary>
    private void BeRefused()
    {
        Queue.OnPurchaseGenerator(Operation.Generators[0].id, cost: 0);
        Settle();
    }

    private static string[] Values(string request, string field) =>
        [.. Regex.Matches(request, $@"\[{field}\]=([^&]*)").Select(match => match.Groups[1].Value)];

    private void Send(Action? onSuccess = null, Action? onCancel = null) => Queue.SendWhenReady(
        NetMsg.Post("idle/process_commands"), _ => onSuccess?.Invoke(), null, onCancel, ignoreCurrencyCheck: false);
}
