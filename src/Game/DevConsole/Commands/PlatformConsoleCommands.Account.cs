using Game.Account;
using Game.Online.Platform;
using Game.Online.Platform.Auth;

namespace Game.DevConsole;

// Who is signed in, and with which token.
public sealed partial class PlatformConsoleCommands
{
    private const string NeedsCredentials = "Requires both an email and a password.";

    [VexorConsoleCommand("RESET", "Clear the access token and start with a fresh account", "RESET")]
    public string ResetAccount(string[] args)
    {
        Platform.ClearToken();
        Platform.ClearDeviceUsers();
        Console.Log("Game Restarted.");
        ServiceManager.OnTeardown();
        return "Attempting access token reset...";
    }

    [VexorConsoleCommand("SUBSCRIBER_DETAILS", "Query subscriber details", "SUBSCRIBER_DETAILS")]
    public string SubscriberDetails(string[] args) => Ask(
        Platform.RealtimeNotificationService.GetSubscriberDetails(),
        details => string.Join(' ',
            Console.Secret(details.authenticationKey), details.customChannelPrefix, details.gameGlobalNotificationChannel,
            details.gameNotificationChannel, details.playerChannel, details.playerForRealmChannel, details.subscribeKey),
        placeholder: "", failure: "Failed: ");

    [VexorConsoleCommand("QZID", "Show current player QZID", "QZID")]
    public string ShowQZID(string[] args) => $"{Platform.User.id}";

    [VexorConsoleCommand("ENTITLEMENTS", "Show current player entitlements", "ENTITLEMENTS <symbol> <state>")]
    public string ShowEntitlements(string[] args) => args is not [var symbol, var state] ? "ENTITLEMENTS <symbol> <state>" : Ask(
        Platform.Entitlements.Get(symbol, state),
        reply => string.Concat(reply.entitlements.Select(right => $"{right.symbol} {right.specialized} {right.state}\n")),
        placeholder: "", failure: "Failed: ");

    [VexorConsoleCommand("LOGIN_ACCOUNT", "Log in to the QZID designated by the given username and password",
        "LOGIN_ACCOUNT <email> <password>")]
    public string LoginAccount(string[] args)
    {
        if (args is not [var email, var password, ..])
            return NeedsCredentials;

        Platform.Auth.Login(email, password).Then(Renew).Error(error =>
        {
            if (error.Error == AccountChange.UnableToMerge)
                Platform.Auth.Login(email, password, mergeGamerTagToAccount: false).Then(Switch).Error(Report);
            else
                Report(error);
        });
        return "Logging in as user: " + email;

        void Renew(TokenResponse tokens)
        {
            Platform.SaveToken(tokens);
            Platform.ReloadUser();
            Console.Log($"Successfully logged in as {email}.");
        }

        // A restart and not RESET, which would throw the new token away.
        void Switch(TokenResponse tokens)
        {
            Console.Log($"Successfully SWITCHED to {email}. Resetting");
            AccountChange.SwitchTo(tokens);
        }

        void Report(ErrorCode error) => Console.Log($"There was an error trying to log in as user: {email} - {error}");
    }

    [VexorConsoleCommand("REGISTER_ACCOUNT", "Registers this QZID with the given username and password",
        "REGISTER_ACCOUNT <email> <password>")]
    public string RegisterAccount(string[] args) => args is not [var email, var password, ..] ? NeedsCredentials : Ask(
        Platform.Auth.RegisterQZCredentials(email, password).Then(Platform.SetUser),
        _ => $"Successfully registered user {email}",
        placeholder: "Registering user: " + email, failure: "");

    [VexorConsoleCommand("TOKEN", "Show current access token", "TOKEN")]
    public string ShowToken(string[] args) => Console.Secret(Platform.AccessToken?.Token);

    [VexorConsoleCommand("EXPIRE_TOKEN", "Expires the current access token to trigger the refresh flow", "EXPIRE_TOKEN")]
    public string ExpireAccessToken(string[] args)
    {
        Platform.AccessToken?.ExpireAccessToken();
        GameCommands.Restart();
        return "Access Token is now expired. Restarting.";
    }

    [VexorConsoleCommand("CORRUPT_TOKEN", "Corrupts the current access token to trigger the refresh flow", "CORRUPT_TOKEN")]
    public string CorruptAccessToken(string[] args)
    {
        Platform.AccessToken?.CorruptAccessToken();
        return "Access Token has been corrupted.";
    }
}
