using System.Net.WebSockets;

namespace Backend.Tests;

public sealed class RealtimeTests : BackendTest
{
    [Fact]
    public async Task Only_the_owner_of_a_key_connects_and_only_to_their_own_channels()
    {
        var client = await NewPlayer();
        await Assert.ThrowsAsync<WebSocketException>(() => Listener.Connect(Backend.Address, client, key: "guess"));
        using var mine = await Listener.Connect(Backend.Address, client);
        using var theirs = await Listener.Connect(Backend.Address, await NewPlayer());

        Assert.Equal("error", (await mine.Ask("subscribe", theirs.OwnChannel)).Text("type"));
        Assert.Equal("error", (await mine.Ask("history", theirs.OwnChannel)).Text("type"));
        Assert.Equal("error", (await mine.Ask("{ not json")).Text("type"));
        Assert.Equal("connected", (await mine.Ask("subscribe", mine.OwnChannel)).Text("type"));
    }

    [Fact]
    public async Task A_broadcast_reaches_subscribers_and_stays_in_the_history()
    {
        using var listener = await Listener.Connect(Backend.Address, await NewPlayer());
        await listener.Ask("subscribe", listener.GameChannel);

        Backend.Broadcast("announcements.refresh", new { delay = 2 });
        Assert.Equal("""{"delay":2}""", (await listener.Next())["message"]!.Text("messageFull"));

        Assert.Equal("disconnected", (await listener.Ask("unsubscribe", listener.GameChannel)).Text("type"));
        Backend.Broadcast("event.phase", new { });
        var history = (await listener.Ask("history", listener.GameChannel)).List("messages");
        Assert.Equal(["announcements.refresh", "event.phase"], history.Select(entry => entry["message"]!.Text("context")));
    }

    [Fact]
    public async Task A_message_to_one_player_is_not_kept()
    {
        var client = await NewPlayer();
        using var listener = await Listener.Connect(Backend.Address, client);
        await listener.Ask("subscribe", listener.OwnChannel);

        await client.Platform("POST", "/basic/qa/publish", """{"message":"news","params":[]}""").Ok();

        Assert.Equal("news", (await listener.Next())["message"]!.Text("context"));
        Assert.Empty((await listener.Ask("history", listener.OwnChannel)).List("messages"));
    }

    [Fact]
    public async Task A_client_that_does_not_read_is_hung_up_on_before_much_waits_for_it()
    {
        using var listener = await Listener.Connect(Backend.Address, await NewPlayer());
        await listener.Ask("subscribe", listener.GameChannel);

        // The system's own buffers take some 10 MB.
        var (megabyte, count) = (new string('x', 1 << 20), 40);
        for (var number = 0; number < count; number++)
            Backend.Broadcast("news", megabyte);

        await Assert.ThrowsAsync<WebSocketException>(async () =>
        {
            for (var number = 0; number < count; number++)
                await listener.Next();
        });
    }

    [Fact]
    public async Task A_backend_hangs_up_on_its_listeners_when_it_stops_and_can_start_again_on_its_port()
    {
        var (client, address) = (await NewPlayer(), Backend.Address);
        using var listener = await Listener.Connect(address, client);
        await listener.Ask("subscribe", listener.OwnChannel);

        await Backend.DisposeAsync();
        await Restart(options => options with { Port = address.Port });

        await Assert.ThrowsAsync<WebSocketException>(listener.Next);
        await client.LogIn();
    }

    [Fact]
    public async Task The_gift_of_an_announcement_comes_once_as_a_grant()
    {
        const string Welcome = """{"announcements":["welcome","welcome"]}""";
        var client = await NewPlayer("DE");
        var feed = $"/object/announcements/{client.Id}";
        using var listener = await Listener.Connect(Backend.Address, client);
        await listener.Ask("subscribe", listener.OwnChannel);

        await client.Platform("POST", $"{feed}/claim", Welcome).Ok();
        await client.Platform("POST", $"{feed}/claim", Welcome).Refused(409);

        var grant = await listener.NextGrant();
        client.Mirror.Apply(grant.Json);
        var rewards = grant.Single("context_rewards");
        Assert.Equal(("announcements", 1), (rewards.Text("context"), rewards.Int("context_id")));
        Assert.Equal(5, (await client.Item("currency.hard_currency"))!.Int("quantity"));

        var view = Assert.Single((await client.Platform("GET", $"{feed}?scope=").Ok()).Json.List("announcements"));
        Assert.Equal(("Willkommen in der Gilde", true), (view.Text("title"), (bool)view["isClaimed"]!));
        await client.Platform("DELETE", feed, Welcome).Ok();
        Assert.Empty((await client.Platform("GET", feed).Ok()).Json.List("announcements"));
    }

