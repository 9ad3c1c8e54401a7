/*
 * Plays the life of an account over the backend's HTTP paths: registering, signing in, renewing
 * tokens, changing password or address, and choosing a language. NewPlayer gives a client that
 * already has an account and a token, while Stranger gives one that the test signs up or signs in
 * itself. Time passes only where a test moves Clock, so expiry needs no waiting. Codes are read
 * from the newest letter in the data folder, so a code must be read before the next letter is
 * sent.
 */
using System.Text;

namespace Backend.Tests;

public sealed class AccountTests : BackendTest
{
    private const string Token = "/basic/auth/token";
    private const string Accounts = "/basic/accounts";

    [Fact]
    public async Task Every_path_but_the_ways_in_refuses_a_missing_wrong_or_misused_token()
    {
        var client = await NewPlayer();
        // Each entry is a verb and a path with one space between, which the loop below splits
        // apart.
        string[] platform =
        [
            $"GET {Accounts}/me", $"PUT {Accounts}/me", $"POST {Accounts}/register", $"POST {Accounts}/email-update/init",
            "POST /basic/session", "POST /basic/session/heartbeat", "GET /presence/bulk", "GET /basic/stats/client/batch",
            "GET /object/leaderboards/b/view", "GET /object/announcements/1", "GET /object/calendars/1",
            "GET /object/event-players/1", "GET /basic/chat/subscriberDetails", "POST /basic/push/register", "GET /realtime",
        ];
        string[] game = ["user/set_lang", "resource/lookup", "idle/process_commands", "idle/collect_ad", "agent/purchase_level"];

        // Covers no token, an empty one, a malformed one, and a real refresh token, which must not
        // pass as an access token.
        foreach (var token in new[] { null, "", "ffff", client.RefreshToken })
        {
            client.Token = token;
            foreach (var call in platform.Select(call => call.Split(' ')))
                await client.Platform(call[0], call[1]).Refused(401, "InvalidTokenError");
            foreach (var path in game)
                await client.Post(path, "").Refused(401);
            // The token in the address is judged like the one in the header. A null token is
            // written as an empty one here.
            await client.Send("GET", $"/game/user?access_token={token}", null, null).Refused(401);
        }

        // The client still holds the refresh token from the last turn, so 401 instead of a
        // complaint about the body shows that the token is judged first.
        await client.Send("POST", "/game/user/set_lang", "not base 64!", null).Refused(401);
    }

    [Fact]
    public async Task An_expired_token_is_renewed_with_a_refresh_token_that_stays_the_same()
    {
        var client = await NewPlayer();
        // The clock counts in seconds, and 31 days are enough to outlast the access token.
        Clock.Now += TimeSpan.FromDays(31).TotalSeconds;
        await client.Platform("GET", $"{Accounts}/me").Refused(401, "InvalidTokenError");

        await client.PlatformForm("POST", Token, "grant_type=refresh_token&refresh_token=X")
            .Refused(401, "InvalidRefreshTokenError");
        // RenewToken must also give the client its new access token, or the last assertion would
        // be refused like the call above.
        var renewed = await client.RenewToken();

        Assert.Equal(client.RefreshToken, renewed.Text("refresh_token"));
        // The backend gives the lifetime in milliseconds, so two days are 172,800,000.
        Assert.True(renewed.Long("expires_in") > TimeSpan.FromDays(2).TotalMilliseconds);
        Assert.Equal(client.Id, (await client.Platform("GET", $"{Accounts}/me").Ok()).Json.Id);
    }

