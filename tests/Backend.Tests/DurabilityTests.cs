/*
 * Tests that what the backend has answered stays true through repeated, late and simultaneous
 * requests, restarts, a killed process, a clock set back and edited content. The tests set the
 * client's request id by hand to repeat a request or to make a new one. They then log in again,
 * because the balance and items that the client holds are only as new as its last reply. Amounts
 * are chosen so that a lost, doubled or halved batch shows in the final balance.
 */
using System.Diagnostics;

namespace Backend.Tests;

public sealed class DurabilityTests : BackendTest
{
    /// <summary>
    /// The tuple is evaluated from left to right, so 101 is done before 102. After the restart the
    /// reply to 102 must come from what was stored, while 101 is older than the last batch and is
    /// refused instead of being paid again.
    /// </summary>
    [Fact]
    public async Task A_repeated_request_gets_the_first_reply_and_does_nothing_also_after_a_restart()
    {
        var (client, generator) = await PlayerWithAGenerator();
        var (_, last) = (await Collect3("game.101").Ok(), await Collect3("game.102").Ok());
        var state = await client.LogIn();
        await Restart();

        Assert.Equal((last, last), (await Collect3("game.102"), await Collect3("game.102")));
        await Collect3("game.101").Refused(409, "OutdatedRequestError");
        Assert.Equal(state, await client.LogIn());

        Task<Reply> Collect3(string requestId)
        {
            client.RequestId = requestId;
            return client.Process(Collect(generator, Clock.Now, 3, 30));
        }
    }

    /// <summary>
    /// A late repeat gets its old reply, which puts an outdated item back into the client. The
    /// backend's own state is not touched, and the next reply has to carry the item as it really
    /// is.
    /// </summary>
    [Fact]
    public async Task What_a_late_repeat_revives_in_the_client_is_put_right_by_the_next_reply()
    {
        var client = await NewPlayer();
        Backend.Give(client.Id, "agent.wick", 1);
        Backend.Give(client.Id, "costume.coat_that_fits", 1);
        await client.LogIn();
        var (wick, coat) = ((await client.Lookup("agent.wick")).Id, (await client.Lookup("costume.coat_that_fits")).Id);

        var dressed = await Wear("game.1001", coat);
        var plain = await Wear("game.1002", costume: 0);
        Assert.NotEqual(dressed, plain);
        Assert.Equal(dressed, await Wear("game.1001", coat));

        // The batch is empty, so nothing in it changes the agent. The client is still put right,
        // which shows that the correction does not depend on a command.
        client.RequestId = "game.1003";
        await client.Process("").Ok();
        Assert.Equal(plain, await Look());

        async Task<string> Wear(string requestId, long costume)
        {
            client.RequestId = requestId;
            await client.Post("agent/equip_costume", Field("id", wick) + Field("costume_id", costume)).Ok();
            return await Look();
        }

        // Reads the client's copy, not the backend's, since it is the copy that the old reply
        // spoils.
        async Task<string> Look() => (await client.Item("agent.wick"))!.ToJsonString();
    }

    /// <summary>
    /// The 99 batches with the numbers 101 to 199 pay 10 each, so the balance ends at 200 + 990 =
    /// 1,190. Paying the first one again would make it 1,200.
    /// </summary>
    [Fact]
    public async Task A_batch_that_is_repeated_when_its_reply_has_long_been_forgotten_is_refused()
    {
        var (client, generator) = await PlayerWithAGenerator();
        for (var number = 101; number < 200; number++)
            await Collect1(number).Ok();

        await Collect1(101).Refused(409, "OutdatedRequestError");
        await client.LogIn();
        Assert.Equal(200 + 99 * 10, client.Balance);

        Task<Reply> Collect1(int number)
        {
            client.RequestId = $"game.{number}";
            return client.Process(Collect(generator, Clock.Now + number, 1, 10));
        }
    }

    /// <summary>
    /// Without an id a repeat could not be told from a second request, so changes are turned away
    /// with a message that names the method and path. Logging in still works.
    /// </summary>
    [Fact]
    public async Task Whatever_may_change_something_is_refused_by_name_without_a_request_id()
    {
        var client = await NewPlayer();
        client.RequestId = "";

        Assert.Contains("POST /game/idle/claim_goal needs", (await client.Claim(0).Refused(400)).Text);
        Assert.Contains("DELETE /game/user/delete_account needs", (await client.Delete("delete_account").Refused(400)).Text);
        Assert.Contains("PUT /tag/my needs", (await client.Platform("PUT", "/tag/my?alias=x").Refused(400)).Text);
        await client.LogIn();
    }

