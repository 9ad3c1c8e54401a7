/*
 * Sends command batches and form requests to a running backend as a player's client would, and
 * compares the replies and the player's state with what the rules allow. The refusal tests take a
 * full login reply before and after the bad request and demand that the two are equal, so a
 * partial effect fails them. The other tests follow the balance through batches whose amounts are
 * worked out here. Time comes from a clock that the tests move by hand, so a balance, boost end or
 * payout has one exact expected value.
 */
namespace Backend.Tests;

public sealed class CommandTests : BackendTest
{
    /// <summary>
    /// Each row is the expected status and one command, written as fields parted by spaces. The
    /// capital words are filled in by the test, as the ids exist only once the players do: OWN is
    /// the generator that was bought, NEXT the player's second one, THEIRS another player's, GRANT
    /// another player's grant, and NOW the clock in whole seconds. A row may name a field twice or
    /// leave one out, since the fields are sent just as they stand.
    /// </summary>
    public static TheoryData<int, string> BadCommands => new()
    {
        { 400, "cmd=dance" },
        { 400, "generator_id=OWN" },
        { 400, "cmd=purchase time=NOW" },
        { 400, "cmd=purchase generator_id=1e3 time=NOW" },
        { 400, "cmd=purchase generator_id=99999999999999999999 time=NOW" },
        { 400, "cmd=purchase generator_id=OWN generator_id=NEXT time=NOW" },
        { 404, "cmd=automate generator_id=THEIRS time=NOW" },
        { 409, "cmd=purchase generator_id=OWN time=NOW" },
        { 409, "cmd=purchase generator_id=NEXT time=NOW" },
        { 409, "cmd=automate generator_id=OWN time=NOW" },
        { 409, "cmd=increment generator_id=NEXT time=NOW amount=1 cost=0" },
        { 400, "cmd=increment generator_id=OWN time=NOW amount=-1 cost=132" },
        { 400, "cmd=increment generator_id=OWN time=NOW amount=2000000000 cost=132" },
        { 400, "cmd=increment generator_id=OWN time=NOW amount=1 cost=-132" },
        { 409, "cmd=increment generator_id=OWN time=NOW amount=1 cost=1" },
        { 409, "cmd=increment generator_id=OWN time=NOW amount=9000 cost=1e308" },
        { 409, "cmd=increment generator_id=OWN time=NOW amount=2 cost=276" },
        { 400, "cmd=collect generator_id=OWN time=NOW client_per_collect=10 client_unit=1 count=1 payout=-10" },
        { 400, "cmd=collect generator_id=OWN time=NOW client_per_collect=10 client_unit=1 count=1 payout=NaN" },
        { 400, "cmd=collect generator_id=OWN time=NOW client_per_collect=10 client_unit=1 count=1 payout=1e999" },
        { 400, "cmd=collect generator_id=OWN time=NOW client_per_collect=Infinity client_unit=1 count=1 payout=10" },
        { 409, "cmd=collect generator_id=OWN time=NOW client_per_collect=10 client_unit=1 count=1 payout=11" },
        { 409, "cmd=collect generator_id=OWN time=NOW client_per_collect=10 client_unit=2 count=1 payout=10" },
        { 409, "cmd=collect generator_id=OWN time=NOW client_per_collect=10 client_unit=1 count=1000000 payout=1e7" },
        { 400, "cmd=collect generator_id=OWN time=1e18 client_per_collect=10 client_unit=1 count=1000000 payout=1e7" },
        { 409, "cmd=reentry_boost time=NOW payout=1000" },
        { 404, "cmd=currency_grant grant_id=GRANT" },
        { 400, "cmd=forced_idle amount=-5" },
        { 403, "cmd=cheat cheat=force_boost boost_time=NOW" },
    };

