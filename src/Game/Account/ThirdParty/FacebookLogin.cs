using Game.Online.Platform.Auth;

namespace Game.Account;

/// <summary>
/// The one provider that is available, named after its place on the wire. It asks the <see cref="ISocialNetworkSdk"/>.
/// </summary>
public sealed class FacebookLogin : IThirdPartyLogin
{
    public AuthThirdParty AuthType => AuthThirdParty.Facebook;

    public string LocKey => "ThirdPartyFacebook";

    public bool IsAvailable => true;

    private static ISocialNetworkSdk Sdk => ServiceManager.Resolve<ISocialNetworkSdk>();

    public void Login(Action<LoginResult> callback)
    {
        if (Sdk.AccessToken is null)
            Sdk.LogIn(["email"], ReportToken);
        else
            ReportToken();

        void ReportToken()
        {
            if (Sdk.AccessToken is { } token)
                callback(new LoginResult(token));
        }
    }

    public void Cancel() => Sdk.LogOut();
}
