using System.Net;
using System.Net.Http.Headers;

namespace Backend.Tests;

public sealed class PlatformTests : BackendTest
{
    [Fact]
    public async Task What_belongs_to_another_player_is_refused()
    {
        var (client, other) = (await NewPlayer(), (await NewPlayer()).Id);
        string[] calls =
        [
            $"GET /object/announcements/{other}", $"POST /object/announcements/{other}/claim",
            $"GET /object/event-players/{other}",
            $"POST /object/calendars/{other}/claim?id=first_week", $"PUT /object/leaderboards/b/entry?id={other}&score=1",
            $"GET /basic/stats/client/batch?objectIds=client.private.player.{other}",
            $"POST /object/stats/client.public.player.{other}/client/stringlist",
            $"POST /object/stats/game.public.player.{client.Id}/client/stringlist",
        ];

        foreach (var call in calls.Select(call => call.Split(' ')))
            await client.Platform(call[0], call[1], "{}").Refused(403);
    }

    [Fact]
    public async Task Stats_are_written_whole_or_not_at_all_and_every_asked_player_is_answered()
    {
        var client = await NewPlayer();
        var path = $"/object/stats/client.public.player.{client.Id}/client/stringlist";
        await client.Platform("POST", path, """{"set":[{"k":"os","v":"old"},{"k":"os","v":"'); DROP TABLE stats; --"}]}""").Ok();
        string[] bodies = ["", "[]", "null", "{}", """{"set":null}""", """{"set":[{"k":"os","v":"lost"},null]}"""];
        foreach (var malformed in bodies)
            await client.Platform("POST", path, malformed).Refused(400);

        var asked = $"client.public.player.{client.Id},game.public.player.99";
        var reply = await client.Platform("GET", $"/basic/stats/client/batch?objectIds={asked}").Ok();

        var results = reply.Json.List("results");
        Assert.Equal([client.Id, 99], results.Select(result => result.Id));
        Assert.Equal("'); DROP TABLE stats; --", Assert.Single(results[0].List("stats")).Text("v"));
    }

    [Fact]
    public async Task A_board_shows_its_window_and_the_outlier()
    {
        var players = new List<Client>();
        foreach (var score in new[] { "5", "1E%2B30", "7", "6" })
        {
            players.Add(await NewPlayer());
            await players[^1].Platform("PUT", $"/object/leaderboards/b/entry?id={players[^1].Id}&score={score}").Ok();
        }

        var last = players[0];
        await last.Platform("PUT", $"/object/leaderboards/b/entry?id={last.Id}&score=NaN").Refused(400);

        Assert.Equal([(1, 1e30), (2, 7), (4, 5)], await Rows($"view?from=0&max=2&outlier={last.Id}"));
        Assert.Equal([(2, 7), (3, 6), (4, 5)], await Rows($"view?from=0&max=3&focus={players[3].Id}"));
        Assert.Equal([(4, 5)], await Rows($"ranks?ids={last.Id},99"));

        async Task<(int, double)[]> Rows(string query) =>
        [
            .. (await last.Platform("GET", $"/object/leaderboards/b/{query}").Ok()).Json["lb"]!.List("rankings")
                .Select(row => (row.Int("rank"), row.Number("score"))),
        ];
    }

    [Fact]
    public async Task Presence_is_the_time_of_the_last_heartbeat()
    {
        var client = await NewPlayer();
        await client.Platform("POST", "/basic/session/heartbeat").Ok();

        var statuses = (await client.Platform("GET", $"/presence/bulk?gts={client.Id}&gts=99").Ok()).Json.List("statuses");

        Assert.Equal(Clock.Now, Assert.Single(statuses).Number("heartbeat"));
    }

    [Fact]
    public async Task A_calendar_gives_one_day_a_day()
    {
        var client = await NewPlayer();
        var claim = $"/object/calendars/{client.Id}/claim?id=first_week";
        await client.Platform("POST", claim).Ok();
        Clock.Now += 86_000;
        await client.Platform("POST", claim).Refused(409);

        var calendar = (await client.Platform("GET", $"/object/calendars/{client.Id}?scope=first_week").Ok())
            .Json.List("calendars").Single();
        Assert.Equal((1, 400), (calendar.Int("nextIndex"), calendar.Int("nextClaimSeconds")));

        Clock.Now += 400;
        await client.Platform("POST", claim).Ok();
    }

    [Fact]
    public async Task The_content_server_gives_ranges_of_its_files_and_nothing_outside_them()
    {
        var bundles = Directory.CreateDirectory(Path.Combine(Folder, "bundles", "hd")).Parent!.FullName;
        await File.WriteAllTextAsync(Path.Combine(bundles, "hd", "rooms"), "0123456789", Cancellation);
        await Restart(options => options with { BundleFolder = bundles });
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        http.DefaultRequestHeaders.Range = new RangeHeaderValue(3, 5);

        using var response = await http.GetAsync($"{Backend.ContentAddress}hd/rooms", Cancellation);

        Assert.Equal(HttpStatusCode.PartialContent, response.StatusCode);
        Assert.Equal("345", await response.Content.ReadAsStringAsync(Cancellation));
        string[] outside = ["hd/none", "hd", "..%2Fdata%2Fbackend.db", "..%5Cdata%5Cbackend.db", "%2E%2E/data/backend.db"];
        foreach (var path in outside)
            await Stranger().Platform("GET", $"/content/{path}").Refused(404);
    }

    [Fact]
    public void It_listens_on_loopback_only() => Assert.Equal("127.0.0.1", Backend.Address.Host);
}