    /// <summary>
    /// A valid collect goes in front of the bad command, so a backend that applied commands one by
    /// one would leave its 10 in the balance and the last comparison would fail. The balance starts
    /// at 200, so the row with cost=276 asks for more than the 210 reached by then.
    /// </summary>
    [Theory]
    [MemberData(nameof(BadCommands))]
    public async Task A_bad_command_fails_its_whole_batch(int status, string command)
    {
        var (client, generator) = await PlayerWithAGenerator();
        var (other, theirs) = await PlayerWithAGenerator();
        // The grant has to exist and belong to the other player. The 404 then shows that ownership
        // is checked, and not just that the id is unknown.
        Backend.Give(other.Id, "idle_content.long_dusk", 1000);
        var grant = (await other.LogIn()).Single("idle_currency_grant").Id;
        var before = await client.LogIn();
        // The replacement is case-sensitive, so "grant_id" and "currency_grant" stay as they are
        // while GRANT becomes a number. Each part then turns into a field of one command:
        // "amount=2" becomes commands[][amount] with the value 2.
        var fields = command.Replace("OWN", $"{generator}").Replace("NEXT", $"{client.Generators[1].Id}")
            .Replace("THEIRS", $"{theirs}").Replace("GRANT", $"{grant}").Replace("NOW", $"{Clock.Now:F0}")
            .Split(' ').Select(field => field.Split('=')).Select(field => Field($"commands[][{field[0]}]", field[1]));
        // The row without "cmd" gets no command in front. Its lone generator_id would otherwise
        // follow the fields of the valid collect instead of standing as a command that lacks its
        // name.
        var good = command.StartsWith("cmd", StringComparison.Ordinal) ? Collect(generator, Clock.Now, 1, 10) : "";

        await client.Process(good + string.Concat(fields)).Refused(status);

        Assert.Equal(before, await client.LogIn());
    }

    /// <summary>
    /// Nearly every request here carries a collect that would pay 10 if it were let through, so the
    /// equal logins at the end show that the refusal came before any effect.
    /// </summary>
    [Fact]
    public async Task A_malformed_request_changes_nothing()
    {
        var (client, generator) = await PlayerWithAGenerator();
        var other = await NewPlayer();
        var collect = Collect(generator, Clock.Now, 1, 10);
        var before = await client.LogIn();

        await client.Post("idle/process_commands", "").Refused(400);
        // Post sends the form as given, so this one lacks the content_id.
        await client.Post("idle/process_commands", collect).Refused(400);
        await client.Post("idle/process_commands", collect + Field("content_id", other.Content.Id)).Refused(404);
        await client.Post("idle/process_commands", "%zz=%&&==&content_id=%FF%00&").Refused(400);
        // Process names the player's own content itself, so the form now holds two different
        // content ids. It must be refused rather than settled by taking one of them.
        await client.Process(collect + Field("content_id", other.Content.Id)).Refused(400);
        // These two are about size: 5,000 unknown fields beside one valid command, then 3,000
        // valid commands in one batch.
        await client.Process(collect + string.Concat(Enumerable.Range(0, 5000).Select(index => Field($"f{index}", 1))))
            .Refused(400);
        await client.Process(string.Concat(Enumerable.Repeat(collect, 3000))).Refused(400);
        // Queued sends the commands along with another action. When that action fails, the collect
        // that travels with it must not be kept either.
        await client.Queued("claim_goal", Field("goal_id", other.Goals[0].Id) + collect).Refused(404);
        await client.Queued("claim_unit_target_rewards", Field("generator_id", other.Generators[0].Id) + collect).Refused(404);
        await client.Queued("ascend", "score=-1&" + collect).Refused(400);
        await client.Queued("ascend", "score=1&" + collect).Refused(409);
        await client.Queued("ascend", "score=1&force=true&" + collect).Refused(403);
        await client.Queued("no_such_thing", collect).Refused(404);
        // An unknown action is also recorded as a fault by the backend. The entry is taken out
        // here and compared word for word.
        Assert.Equal(["Nothing answers POST \"/game/idle/no_such_thing\"."], TakeFaults());

        Assert.Equal(before, await client.LogIn());
    }

