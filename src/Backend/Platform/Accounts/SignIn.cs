using Backend.Http;

namespace Backend.Platform.Accounts;

/// <summary>The four ways to a token: as a new guest, by refresh, by password, and with an external account.</summary>
internal static class SignIn
{
    public static void Map(PlatformRoutes routes)
    {
        routes.Anonymous.PostAnew("/basic/auth/token", Token);
        routes.Anonymous.Post("/basic/realms/customer", _ => throw Refusal.Forbidden("This platform hosts one game only."));
    }

    public static Refusal WrongCredentials() => new(401, "InvalidCredentialsError", "The address or the password is wrong.");

    private static object Token(PlatformCall call)
    {
        var form = call.Request.Form;
        return form.Text("grant_type") switch
        {
            "guest" => Tokens(call, Account.CreateGuest(call.Db, call.Request.Header("Accept-Language"))),
            "refresh_token" => Refresh(call, form.Text("refresh_token")),
            "password" => Enter(call, ByPassword(call, form.Text("username"), form.Text("password"))),
            "third_party" => Enter(call, ExternalAccount.From(form, "third_party").Holder(call)
                ?? throw Refusal.NotFound("No player has linked this account.")),
            var other => throw Refusal.Malformed($"There is no grant type {Refusal.Quote(other)}."),
        };
    }

    /// <summary>The refresh token stays the same, so a reply that is lost on its way locks nobody out.</summary>
    private static object Refresh(PlatformCall call, string refreshToken)
    {
        // Not "InvalidTokenError": the client would answer that with another refresh.
        var secret = call.Secrets.Find(SecretKind.Refresh, refreshToken)
            ?? throw new Refusal(401, "InvalidRefreshTokenError", "The refresh token is unknown.");
        return Tokens(call, secret.Account, refreshToken);
    }

    private static long ByPassword(PlatformCall call, string email, string password) =>
        Account.WithEmail(call.Db, email) is { } account && Passwords.Match(call, account, password)
            ? account.Id
            : throw WrongCredentials();

    /// <summary>
    /// A caller who sends a token asks to bring that account's progress along. Two climbs cannot become one, so the
    /// client is told to ask the player, and to come again without the token.
    /// </summary>
    private static object Enter(PlatformCall call, long account)
    {
        if (call.Request.Bearer is not null && call.Account != account)
            throw new Refusal(409, "UnableToMergeError", "This account has progress of its own.");
        return Tokens(call, account);
    }

    private static object Tokens(PlatformCall call, long account, string? refreshToken = null) => new
    {
        access_token = call.Secrets.Issue(SecretKind.Access, account),
        token_type = "Bearer",
        expires_in = (long)SecretKind.Access.Lifetime!.Value.TotalMilliseconds,
        refresh_token = refreshToken ?? call.Secrets.Issue(SecretKind.Refresh, account),
    };
}
