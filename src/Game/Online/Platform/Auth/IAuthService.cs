namespace Game.Online.Platform.Auth;

/// <summary>Accounts and the ways into them. To keep a token, hand it to <see cref="PlatformService.SaveToken"/>.</summary>
public interface IAuthService
{
    Promise<User> GetUser();

    /// <summary>The account that the token opens. Who is signed in does not change.</summary>
    Promise<User> GetUser(TokenResponse token);

    Promise<bool> IsEmailAvailable(string email);

    Promise<bool> IsThirdPartyAvailable(AuthThirdParty thirdParty, string token);

    /// <summary>Makes a new guest account.</summary>
    Promise<TokenResponse> CreateUser();

    Promise<TokenResponse> LoginRefreshToken(string refreshToken);

    /// <summary>A merge asks to bring the current account's progress along, and may fail with "UnableToMergeError".</summary>
    Promise<TokenResponse> Login(string username, string password, bool mergeGamerTagToAccount = true);

    Promise<TokenResponse> LoginThirdParty(AuthThirdParty thirdParty, string thirdPartyToken, bool includeAuthHeader = true);

    /// <summary>Gives the current account an address and a password.</summary>
    Promise<User> RegisterQZCredentials(string email, string password);

    /// <summary>Links an external account to the current one.</summary>
    Promise<User> RegisterThirdPartyCredentials(AuthThirdParty thirdParty, string accessToken);

    Promise<EmptyResponse> IssueEmailUpdate(string newEmail);

    Promise<EmptyResponse> ConfirmEmailUpdate(string code, string password);

    Promise<EmptyResponse> IssuePasswordUpdate(string email);

    Promise<EmptyResponse> ConfirmPasswordUpdate(string code, string newPassword);

    Promise<CustomerRegistrationResponse> RegisterTarnwickEngineCustomer(string email, string password, string projectName);
}
