/*
 * Checks how requests to the platform are built, repeated, refreshed and given up, and how
 * accounts and credentials are handled on top of them. The constructor signs a player in and
 * settles, so the calls counted later are those of the test. Replies are planned per path and used
 * up in order, after which the gateway answers normally. Many tests also count the logged errors,
 * since a problem that is overcome may still be reported.
 */
using Engine;
using Game.Framework;
using Game.Online.Platform;
using Game.Online.Platform.Auth;

namespace Game.Tests.Online.Platform;

public sealed class RequesterTests : GatewayGame
{
    private const string Me = "/basic/accounts/me";
    private const string Token = "/basic/auth/token";
    private const string Publish = "/basic/qa/publish";
    private const string Rejected = """{"status":401,"service":"auth","error":"InvalidTokenError","message":""}""";

    public RequesterTests() => SignInAndSettle();

    [Fact]
    public void A_request_names_realm_player_shard_time_and_language()
    {
        (Platform.Shard, Platform.TimeOverride) = ("north", "2030-01-02T05:04:05+02:00");
        Await(Platform.Auth.GetUser());
        Platform.TimeOverride = null;
        Assert.True(Await(Platform.Auth.IsEmailAvailable("a+b&c@example.org")));

        string[] names =
            ["X-GAME-CLIENTID", "X-GAME-PROJECTID", "Authorization", "X-GAME-SHARD", "X-GAME-TIME", "Accept-Language"];
        var calls = Gateway.Calls("/basic/accounts");
        Assert.Equal(
            ["varrow", "desktop", $"Bearer {Platform.AccessToken!.Token}", "north", "2030-01-02T03:04:05Z", "EN"],
            names.Select(calls[0].Headers.GetValueOrDefault));
        // Asking whether an address is available sends no Authorization, although a player is
        // signed in.
        Assert.Equal(["varrow", "desktop", null, "north", null, "EN"], names.Select(calls[1].Headers.GetValueOrDefault));
        Assert.EndsWith("?email=a%2Bb%26c%40example.org", calls[1].Url);
    }

    [Theory]
    [InlineData(299, """{"id":5,"unknown":1}""", null)]
    [InlineData(300, """{"id":5}""", "300:3:-1:0:")]
    [InlineData(500, "", "500:3:-1:0:")]
    [InlineData(502, "<html>", "502:3:-1:0:")]
    [InlineData(401, """{"status":401,"service":"auth","error":"invalidtokenerror"}""", "401:3:auth:0:invalidtokenerror")]
    [InlineData(200, "null", "200:1:-1:0:UnreadableReplyError")]
    [InlineData(200, "{}", "200:1:-1:0:UnreadableReplyError")]
    public void Every_reply_completes_the_promise(int status, string body, string? failure)
    {
        // One of these replies has an unknown key on purpose.
        Wire.Observer = null;
        Gateway.Plan(Me, status, body);
        var user = Platform.Auth.GetUser();
        Host.RunUntil(() => user.IsCompleted);

        Assert.Equal((failure, failure is null ? 0 : 1), (user.Failure?.ToString(), TakeErrors().Count));
        // The 401 above spells its error in lower case, which does not count as a rejected token,
        // so no refresh is attempted.
        Assert.Empty(Gateway.Calls(Token));
    }

    [Fact]
    public void A_rejected_token_is_refreshed_unnoticed_and_never_logged()
    {
        Platform.AccessToken!.CorruptAccessToken();
        Assert.Equal(Platform.User.id, Await(Platform.Auth.GetUser()).id);

        // The refreshed token must have reached the storage as well, or the next start would begin
        // with an outdated one.
        var token = new AccessTokenStorage().LoadTokenForRealm("varrow", "desktop").Value()!;
        Assert.Equal(Platform.AccessToken.Token, token.Token);

        // The closing brace is missing, so this reply cannot be read. It holds real tokens, which
        // must not show up in the log when the error is reported.
        Gateway.Plan(Token, 200, $$"""{"access_token":"{{token.Token}}","refresh_token":"{{token.RefreshToken}}" """);
        Assert.Throws<ErrorCode>(() => Await(Platform.Auth.CreateUser()));
        Assert.DoesNotContain(
            Host.Logged, line => line.Message.Contains(token.Token) || line.Message.Contains(token.RefreshToken));
        Assert.Equal(2, TakeErrors().Count);
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(9, 1)]
    public void One_call_refreshes_at_most_once(int refreshesRejected, int attempts)
    {
        Gateway.Plan(Me, 401, Rejected, times: 9);
        Gateway.Plan(Token, 401, Rejected, refreshesRejected);

        Assert.Equal("InvalidTokenError", AwaitFailure(Platform.Auth.GetUser()).Error);
        Assert.Equal((attempts, 1), (Gateway.Calls(Me).Count, Gateway.Calls(Token).Count));
    }