    [Fact]
    public async Task A_registered_player_signs_in_elsewhere_but_not_on_top_of_another_player()
    {
        var (owner, other, newcomer) = (await NewPlayer(), await NewPlayer(), Stranger());
        // %2B is an encoded plus sign; a bare one would be read as a space in a form. The capital
        // O matters, because the calls below write the same address in lower case.
        await owner.PlatformForm("POST", $"{Accounts}/register", "email=Odo%2B1@example.org&password=tide-tides").Ok();
        await owner.PlatformForm("PUT", $"{Accounts}/me", "thirdParty=apple&token=pip").Ok();

        // The address differs from the owner's only in its capital, and still counts as taken.
        await other.PlatformForm("POST", $"{Accounts}/register", "email=odo%2B1@example.org&password=low-tides").Refused(409);
        await other.PlatformForm("POST", $"{Accounts}/register", "email=nonsense&password=low-tides").Refused(400);
        await other.PlatformForm("PUT", $"{Accounts}/me", "thirdParty=apple&token=pip").Refused(409);
        await newcomer.PlatformForm(
            "POST", Token, "grant_type=password&username=odo%2B1@example.org&password=ebb-tides").Refused(401);
        // The owner linked "pip" with apple, so the same token from facebook belongs to nobody.
        await newcomer.PlatformForm("POST", Token, "grant_type=third_party&third_party=facebook&token=pip").Refused(404);
        Assert.False(
            (bool)(await newcomer.Platform("GET", $"{Accounts}/available?email=odo%2B1@example.org").Ok()).Json["available"]!);

        // Each entry continues "grant_type=" and brings along the further fields that its grant
        // needs.
        string[] grants =
            ["password&username=odo%2B1@example.org&password=tide-tides", "third_party&third_party=apple&token=pip"];
        foreach (var grant in grants)
        {
            // This client is signed in to an account of its own, which must not be merged into the
            // owner's. The same grant works below for a device without one.
            await other.PlatformForm("POST", Token, $"grant_type={grant}").Refused(409, "UnableToMergeError");
            // A new device for each grant, so that neither sign-in can lean on the token that the
            // other one gave.
            var device = Stranger();
            device.Token = (await device.PlatformForm("POST", Token, $"grant_type={grant}").Ok()).Json.Text("access_token");
            Assert.Equal(owner.Id, (await device.Platform("GET", $"{Accounts}/me").Ok()).Json.Id);
        }
    }

    [Fact]
    public async Task A_code_from_a_letter_changes_the_password_or_the_address_once()
    {
        var (owner, stranger) = (await NewPlayer(), Stranger());
        await owner.PlatformForm("POST", $"{Accounts}/register", "email=a@example.org&password=old-tides").Ok();

        await stranger.PlatformForm("POST", $"{Accounts}/password-update/init", "email=b@example.org").Refused(404);
        await stranger.PlatformForm("POST", $"{Accounts}/password-update/init", "email=a@example.org").Ok();
        // A wrong guess must not use up the real code, which still works in the next call.
        await stranger.PlatformForm(
            "POST", $"{Accounts}/password-update/confirm", "code=GUESS&newPassword=new-tides").Refused(400);
        await stranger.PlatformForm(
            "POST", $"{Accounts}/password-update/confirm", $"code={LastCode()}&newPassword=new-tides").Ok();
        // No letter has been asked for since, so LastCode reads the code that was just spent.
        await stranger.PlatformForm("POST", $"{Accounts}/password-update/confirm", $"code={LastCode()}&newPassword=low-tides")
            .Refused(400);

        const string signIn = "grant_type=password&username=a@example.org&password=new-tides";
        // The new password has ended the owner's earlier token, so the owner needs a new one for
        // the change of address below.
        owner.Token = (await stranger.PlatformForm("POST", Token, signIn).Ok()).Json.Text("access_token");
        await stranger.PlatformForm("POST", $"{Accounts}/password-update/init", "email=a@example.org").Ok();
        // Kept now, because the letter for the new address becomes the last one and LastCode would
        // then read that.
        var toTheOldAddress = LastCode();
        await owner.PlatformForm("POST", $"{Accounts}/email-update/init", "newEmail=b@example.org").Ok();
        // The code is right but the password is the old one. The refusal leaves the code usable,
        // as the next call shows.
        await owner.PlatformForm(
            "POST", $"{Accounts}/email-update/confirm", $"code={LastCode()}&password=old-tides").Refused(401);
        await owner.PlatformForm("POST", $"{Accounts}/email-update/confirm", $"code={LastCode()}&password=new-tides").Ok();
        await stranger.PlatformForm("POST", Token, "grant_type=password&username=b@example.org&password=new-tides").Ok();
        // This code is neither spent nor expired, so it is the change of address that must have
        // ended it.
        await stranger.PlatformForm(
            "POST", $"{Accounts}/password-update/confirm", $"code={toTheOldAddress}&newPassword=low-tides")
            .Refused(400);
    }

