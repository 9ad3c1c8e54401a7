/*
 * Serves the account routes, where a player reads the account, links an external one or sets an
 * address and password, and where a client asks whether these are still free. A change of address
 * or password takes two requests: the first issues a code and writes it into a letter, the second
 * redeems the code and updates the row. A refusal rolls the database back, the redemption
 * included, so a code outlives a confirmation that was refused.
 */
using System.Net.Mail;
using Backend.Http;

namespace Backend.Platform.Accounts;

/// <summary>Reading one's account, and giving it an address, a password or an external account to sign in with.</summary>
internal static class Credentials
{
    private const string Root = "/basic/accounts";
    private const int MaxEmailLength = 254;

    public static void Map(PlatformRoutes routes)
    {
        routes.Get($"{Root}/me", Me);
        routes.Put($"{Root}/me", Link);
        routes.Post($"{Root}/register", Register);
        routes.Post($"{Root}/email-update/init", BeginEmailUpdate);
        routes.Post($"{Root}/email-update/confirm", ConfirmEmailUpdate);
        // Whoever has lost the password cannot sign in, so these two take the account from the
        // address and then from the code, not from the caller.
        routes.Anonymous.Post($"{Root}/password-update/init", BeginPasswordUpdate);
        routes.Anonymous.Post($"{Root}/password-update/confirm", ConfirmPasswordUpdate);
        routes.Anonymous.Get($"{Root}/available", call =>
            new { available = Account.WithEmail(call.Db, call.Request.Query.Text("email")) is null });
        routes.Anonymous.Get($"{Root}/available/third-party", call =>
            new { available = ExternalAccount.From(call.Request.Query, "thirdParty").Holder(call) is null });
    }

    /// <summary>
    /// Link and Register reply with this after their own writes, so it reads the row afresh.
    /// </summary>
    private static object Me(PlatformCall call)
    {
        var account = Account.Get(call.Db, call.Account);
        return new
        {
            id = account.Id,
            email = account.Email ?? "",
            language = account.Language,
            scopes = call.Realm.Options.IsAdmin(account.Id) ? ["*"] : Array.Empty<string>(),
            thirdPartyAppAssociations = call.Secrets.Details(SecretKind.External, account.Id),
        };
    }

    private static object Link(PlatformCall call)
    {
        ExternalAccount.From(call.Request.Form, "thirdParty").Link(call);
        return Me(call);
    }

    private static object Register(PlatformCall call)
    {
        if (Account.Get(call.Db, call.Account).Email is not null)
            throw Refusal.Conflict("This account already has an e-mail address.");

        var email = FreeAddress(call, call.Request.Form.Text("email"));
        var password = Passwords.Hash(call, call.Request.Form.Text("password"));
        call.Db.Execute($"UPDATE accounts SET email = {email}, password = {password} WHERE id = {call.Account}");
        return Me(call);
    }

    private static void BeginEmailUpdate(PlatformCall call)
    {
        var email = FreeAddress(call, call.Request.Form.Text("newEmail"));
        // The new address is kept as the code's detail, so the confirmation stores the one that
        // the letter went to. One code of this kind is kept per account, so asking again voids the
        // earlier code.
        var code = call.Secrets.Issue(SecretKind.EmailCode, call.Account, email);
        Letters.SendCode(call.Realm, Account.Get(call.Db, call.Account), email, LetterDefinition.NewAddress, code);
    }

    private static void ConfirmEmailUpdate(PlatformCall call)
    {
        var code = Redeem(call, SecretKind.EmailCode);
        // Codes are found by text and kind alone, so this one may have been issued to another
        // account.
        call.RequireSelf(code.Account);
        if (!Passwords.Match(call, Account.Get(call.Db, call.Account), call.Request.Form.Text("password")))
            throw SignIn.WrongCredentials();

        // The address is checked again, since another account may have taken it in the hour for
        // which the code holds.
        call.Db.Execute($"UPDATE accounts SET email = {FreeAddress(call, code.Detail)} WHERE id = {call.Account}");

        // A letter that has gone to the old address must not open the account any more.
        call.Secrets.Revoke(SecretKind.PasswordCode, call.Account);
    }

    /// <summary>The reply says where the letter lies, since no e-mail is sent. It never holds the code.</summary>
    private static object BeginPasswordUpdate(PlatformCall call)
    {
        var account = Account.WithEmail(call.Db, call.Request.Form.Text("email"))
            ?? throw Refusal.NotFound("No account has this e-mail address.");
        var code = call.Secrets.Issue(SecretKind.PasswordCode, account.Id);
        Letters.SendCode(call.Realm, account, account.Email!, LetterDefinition.NewPassword, code);
        return new { letterFile = Letters.PathOf(call.Realm) };
    }

    private static void ConfirmPasswordUpdate(PlatformCall call)
    {
        var code = Redeem(call, SecretKind.PasswordCode);
        // A password of 7 characters is refused here, which undoes the redemption above, so the
        // same code can be sent again with a longer one.
        var password = Passwords.Hash(call, call.Request.Form.Text("newPassword"));
        call.Db.Execute($"UPDATE accounts SET password = {password} WHERE id = {code.Account}");

        // Whoever knew the old password may be signed in, and a refresh token would keep them so for ever.
        foreach (var kind in (SecretKind[])[SecretKind.Access, SecretKind.Refresh, SecretKind.Realtime, SecretKind.EmailCode])
            call.Secrets.Revoke(kind, code.Account);
        // A rollback could not restore closed connections, so they are cut only once the new
        // password is committed.
        call.Db.Committed += () => call.Realm.Realtime.HangUp(code.Account);
        // Lifts the pause that follows five wrong guesses, so that the new password can be used at
        // once.
        call.Realm.PasswordAttempts.Forgive(code.Account);
    }

    private static Secret Redeem(PlatformCall call, SecretKind kind)
    {
        // Issued codes hold only capitals and digits and are compared by digest, so surrounding
        // spaces and small letters have to be evened out first.
        var code = call.Secrets.Find(kind, call.Request.Form.Text("code").Trim().ToUpperInvariant())
            ?? throw new Refusal(400, "InvalidCodeError", "The code is wrong or too old.");
        call.Secrets.Revoke(kind, code.Account);
        return code;
    }

    /// <summary>
    /// Returns the address as it is stored and compared, trimmed and in lower case. The parser also
    /// accepts a display name before an address; comparing its result with the input refuses that
    /// form.
    /// </summary>
    private static string FreeAddress(PlatformCall call, string text)
    {
        var email = Account.Normalize(text);

        // A quoted address may hold a line break, which would begin a line of its own in the letters.
        if (email.Length > MaxEmailLength || email.Any(char.IsControl)
            || !MailAddress.TryCreate(email, out var parsed) || parsed.Address != email)
            throw Refusal.Malformed($"{Refusal.Quote(text)} is not an e-mail address.");

        return Account.WithEmail(call.Db, email) is null
            ? email
            : throw new Refusal(409, "EmailAlreadyRegisteredError", "Another account has this e-mail address.");
    }
}