    /// <summary>
    /// The client may not have seen the first reply, so the same request id still gets it, even
    /// after a restart. The same token with a new id is refused, as the account is gone.
    /// </summary>
    [Fact]
    public async Task A_deletion_that_is_repeated_is_told_as_done_and_nothing_else_is_open_to_the_old_token()
    {
        var client = await NewPlayer();
        client.RequestId = "game.101";
        var deletion = await client.Delete("delete_account").Ok();
        await Restart();

        Assert.Equal(deletion, await client.Delete("delete_account"));
        client.RequestId = "game.102";
        await client.Delete("delete_account").Refused(401, "InvalidTokenError");
    }

    /// <summary>
    /// The agent starts at level 1 and two different ids buy two levels, which gives 3. If the
    /// repeat had bought as well, it would be 4. The gifts cover more than one purchase, so the
    /// repeat is not stopped by a lack of means.
    /// </summary>
    [Fact]
    public async Task A_purchase_that_is_repeated_under_its_request_id_buys_once_and_another_id_buys_again()
    {
        var client = await NewPlayer();
        Backend.Give(client.Id, "agent.wick", 500);
        Backend.Give(client.Id, "currency.soft_currency", 5000);
        var wick = Field("id", (await client.Lookup("agent.wick")).Id);

        client.RequestId = "first";
        Assert.Equal(await client.Post("agent/purchase_level", wick).Ok(), await client.Post("agent/purchase_level", wick));
        client.RequestId = "second";
        await client.Post("agent/purchase_level", wick).Ok();

        await client.LogIn();
        Assert.Equal(3, (await client.Item("agent.wick"))!.Int("level"));
    }

    /// <summary>
    /// How many of the 60 succeed depends on the order in which they arrive, so the balance is
    /// checked against the number of 200 replies: with 57 it must be 770. A refused batch must have
    /// paid nothing.
    /// </summary>
    [Fact]
    public async Task Requests_at_the_same_time_are_each_counted_once()
    {
        var (client, generator) = await PlayerWithAGenerator();

        var replies = await Task.WhenAll(Enumerable.Range(0, 60).Select(index =>
            client.Queued("process_commands", Collect(generator, Clock.Now + index, 1, 10), isReplyLost: true)));

        // Of two that overtake each other, the older one is refused.
        var counted = replies.Count(reply => reply.Status == 200);
        Assert.All(replies, reply => Assert.True(reply.Status == 200 || reply.Text.Contains("OutdatedRequestError")));
        await client.LogIn();
        Assert.Equal(200 + counted * 10, client.Balance);
    }

    [Fact]
    public async Task A_process_that_is_killed_under_load_keeps_every_batch_that_it_answered_and_no_half_of_one()
    {
        // A separate process is needed because killing it must not end the test. Port 0 lets the
        // system pick a free one, and the address is then read from the last word of the first
        // line that the process prints.
        using var process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Backend"))
        {
            ArgumentList = { "--port", "0", "--data", Path.Combine(Folder, "killed") },
            RedirectStandardOutput = true,
        })!;
        var answered = 0;
        // The other process runs on the system's time, so the client's clock has to start there
        // too.
        var realClock = new ManualClock { Now = TimeProvider.System.GetUtcNow().ToUnixTimeSeconds() };
        // The client asks for the address through a function, so the same client can be pointed at
        // the second backend later.
        Uri address = null!;
        using var client = new Client(() => address, realClock);
        try
        {
            address = new Uri((await process.StandardOutput.ReadLineAsync(Cancellation))!.Split(' ')[^1]);
            await client.SignUp();
            await client.LogIn();
            var generator = client.Generators[0].Id;
            await client.Process(Purchase(generator, realClock.Now)).Ok();
            await Assert.ThrowsAnyAsync<HttpRequestException>(async () =>
            {
                // Parts of a cycle: a second has not enough whole ones for a load.
                for (; ; answered++)
                {
                    // The text of the command is made once and repeated 100 times, so a batch has
                    // one time and the next is a second later. A batch pays 100 × 0.125 = 12.5,
                    // and these amounts add up without rounding.
                    var sending = client.Process(
                        string.Concat(Enumerable.Repeat(Collect(generator, realClock.Now++, 0.0125, 0.125), 100)));
                    // The batch is already on its way when the process is killed, so it may be
                    // stored, lost or even answered. The loop ends when a request fails.
                    if (answered == 30)
                        process.Kill();
                    await sending.Ok();
                }
            });
        }
        finally
        {
            // Also ends the process if the test failed earlier. The wait matters, since the next
            // backend opens the same data folder.
            process.Kill();
            await process.WaitForExitAsync(Cancellation);
        }