    [Fact]
    public void A_request_keeps_its_id_when_its_reply_is_lost_and_its_token_then_rejected()
    {
        Gateway.Plan(Publish, Gateway.Broken);
        Gateway.Plan(Publish, 401, Rejected);
        Await(Platform.QA.Publish("hello", []));

        Assert.Equal(3, Gateway.Calls(Publish).Count);
        // The first request may have been carried out although its reply was lost. Both the repeat
        // and the resend with a new token must therefore carry the same id.
        Assert.Single(Gateway.Calls(Publish).Select(call => call.Headers["X-Request-Id"]).Distinct());
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_request_that_gets_no_answer_is_not_repeated_in_the_name_of_whoever_plays_after_a_restart()
    {
        Gateway.Plan(Publish, Gateway.Broken);
        Platform.QA.Publish("hello", []);
        // The request is still unanswered here. Repeating it after the new sign-in would send it
        // for a player who did not ask for it.
        ServiceManager.OnTeardown();
        SignIn();
        Host.Run(seconds: 3);

        Assert.Single(Gateway.Calls(Publish));
    }

    /// <summary>Whoever may have paid must learn whether they have. Anybody else should soon hear that nothing was done.</summary>
    [Theory]
    [InlineData(Method.POST, true, 60, true)]
    [InlineData(Method.POST, false, 8, false)]
    [InlineData(Method.GET, true, 8, false)]
    [InlineData(Method.GET, false, 0, false)]
    public void How_long_a_request_is_repeated_depends_on_what_it_may_have_done(
        Method method, bool arrives, double patience, bool mayBeDone)
    {
        // A hundred broken replies outlast every repeat, so only the requester's patience ends the
        // call. In the cases that do not arrive, the request goes to a local port where no server
        // is expected.
        Gateway.Plan(Publish, Gateway.Broken, "[]", times: 100);
        Platform.Requester.Host = arrives ? Gateway.Address : "http://127.0.0.1:1";
        var sentAt = Time.RealSinceStart;
        var answer = Platform.Requester.Request<EmptyResponse>(method, Publish);
        Host.RunUntil(() => answer.IsCompleted, withinSeconds: 100);

        // The tolerance of 6 seconds leaves room for the pauses between repeats: 60 accepts 54 to
        // 66, and 8 accepts 2 to 14.
        Assert.Equal(patience, Time.RealSinceStart - sentAt, tolerance: 6);
        Assert.Equal(mayBeDone, answer.Failure!.MayBeDone);
        Assert.Single(TakeErrors());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_repeat_that_is_due_at_the_end_of_the_program_is_sent_without_a_pause(int attempts)
    {
        Gateway.Plan(Publish, Gateway.Broken, times: attempts);
        var delivery = new Delivery(() => Platform.Requester.BuildWebRequest(Method.POST, Publish, "", body: null)).Send();
        // Stops just after the last broken attempt, while the delivery is pausing before its next
        // one.
        Host.RunUntil(() => Gateway.Calls(Publish).Count == attempts && delivery.Attempt.IsDone);

        // No more frames are run from here on, so the repeat must go out without the game loop.
        // Finish gives it up to five seconds.
        delivery.Hurry();
        Runtime.Work.Finish(TimeSpan.FromSeconds(5));

        Assert.Equal(attempts + 1, Gateway.Calls(Publish).Count);
    }

    [Fact]
    public void Listing_the_accounts_of_the_device_does_not_change_who_is_signed_in()
    {
        var first = Platform.User.id;
        Platform.AccessToken!.CorruptAccessToken();
        Platform.SaveToken(Await(Platform.Auth.CreateUser()));
        var second = Await(Platform.ReloadUser()).id;

        // The result is sorted by id, so this relies on the newer account having the larger one.
        Assert.Equal([first, second], Await(Platform.GetDeviceUsers()).Select(bundle => bundle.User.id).Order());
        Assert.Single(TakeErrors());
        Platform.Dispose();
        // Signing in anew yields the second player, so listing the accounts left the stored token
        // alone.
        Assert.Equal(second, SignIn().User.id);
    }

    [Fact]
    public void A_reply_after_the_teardown_is_dropped()
    {
        // One request uses a token passed in and the other the platform's own, since both kinds
        // must fall silent on disposal.
        var derived = Platform.Auth.GetUser(new TokenResponse { access_token = Platform.AccessToken!.Token });
        var own = Platform.Auth.GetUser();
        Platform.Dispose();
        Host.RunFrames(5);

        Assert.False(own.IsCompleted || derived.IsCompleted);
    }

    [Fact]
    public void Credentials_lead_back_to_the_account()
    {
        var auth = Platform.Auth;
        Assert.False(Platform.User.HasAnyCredentials());
        // The ampersand, space, equals sign, umlaut and plus would each be altered by a body that
        // is not encoded properly.
        Assert.True(Await(auth.RegisterQZCredentials("wick@example.org", "p&ss =wörd+1")).HasQZCredentials());
        var linked = Await(auth.RegisterThirdPartyCredentials(AuthThirdParty.Apple, "a&b"));
        Assert.True(linked.HasThirdPartyAssociation(AuthThirdParty.Apple));
        Assert.False(Await(auth.IsThirdPartyAvailable(AuthThirdParty.Apple, "a&b")));

        Await(auth.IssueEmailUpdate("odo@example.org"));
        Await(auth.ConfirmEmailUpdate(LastCode(), "p&ss =wörd+1"));
        Await(auth.IssuePasswordUpdate("odo@example.org"));
        Await(auth.ConfirmPasswordUpdate(LastCode(), "another password"));

        Platform.SaveToken(Await(auth.CreateUser()));
        // By default a login tries to merge with the current account, which fails for this new
        // guest. Passing false skips the merge and returns a token for the linked account.
        Assert.Equal("UnableToMergeError", AwaitFailure(auth.Login("odo@example.org", "another password")).Error);
        Assert.All(
            [auth.Login("odo@example.org", "another password", false), auth.LoginThirdParty(AuthThirdParty.Apple, "a&b", false)],
            login => Assert.Equal(linked.id, Await(login.FlatMap(auth.GetUser)).id));

        // The code is the last word of the last letter that the backend has written, so it must be
        // read before another is sent.
        string LastCode() => File.ReadAllText(Path.Combine(Host.Folders.Data, "backend", "letters.txt")).Split(' ')[^1].Trim();
    }
}
