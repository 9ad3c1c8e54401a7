using System.Net;
using System.Text.RegularExpressions;

namespace Backend.Tests;

public sealed class NoticeboardTests : BackendTest, IDisposable
{
    private readonly HttpClient _browser = new(new SocketsHttpHandler { UseProxy = false });

    [Fact]
    public async Task A_code_signs_once_within_five_minutes_and_never_by_being_looked_at()
    {
        var client = await NewPlayer();
        var late = await Invitation(client);
        Clock.Now += 301;
        Assert.Equal(HttpStatusCode.Gone, (await Get(late)).StatusCode);
        Assert.Equal(HttpStatusCode.Gone, await Sign(late));

        var page = await Invitation(client);
        Assert.DoesNotContain(client.Token!, page);
        Assert.Equal(HttpStatusCode.OK, (await Get(page)).StatusCode);
        Assert.Equal("401", ReasonOf(await Pin(client, "Too early")));

        Assert.Equal(HttpStatusCode.OK, await Sign(page));
        Assert.Equal(HttpStatusCode.Gone, await Sign(page));
        await Pin(client, "Signed").Ok();
    }

    [Fact]
    public async Task A_refused_post_names_its_reason_first_and_pays_nothing()
    {
        var client = await SignedPlayer("glasshouse");
        await Pin(client, string.Concat(Enumerable.Repeat("🦊", 280))).Ok();
        await Pin(client, "Twice").Ok();

        Assert.Equal("186", ReasonOf(await Pin(client, new string('a', 281))));
        Assert.Equal("187", ReasonOf(await Pin(client, "Twice")));
        Assert.Equal("400", ReasonOf(await Pin(client, "  ")));
        Assert.Equal(2, (await client.Item("currency.hard_currency"))!.Int("quantity"));
    }

    [Fact]
    public async Task Posts_are_paid_for_each_lamp_and_arrival_and_the_character_names_the_next_pay()
    {
        await Restart(options => options with
        {
            ContentFolder = EditedContent("noticeboard.xml", "first_posts=\"30\"", "first_posts=\"2\""),
        });
        var client = await SignedPlayer("glasshouse");
        var character = client.Mirror.All("character").Single();
        var moments = 3 + character.List("collection").Count + character.List("costumes").Count;

        var paid = new List<int>();
        for (var post = 0; post < moments + 2; post++)
        {
            var promised = client.Mirror.All("character").Single().List("social_media")[^1].List("rewards")[0].Int("quantity");
            foreach (var grant in (await Pin(client, $"Notice {post}").Ok()).All("context_rewards"))
            {
                Assert.Equal(promised, grant.List("contents")[0].Int("quantity"));
                paid.Add(promised);
            }
        }

        Assert.Equal([1, 1, .. Enumerable.Repeat(20, moments - 2)], paid);
        Backend.Give(client.Id, "agent.bellweather", 1);
        Assert.Single((await Pin(client, "One more has joined").Ok()).All("context_rewards"));
    }

    [Fact]
    public async Task The_board_shows_the_last_fifty_as_text_and_may_run_nothing()
    {
        var client = await SignedPlayer("glasshouse");
        await client.Post("user/set_player_name", "new_name=Odo&").Ok();
        for (var post = 0; post < 50; post++)
            await Pin(client, $"Notice {post}.").Ok();
        await Pin(client, "<script>alert('{0}')</script>").Ok();

        var reply = await Get("/town/board?lang=de");
        var page = await reply.Content.ReadAsStringAsync(Cancellation);
        Assert.Contains("&lt;script&gt;alert(&#39;{0}&#39;)&lt;/script&gt;", page);
        Assert.DoesNotContain("<script", page);
        Assert.DoesNotContain("Notice 0.", page);
        Assert.Contains("Notice 1.", page);
        Assert.Contains("Die Anschlagtafel", page);
        Assert.Contains("frame-ancestors 'none'", reply.Headers.GetValues("Content-Security-Policy").Single());
    }

    [Fact]
    public async Task A_visit_is_paid_once()
    {
        var client = await NewPlayer();
        await client.Post("idle/collect_social", "reward_type=reddit&").Refused(404);
        var reply = await client.Post("idle/collect_social", "reward_type=website&").Ok();
        await client.Post("idle/collect_social", "reward_type=website&").Refused(400);

        Assert.Equal(3, reply.Single("rewards")[0]!.Int("quantity"));
        Assert.Equal("website", reply.Single("character").List("claimed_social_media_rewards").Single().Text("symbol"));
    }

    public void Dispose() => _browser.Dispose();

    private static Task<Reply> Pin(Client client, string text) =>
        client.Post("twitter/status", $"status={Uri.EscapeDataString(text)}&");

    private static string ReasonOf(Reply refusal) => Regex.Match(refusal.Text, @"\d+").Value;

    private static async Task<string> Invitation(Client client) =>
        (string)(await client.Send("GET", $"/game/oauth/twitter/start?access_token={client.Token}", null, null)).Single("url")!;

    private async Task<Client> SignedPlayer(string building)
    {
        var client = await NewPlayer(new HeadStart(building));
        await Sign(await Invitation(client));
        return client;
    }

    private Task<HttpResponseMessage> Get(string path) => _browser.GetAsync(new Uri(Backend.Address, path), Cancellation);

    private async Task<HttpStatusCode> Sign(string page)
    {
        using var form = new FormUrlEncodedContent([new("code", page.Split("code=")[1])]);
        return (await _browser.PostAsync(new Uri(Backend.Address, "/town/sign"), form, Cancellation)).StatusCode;
    }
}