        await Restart(options => options with { DataFolder = Path.Combine(Folder, "killed"), Clock = realClock });
        address = Backend.Address;
        await client.LogIn();
        // The batch in flight may have been stored without its reply arriving, so one more than
        // was answered is allowed. With 30 answered the balance is 575 or 587.5; half a batch
        // would give a fraction and fail.
        Assert.Contains((client.Balance - 200) / 12.5, new double[] { answered, answered + 1 });
    }

    /// <summary>
    /// After three days back and 200 seconds forward, just the 200 seconds may count. They hold 100
    /// cycles of 2 seconds, which pay 1,000 on top of 200, and the boost and both ads have 200
    /// seconds less to run. Times are compared with GameTime, as the plain clock now lies before
    /// the purchase.
    /// </summary>
    [Fact]
    public async Task After_the_clock_is_set_back_play_goes_on_and_nothing_waits_for_the_old_time()
    {
        await OpenAllAds();
        var (client, generator) = await PlayerWithAGenerator();
        await client.Process(Command("advance_boost", ("time", Clock.Now))).Ok();
        await client.Post("idle/collect_ad", Field("content_id", client.Content.Id)).Ok();
        Clock.Now -= TimeSpan.FromDays(3).TotalSeconds;
        Clock.Pass(TimeSpan.FromSeconds(200));

        await client.Process(Collect(generator, GameTime, 100, 1000)).Ok();
        await client.LogIn();

        Assert.Equal(1200, client.Balance);
        Assert.Equal(GameTime, client.Generators[0].Number("last_collected_at"), tolerance: 0.01);
        Assert.Equal(GameTime + 7200 - 200, client.Content["boost"]!.Number("end_at"), tolerance: 0.01);
        Assert.Equal(300 - 200, client.Content["floating_ad"]!.Number("respawn_in"), tolerance: 0.01);
        Assert.Equal(600 - 200, client.Content["direct_reward_ad"]!.Number("respawn_in"), tolerance: 0.01);
    }

    /// <summary>
    /// Two cycles are collected before the goal's amount is edited from 3. With 1 the progress is
    /// cut to 1 and the claim succeeds; with 7 it stays at 2 and the claim gets 409.
    /// </summary>
    [Theory]
    [InlineData(1, 200)]
    [InlineData(7, 409)]
    public async Task A_goal_that_is_up_takes_an_edited_amount(int amount, int statusOfClaim)
    {
        var (client, generator) = await PlayerWithAGenerator();
        await client.Process(Collect(generator, Clock.Now, 2, 20)).Ok();

        var edited = EditedContent("01_harbour_kiosk.xml", "amount=\"3\"", $"amount=\"{amount}\"");
        await Restart(options => options with { ContentFolder = edited });
        await client.LogIn();

        Assert.Equal(amount, client.Goals[1].Number("target_progression"));
        Assert.Equal(Math.Min(2, amount), client.Goals[1].Number("progression"));
        Assert.Equal(statusOfClaim, (await client.Claim(1)).Status);
    }

    /// <summary>
    /// Cheats are allowed so that the goals of the first slot can be claimed by force, one after
    /// another, until the slot shows an archetype of 0 and has no more to offer.
    /// </summary>
    [Fact]
    public async Task A_goal_that_is_added_to_a_finished_slot_comes_up_and_the_stage_goes_on()
    {
        await Restart(options => options with { AllowCheats = true });
        var (client, _) = await PlayerWithAGenerator();
        for (; client.Goals[0].Number("archetype_id") != 0; Clock.Now++)
            await client.Claim(0, "force=true&").Ok();

        var edited = EditedContent(
            "01_harbour_kiosk.xml", "</goals>", """<spend_idle_currency id="x" amount="77" reward="1 brass"/></goals>""");
        await Restart(options => options with { ContentFolder = edited });
        await client.LogIn();

        // The added goal must appear in the slot that was used up, and the generator must still
        // have its one unit, so the edit has not started the stage afresh.
        Assert.Equal((1, 77), (client.Generators[0].Int("unit"), client.Goals[0].Int("target_progression")));
    }
}
