using Engine.Platform;

namespace Game.Online.Platform.Auth;

/// <inheritdoc/>
public sealed class AuthService : IAuthService
{
    private const string TOKEN_URL = "/basic/auth/token";
    private const string ACCOUNT_URL = "/basic/accounts";

    private readonly IPlatformRequester _requester;

    public AuthService(IPlatformRequester requester)
    {
        _requester = requester;
        requester.AuthService = this;
    }

    public Promise<User> GetUser() => Me(_requester);

    public Promise<User> GetUser(TokenResponse token) => Me(_requester.WithAccessToken(token));

    public Promise<bool> IsEmailAvailable(string email) => IsAvailable($"/available?email={email}");

    public Promise<bool> IsThirdPartyAvailable(AuthThirdParty thirdParty, string token) =>
        IsAvailable($"/available/third-party?thirdParty={thirdParty.GetString()}&token={token}");

    public Promise<TokenResponse> CreateUser() => Grant("guest", includeAuthHeader: false);

    public Promise<TokenResponse> LoginRefreshToken(string refreshToken) =>
        Grant("refresh_token", includeAuthHeader: false, ("refresh_token", refreshToken));

    public Promise<TokenResponse> Login(string username, string password, bool mergeGamerTagToAccount = true) =>
        Grant("password", mergeGamerTagToAccount, ("username", username), ("password", password));

    public Promise<TokenResponse> LoginThirdParty(
        AuthThirdParty thirdParty, string thirdPartyToken, bool includeAuthHeader = true) =>
        Grant("third_party", includeAuthHeader, ("third_party", thirdParty.GetString()), ("token", thirdPartyToken));

    public Promise<User> RegisterQZCredentials(string email, string password) =>
        Post<User>("/register", ("email", email), ("password", password));

    public Promise<User> RegisterThirdPartyCredentials(AuthThirdParty thirdParty, string accessToken) =>
        _requester.RequestForm<User>(
            ACCOUNT_URL + "/me", Form(("thirdParty", thirdParty.GetString()), ("token", accessToken)), Method.PUT);

    public Promise<EmptyResponse> IssueEmailUpdate(string newEmail) =>
        Post<EmptyResponse>("/email-update/init", ("newEmail", newEmail));

    public Promise<EmptyResponse> ConfirmEmailUpdate(string code, string password) =>
        Post<EmptyResponse>("/email-update/confirm", ("code", code), ("password", password));

    public Promise<EmptyResponse> IssuePasswordUpdate(string email) =>
        Post<EmptyResponse>("/password-update/init", ("email", email));

    public Promise<EmptyResponse> ConfirmPasswordUpdate(string code, string newPassword) =>
        Post<EmptyResponse>("/password-update/confirm", ("code", code), ("newPassword", newPassword));

    public Promise<CustomerRegistrationResponse> RegisterTarnwickEngineCustomer(
        string email, string password, string projectName)
    {
        var customer = new CustomerRegistrationRequest { email = email, password = password, projectName = projectName };
        return _requester.Request<CustomerRegistrationResponse>(
            Method.POST, "/basic/realms/customer", customer, includeAuthHeader: false);
    }

    private static Promise<User> Me(IPlatformRequester requester) => requester.Request<User>(Method.GET, ACCOUNT_URL + "/me");

    private Promise<bool> IsAvailable(FormattableString question) => _requester
        .Request<AvailabilityResponse>(Method.GET, ACCOUNT_URL + Wire.Url(question), includeAuthHeader: false)
        .Map(reply => reply.available);

    private Promise<TokenResponse> Grant(string type, bool includeAuthHeader, params (string, string?)[] proof) =>
        _requester.RequestForm<TokenResponse>(TOKEN_URL, Form([("grant_type", type), .. proof]), includeAuthHeader);

    private Promise<T> Post<T>(string path, params (string, string?)[] fields) =>
        _requester.RequestForm<T>(ACCOUNT_URL + path, Form(fields));

    private static WebForm Form(params (string Name, string? Value)[] fields)
    {
        var form = new WebForm();
        foreach (var (name, value) in fields)
            form.AddField(name, value ?? "");
        return form;
    }
}