    /// <summary>
    /// The expected sum is built beside the commands with the same floating-point steps that the
    /// backend must take, and compared without a tolerance. Adding in another order, or leaving out
    /// the compensation, can change the last bits and fail this.
    /// </summary>
    [Fact]
    public async Task The_balance_is_the_compensated_sum_of_the_commands_in_their_order_to_the_last_bit()
    {
        var (client, generator) = await PlayerWithAGenerator();
        // The fixed seed gives the same amounts in every run.
        var dice = new Random(5);
        for (var batch = 0; batch < 20; batch++)
        {
            // The collects count from the time before the jump. The jump makes room for 400
            // commands of 1,000 cycles at 2 seconds each, 800,000 seconds in all, which is over
            // nine days, so the token is renewed before the batch is sent.
            var start = Clock.Now;
            Clock.Now += 400 * 1000 * 2;
            await client.RenewToken();

            // Written out, so that a change of the shared arithmetic shows here as the break of the protocol that it is.
            var (sum, compensation, commands) = (client.Balance, 0.0, "");
            for (var i = 0; i < 400; i++)
            {
                // Every seventh command changes the balance by 0 but still goes through the steps
                // below, where it can fold the pending compensation into the sum. The other
                // amounts lie below 10,000 and reach down to millionths, so that small ones lose
                // digits against a large balance.
                var change = i % 7 == 6 ? 0 : dice.NextDouble() * Math.Pow(10, dice.Next(-6, 5));
                commands += change == 0 ? Command("forced_idle", ("amount", 1)) : Collect(generator, start, 1000, change);
                // The compensation holds what the last addition rounded away, with its sign
                // turned. With a sum of 1e16 and a change of 1, the total stays 1e16 and the
                // compensation becomes -1; the next change of 1 is then added as 2 and gives 1e16
                // + 2. The tuple below reads the old sum before it is replaced, so the two results
                // must be assigned together.
                var corrected = change - compensation;
                var total = sum + corrected;
                (compensation, sum) = (total - sum - corrected, total);
            }

            var reply = await client.Process(commands).Ok();

            // Both the balance in the reply and the one that the client keeps must match. The next
            // batch starts from the client's balance with a compensation of 0.
            Assert.Equal(sum, reply.CheckedCurrency);
            Assert.Equal(sum, client.Balance);
        }
    }

    [Fact]
    public async Task Grants_and_time_skips_are_paid_by_a_command_and_deleted_in_its_reply()
    {
        var (client, generator) = await PlayerWithAGenerator();
        await client.Claim(0).Ok();
        // Automating spends what the claim and the collect have brought, down to a balance of 0.
        // The total below is therefore just 36,000 from the skip and 7 from the grant.
        await client.Process(Collect(generator, Clock.Now, 15, 300) + Automate(generator, Clock.Now)).Ok();
        Backend.Give(client.Id, "time_skip.short_nap", 1);
        Backend.Give(client.Id, "idle_content.long_dusk", 7);
        var login = await client.LogIn();
        var (skip, grant) = (login.Single("time_skip"), login.Single("idle_currency_grant"));
        Assert.Equal((0, 36_000), (client.Balance, skip.Number("currency_amount")));

        var claim =
            Command("time_skip") + Field("commands[][time_skip_id", skip.Id) + Command("currency_grant", ("grant_id", grant.Id));
        var reply = await client.Process(claim).Ok();

        Assert.Equal(36_007, reply.CheckedCurrency);
        // The reply has to list both items as deleted, as this is how the client learns that they
        // are used up.
        Assert.Equal(
            (skip.Id, grant.Id), (reply.Single("time_skip", "delete").Id, reply.Single("idle_currency_grant", "delete").Id));
        Clock.Now++;
        await client.Process(claim).Refused(404);
    }

    /// <summary>
    /// After the boost is advanced, one cycle may pay 20 where it paid 10 before, within the same
    /// batch. The order matters: the second collect is accepted because the advance stands in front
    /// of it.
    /// </summary>
    [Fact]
    public async Task A_boost_grows_to_its_cap_and_raises_what_is_believed()
    {
        await OpenAllAds();
        var (client, generator) = await PlayerWithAGenerator();
        var advance = Command("advance_boost", ("time", "1800000000,0"));

        await client.Process(Collect(generator, Clock.Now, 1, 10) + advance + Collect(generator, Clock.Now, 1, 20)).Ok();
        Assert.Equal(Clock.Now + 7_200, client.Content["boost"]!.Number("end_at"));

        // One advance adds 7,200 seconds. Four would make 28,800, but the end stays at 14,400 from
        // now, so advances past the cap are accepted without adding time.
        await client.Process(advance + advance + advance).Ok();
        Assert.Equal(Clock.Now + 14_400, client.Content["boost"]!.Number("end_at"));
    }

    [Fact]
    public async Task Earnings_are_doubled_by_a_reentry_boost_only_once()
    {
        await OpenAllAds();
        var (client, generator) = await PlayerWithAGenerator();
        var boost = Command("reentry_boost", ("time", Clock.Now), ("payout", 100));

        // The balance goes from 200 to 300 by the collect and to 400 by the boost, which pays the
        // same 100 once more. The boost must follow the collect whose earnings it doubles.
        Assert.Equal(400, (await client.Process(Collect(generator, Clock.Now, 10, 100) + boost).Ok()).CheckedCurrency);
        await client.Process(boost).Refused(409);
    }
}