    [Fact]
    public async Task An_announcement_stays_up_until_its_gift_is_taken()
    {
        var client = await NewPlayer(new HeadStart("bakehouse"));
        var feed = $"/object/announcements/{client.Id}";
        Clock.Pass(TimeSpan.FromDays(20));

        Assert.Equal(["lost_property", "welcome"], await Ids());
        await client.Platform("POST", $"{feed}/claim", """{"announcements":["lost_property"]}""").Ok();
        Assert.Equal(["welcome"], await Ids());

        async Task<IEnumerable<string>> Ids() =>
            (await client.Platform("GET", feed).Ok()).Json.List("announcements").Select(view => view.Text("id")).Order();
    }

    [Fact]
    public async Task A_grant_brings_the_progress_of_a_goal_that_counts_it()
    {
        const string Goal = """<collect_virtual_currency id="x" target="brass" amount="5" reward="1 brass"/>""";
        var edited = EditedContent("01_harbour_kiosk.xml", "<goals>", "<goals>" + Goal);
        await Restart(options => options with { ContentFolder = edited });
        var client = await NewPlayer();
        using var listener = await Listener.Connect(Backend.Address, client);
        await listener.Ask("subscribe", listener.OwnChannel);

        Backend.Give(client.Id, "currency.soft_currency", 5);

        Assert.Equal(5, (await listener.NextGrant()).Single("idle_goal").Int("progression"));
    }

    [Fact]
    public async Task What_changes_while_nobody_listens_comes_with_the_next_reply_and_only_with_that()
    {
        var client = await NewPlayer();
        Backend.Give(client.Id, "agent.wick", 1);

        var first = await client.Post("user/set_lang", "new_lang=en&").Ok();
        var second = await client.Post("user/set_lang", "new_lang=en&").Ok();

        Assert.True((bool)first.Single("character").List("collection").Single()["new"]!);
        Assert.Equal("[]", second.Text);
    }

    [Fact]
    public async Task A_later_record_of_an_item_has_a_higher_revision()
    {
        var client = await NewPlayer();
        using var listener = await Listener.Connect(Backend.Address, client);
        await listener.Ask("subscribe", listener.OwnChannel);

        Backend.Give(client.Id, "currency.soft_currency", 10);
        Backend.Give(client.Id, "currency.soft_currency", 5);

        Assert.True(await NextRevision() < await NextRevision());

        async Task<int> NextRevision() =>
            (await listener.NextGrant()).Single("character").List("wallet").Single().Int("revision");
    }

    [Fact]
    public async Task A_grant_waits_for_its_player_across_a_restart_and_then_tells_nothing_stale()
    {
        var client = await NewPlayer();
        Backend.Give(client.Id, "currency.soft_currency", 10);
        Backend.Give(client.Id, "currency.soft_currency", 5);
        Backend.Give(client.Id, "idle_content.long_dusk", 2500);
        await Restart();
        var claimed = (await client.LogIn()).Single("idle_currency_grant").Id;
        await client.Process(Command("currency_grant", ("grant_id", claimed))).Ok();

        using var listener = await Listener.Connect(Backend.Address, client);
        await listener.Ask("subscribe", listener.OwnChannel);
        Reply[] grants = [await listener.NextGrant(), await listener.NextGrant(), await listener.NextGrant()];

        Assert.Equal(15, grants[0].Single("character").List("wallet").Single().Int("quantity"));
        Assert.Empty(grants[2].All("idle_currency_grant"));
        Assert.Equal(2500, BitConverter.Int64BitsToDouble(grants[2].Single("context_rewards").List("contents").Single().Id));
        await listener.Ask("subscribe", listener.OwnChannel);
        Assert.Equal("disconnected", (await listener.Ask("unsubscribe", listener.OwnChannel)).Text("type"));
    }

    [Fact]
    public async Task A_grant_is_sent_to_every_new_subscription_until_it_is_acknowledged()
    {
        var client = await NewPlayer();
        using var first = await Listener.Connect(Backend.Address, client);
        await first.Ask("subscribe", first.OwnChannel);
        Backend.Give(client.Id, "currency.soft_currency", 10);
        await first.Next();

        using var second = await Listener.Connect(Backend.Address, client);
        await second.Ask("subscribe", second.OwnChannel);
        var again = await second.NextGrant();

        Assert.Equal(10, again.Single("character").List("wallet").Single().Int("quantity"));
        await second.Ask("subscribe", second.OwnChannel);
        Assert.Equal("disconnected", (await second.Ask("unsubscribe", second.OwnChannel)).Text("type"));
    }

    [Theory]
    [InlineData("context != 'event.phase'", "announcements.refresh")]
    [InlineData("context == 'nothing' || context == 'event.phase'", "event.phase")]
    public async Task A_filter_holds_back_the_topics_that_do_not_match(string filter, string expected)
    {
        using var listener = await Listener.Connect(Backend.Address, await NewPlayer());
        await listener.Ask($$"""{"op":"subscribe","channel":"{{listener.GameChannel}}","filter":"{{filter}}"}""");

        foreach (var topic in new[] { "event.phase", "announcements.refresh" }.OrderBy(topic => topic == expected))
            Backend.Broadcast(topic, new { });

        Assert.Equal(expected, (await listener.Next())["message"]!.Text("context"));
    }
}
