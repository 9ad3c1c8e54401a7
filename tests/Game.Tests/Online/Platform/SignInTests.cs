/*
 * Covers signing in, from the first guest account to the heartbeat that follows. Tests plan bad
 * replies for a path, initialize the platform, and count how often each path was called. A
 * teardown followed by another sign-in plays the part of a restart, with the stored token carried
 * over. The main rule is that a failed step is repeated and a known player is not replaced by a
 * new guest.
 */
using Game.Framework;

namespace Game.Tests.Online.Platform;

public sealed class SignInTests : GatewayGame
{
    private const string Token = "/basic/auth/token";

    [Fact]
    public void The_realtime_channels_are_asked_for_until_the_platform_names_them()
    {
        const string Details = "/basic/chat/subscriberDetails";
        Gateway.Plan(Details, 503, times: 2);

        var realtime = SignIn().RealtimeSubscriptionManager;
        Host.RunUntil(() => realtime.IsConnected);
        // Two refusals and one success make three calls. The extra ten seconds show that the
        // asking stops once connected.
        Host.Run(seconds: 10, step: 0.25);

        Assert.Equal(3, Gateway.Calls(Details).Count);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void A_first_start_makes_one_guest_however_often_it_is_asked()
    {
        var newUsers = 0;
        // The second call comes while the first is still running and must join it, or a second
        // guest would be made. A call after completion is finished at once.
        ProvidePlatform().OnNewUser += () => newUsers++;
        Platform.Initialize("EN");
        Await(Platform.Initialize("EN"));

        Assert.True(Platform.OnReady.IsCompleted && Platform.Initialize("EN").IsCompleted);
        Assert.Equal((1, "grant_type=guest"), (newUsers, Assert.Single(Gateway.Calls(Token)).Body));
    }

    [Theory]
    [InlineData(25, 0)]
    [InlineData(23, 1)]
    [InlineData(-1000, 1)]
    public void A_stored_token_is_refreshed_in_its_last_day(int hoursLeft, int refreshes)
    {
        SignInAndSettle();
        var (player, expiry) = (Platform.User.id, Platform.AccessToken!.ExpiresAt);
        ServiceManager.OnTeardown();
        // Moves the clock to the given number of hours before expiry. At 25 the token is used as
        // it is, and at 23 it is refreshed. At -1000 it expired long ago but still leads back to
        // the same player.
        Host.Clock.Shift(expiry.AddHours(-hoursLeft) - Host.Clock.GetUtcNow().UtcDateTime);

        Assert.Equal((player, refreshes), (SignIn().User.id, Gateway.Calls(Token).Count));
    }

    [Theory]
    [InlineData(Token, 503, "")]
    [InlineData(Token, 200, "{}")]
    [InlineData(Token, 200, """{"access_token":null,"refresh_token":[]}""")]
    [InlineData("/basic/accounts/me", 200, "<html>Welcome to the hotel's network</html>")]
    [InlineData("/basic/session", 500, """{"status":"odd"}""")]
    public void A_step_is_tried_four_times_and_the_next_attempt_goes_on_from_there(string path, int status, string body)
    {
        // Seven bad replies cover the four tries of the first attempt and three of the second,
        // whose fourth try succeeds.
        Gateway.Plan(path, status, body, times: 7);
        AwaitFailure(ProvidePlatform().Initialize("EN"));
        Assert.Equal((4, false), (Gateway.Calls(path).Count, Platform.OnReady.IsCompleted));

        Await(Platform.Initialize("EN"));
        // If the token step is the one that fails, it is called 4 + 4 times. In the other cases
        // one call is enough, because the second attempt keeps the token it already has.
        Assert.Equal((3, path == Token ? 8 : 1), (TakeErrors().Count, Gateway.Calls(Token).Count));
    }

    [Fact]
    public void A_platform_that_never_answers_fails_the_attempt()
    {
        Gateway.Plan(Token, Gateway.Silence, times: 4);
        ProvidePlatform().Requester.Timeout = TimeSpan.FromMilliseconds(50);
        // Code 0 stands for a failure without any HTTP status, as no reply came before the
        // timeout.
        Assert.Equal(0, AwaitFailure(Platform.Initialize("EN")).Code);
    }

    [Fact]
    public void A_token_that_cannot_be_refreshed_is_not_given_up_for_a_new_guest()
    {
        var player = SignIn().User.id;
        Platform.AccessToken!.ExpireAccessToken();
        ServiceManager.OnTeardown();

        // The refresh token is missing, so the reply is unusable for all four tries. The stored
        // token must survive this, and the next start gets the same player with it.
        Gateway.Plan(Token, 200, """{"access_token":"only half"}""", times: 4);
        AwaitFailure(ProvidePlatform().Initialize("EN"));
        ServiceManager.OnTeardown();
        Assert.Equal(player, SignIn().User.id);
    }

    [Fact]
    public void The_heartbeat_goes_on_after_a_failure()
    {
        SignInAndSettle();
        Gateway.Plan("/basic/session/heartbeat", 500);
        Host.Run(seconds: 100, step: 0.25);

        // The one failed heartbeat is logged, and the other two calls show that the loop went on.
        Assert.Equal((3, 1), (Gateway.Calls("/basic/session/heartbeat").Count, TakeErrors().Count));
        Assert.Equal(0, Await(Platform.Session.GetHeartbeat(Platform.User.id)).LastSeenMinutes);
        // A player who is not known gets a heartbeat of 0 rather than an error.
        Assert.Equal(0, Await(Platform.Session.GetHeartbeat(999_999)).Heartbeat);
    }
}