    [Fact]
    public async Task A_code_comes_in_the_players_language_and_expires_after_an_hour()
    {
        var owner = await NewPlayer("DE");
        await owner.PlatformForm("POST", $"{Accounts}/register", "email=a@example.org&password=old-tides").Ok();
        await owner.PlatformForm("POST", $"{Accounts}/password-update/init", "email=a@example.org").Ok();
        Assert.Contains("Für ein neues Passwort", LastLetter());
        // One second past the hour of 3600 seconds. The code has not been used, so only its age
        // can refuse it.
        Clock.Now += 3601;
        await Stranger().PlatformForm("POST", $"{Accounts}/password-update/confirm", $"code={LastCode()}&newPassword=new-tides")
            .Refused(400);
    }

    [Fact]
    public async Task A_new_password_signs_the_account_out_everywhere_and_nobody_else()
    {
        var (owner, neighbour) = (await NewPlayer(), await NewPlayer());
        await owner.PlatformForm("POST", $"{Accounts}/register", "email=a@example.org&password=old-tides").Ok();
        // Fetched before the password changes, because this key opens the realtime connection and
        // must end with the tokens.
        var key = (await owner.Platform("GET", "/basic/chat/subscriberDetails").Ok()).Json.Text("authenticationKey");
        // Anyone may ask for the letter, so a neighbour does, and later proves that the one who
        // sends the code keeps their own tokens.
        await neighbour.PlatformForm("POST", $"{Accounts}/password-update/init", "email=a@example.org").Ok();
        // Renewed after the letter was sent, so the refusals below also cover an access token
        // younger than the code.
        await owner.RenewToken();

        await neighbour.PlatformForm(
            "POST", $"{Accounts}/password-update/confirm", $"code={LastCode()}&newPassword=new-tides").Ok();

        await owner.Platform("GET", $"{Accounts}/me").Refused(401);
        await owner.PlatformForm("POST", Token, $"grant_type=refresh_token&refresh_token={owner.RefreshToken}").Refused(401);
        await owner.Send("GET", "/realtime", key, null).Refused(401);
        await neighbour.LogIn();
        await neighbour.RenewToken();
    }

    [Fact]
    public async Task The_files_hold_no_token_or_password_and_are_the_owners_alone()
    {
        var client = await NewPlayer();
        await client.PlatformForm("POST", $"{Accounts}/register", "email=a@example.org&password=moonlight-marmalade").Ok();

        foreach (var path in Directory.GetFiles(DataFolder))
        {
            // The backend may still have the file open for writing, so sharing must allow that.
            // Latin1 turns each byte into one character, so the secrets can be sought in binary
            // files too.
            using var reader =
                new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite), Encoding.Latin1);
            var text = await reader.ReadToEndAsync(Cancellation);
            Assert.All(
                [client.Token!, client.RefreshToken, "moonlight-marmalade"], secret => Assert.DoesNotContain(secret, text));
            // Windows has no Unix file modes and the call would throw there. Elsewhere the mode
            // must be exactly 0600.
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
        }
    }

    [Fact]
    public async Task A_new_user_has_the_language_of_the_session_until_another_is_chosen()
    {
        // A stranger and not a new player, because the session has to state its language before
        // the first log-in creates the user.
        var client = Stranger();
        await client.SignUp();
        Assert.Equal(
            "{}", (await client.Platform("POST", "/basic/session", """{"platform":"Linux","locale":"DE"}""").Ok()).Text);
        Assert.Equal("de", (await client.LogIn()).Single("user").Text("lang"));

        Assert.Equal("en", (await client.Post("user/set_lang", "new_lang=en&").Ok()).Single("user").Text("lang"));
        await client.Post("user/set_lang", "new_lang=klingon&").Refused(400);
        // The name is "<b>" once decoded.
        await client.Post("user/set_player_name", "new_name=%3Cb%3E&").Refused(400);
        await client.Post("user/set_player_name", "new_name=Old+Odo&").Ok();

        // A fresh log-in shows that the choice outlives the session's "DE", and that the refused
        // language and name left nothing behind.
        var user = (await client.LogIn()).Single("user");
        Assert.Equal(("en", "Old Odo"), (user.Text("lang"), user["character"]!.Text("player_name")));
    }

    /// <summary>
    /// Letters are stored one to a line with the newest at the end.
    /// </summary>
    private string LastLetter() => File.ReadLines(Path.Combine(DataFolder, "letters.txt")).Last();

    /// <summary>
    /// Relies on the code being the last word of the letter, after a space.
    /// </summary>
    private string LastCode() => LastLetter().Split(' ')[^1];
}
