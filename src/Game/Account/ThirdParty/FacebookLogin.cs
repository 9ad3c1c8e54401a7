using Game.Online.Platform.Auth;

namespace Game.Account;

/// <summary>
/// The one provider that is available. It is named after its place on the wire and contacts no network: the player signs in
/// with a pass of this computer's <see cref="PassOffice"/>.
/// </summary>
public sealed class FacebookLogin : IThirdPartyLogin
{
    private string? _token;

    public AuthThirdParty AuthType => AuthThirdParty.Facebook;

    public string LocKey => "ThirdPartyFacebook";

    public bool IsAvailable => true;

    public void Login(Action<LoginResult> callback)
    {
        if (_token is not null)
            callback(new LoginResult(_token));
        else
            PassPopup.OpenWith(token => callback(new LoginResult(_token = token)));
    }

    public void Cancel() => _token = null;
}
