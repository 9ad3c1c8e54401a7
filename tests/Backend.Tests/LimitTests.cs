using System.Net.WebSockets;

namespace Backend.Tests;

/// <summary>What one caller can make the backend do.</summary>
public sealed class LimitTests : BackendTest
{
    private const string Address = "wick@varrow.example";

    [Fact]
    public async Task Of_many_wrong_passwords_at_once_five_are_judged_and_the_right_one_works_after_a_pause()
    {
        await Registered();
        var stranger = Stranger();

        var guesses = await Task.WhenAll(Enumerable.Range(0, 30).Select(number => SignIn(stranger, $"guess number {number}")));

        Assert.Equal((5, 25), (guesses.Count(reply => reply.Status == 401), guesses.Count(reply => reply.Status == 429)));
        await SignIn(stranger, "the right one").Refused(429, "TooManyAttemptsError");
        Clock.Now += 301;
        await SignIn(stranger, "the right one").Ok();
    }

    [Fact]
    public async Task A_new_password_must_be_long_enough_and_closes_the_open_sockets()
    {
        var client = await Registered();
        using var listener = await Listener.Connect(Backend.Address, client);
        await listener.Ask("subscribe", listener.OwnChannel);
        await client.PlatformForm("POST", "/basic/accounts/password-update/init", Field("email", Address)).Ok();
        var code = Field("code", File.ReadAllText(Path.Combine(DataFolder, "letters.txt")).Trim().Split(' ')[^1]);

        await client.PlatformForm("POST", "/basic/accounts/password-update/confirm", code + "newPassword=a").Refused(400);
        await client.PlatformForm("POST", "/basic/accounts/password-update/confirm", code + "newPassword=long enough").Ok();

        await Assert.ThrowsAsync<WebSocketException>(listener.Next);
    }

    [Fact]
    public async Task A_letter_that_the_disk_does_not_take_is_told_as_trouble_with_the_disk()
    {
        var client = await Registered();
        Directory.CreateDirectory(Path.Combine(DataFolder, "letters.txt"));

        await client.PlatformForm("POST", "/basic/accounts/password-update/init", Field("email", Address))
            .Refused(507, "CannotSaveError");
        Assert.Single(TakeFaults());
    }

    [Fact]
    public async Task No_request_for_stats_makes_a_reply_out_of_proportion()
    {
        var client = await NewPlayer();
        var own = $"client.public.player.{client.Id}";
        var read = "/basic/stats/client/batch?objectIds=" + string.Join(',', Enumerable.Repeat(own, 100));

        await Write(1).Ok();
        Assert.Single((await client.Platform("GET", read).Ok()).Json.List("results"));
        await Write(501).Refused(400);
        await Write(500).Ok();
        await client.Platform("GET", read).Refused(400);

        Task<Reply> Write(int count) => client.Platform("POST", $"/object/stats/{own}/client/stringlist", "{\"set\":["
            + string.Join(',', Enumerable.Range(0, count).Select(key => $$"""{"k":"{{key}}","v":"{{new string('<', 2000)}}"}"""))
            + "]}");
    }

    [Fact]
    public async Task Amounts_beyond_all_counting_are_refused()
    {
        var (client, _) = await PlayerWithAGenerator();
        var boost = Command("reentry_boost", ("time", Clock.Now), ("payout", 1e308));

        await client.Process(boost + boost).Refused(409);
    }

    private static Task<Reply> SignIn(Client client, string password) => client.PlatformForm(
        "POST", "/basic/auth/token", "grant_type=password&" + Field("username", Address) + Field("password", password));

    private async Task<Client> Registered()
    {
        var client = await NewPlayer();
        await client.PlatformForm("POST", "/basic/accounts/register", Field("email", Address) + "password=the right one").Ok();
        return client;
    }
}
