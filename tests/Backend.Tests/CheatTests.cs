/*
 * Checks who may use the administrator's paths and that absurd values are refused there. Rights
 * come from the options with which the backend is started, so each test restarts it with the
 * options it needs, while the players and their tokens live on. Cheat sends one action, and
 * AssertRefused goes through the list of actions for a client that should have no rights.
 */
namespace Backend.Tests;

public sealed class CheatTests : BackendTest
{
    private const string Entitlement = "/entitlement/v2/my?symbol=game_admin_permission&state=claimed";

    /// <summary>
    /// AssertRefused sends these without their parameters, so an answer of 403 also shows that the
    /// right is checked before the query.
    /// </summary>
    private static readonly string[] Actions =
    [
        "grant", "grant_multi", "rampage", "force_collection_set", "give_idle_currency", "give_unit_target_reward", "set_stage",
        "set_ad_respawn_time", "start_pseudo_event", "set_pseudo_event_end", "seed_event_leaderboard", "force_start_tutorial",
        "trade_soon", "trade_populate", "socialreward", "tapjoy",
    ];

    [Fact]
    public async Task Only_a_named_administrator_gets_through_and_only_in_that_run()
    {
        var (admin, other) = (await NewPlayer(), await NewPlayer());
        // The id exists only once the player does, so the backend has to be restarted to name the
        // administrator.
        await Restart(options => options with { Admins = [admin.Id] });
        Assert.Single((await admin.Platform("GET", Entitlement).Ok()).Json.List("entitlements"));
        await Cheat(admin, "grant", "type=currency&symbol=brass&quantity=5").Ok();
        await AssertRefused(other);

        // A restart with the usual options names nobody, so the right must not have been stored
        // with the account.
        await Restart();
        await AssertRefused(admin);
    }

    [Theory]
    [InlineData("give_idle_currency", "amount=NaN")]
    [InlineData("give_idle_currency", "amount=-5")]
    [InlineData("give_idle_currency", "amount=1e300")]
    [InlineData("grant", "type=currency&symbol=brass&quantity=0")]
    [InlineData("grant", "type=agent&symbol=odo&level=999")]
    [InlineData("set_stage", "stage=-1")]
    [InlineData("set_stage", "stage=0&rerun_stage=99")]
    [InlineData("set_ad_respawn_time", "seconds=-1")]
    public async Task An_absurd_number_is_refused(string action, string query)
    {
        // Lets an ordinary player past the check of rights, so that 400 can only concern the query
        // and is not hidden by a 403.
        await Restart(options => options with { AllowCheats = true });
        await Cheat(await NewPlayer(), action, query).Refused(400);
    }

    [Fact]
    public async Task Only_an_administrator_is_shown_another_time()
    {
        var (admin, other) = (await NewPlayer(), await NewPlayer());
        await Restart(options => options with { Admins = [admin.Id] });
        // The administrator is taken to 2090, where the welcome is gone; for the other player the
        // header changes nothing and the welcome is still there.
        Assert.Equal((false, true), (await HasNewsIn2090(admin), await HasNewsIn2090(other)));

        async Task<bool> HasNewsIn2090(Client client)
        {
            var path = $"/object/announcements/{client.Id}";
            // Both claim the welcome first, so the two feeds differ only by who is asking.
            await client.Platform("POST", $"{path}/claim", """{"announcements":["welcome"]}""").Ok();
            // This request needs a header of its own, so it goes through a plain HttpClient, and
            // the token has to be added by hand.
            using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
            http.DefaultRequestHeaders.Add("Authorization", $"Bearer {client.Token}");
            http.DefaultRequestHeaders.Add("X-GAME-TIME", "2090-01-01T00:00:00Z");
            var feed = await http.GetStringAsync(Backend.PlatformAddress + path, Cancellation);
            return feed.Contains("Welcome to the guild");
        }
    }

    /// <summary>
    /// The extra query comes last, so an empty one merely leaves a trailing "&amp;". The content id
    /// is read anew for each call.
    /// </summary>
    private static Task<Reply> Cheat(Client client, string action, string query = "") => client.Send(
        "GET", $"/game/admin/cheats/{action}?access_token={client.Token}&content_id={client.Content.Id}&{query}", null, null);

    private static async Task AssertRefused(Client client)
    {
        // A player without the right gets a successful reply with an empty list, not a refusal.
        Assert.Empty((await client.Platform("GET", Entitlement).Ok()).Json.List("entitlements"));
        foreach (var action in Actions)
            await Cheat(client, action).Refused(403);
    }
}
