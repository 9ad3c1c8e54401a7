namespace Game.Account;

/// <summary>Contacts no network: the player signs in with a pass of this computer's <see cref="PassOffice"/>.</summary>
public sealed class PassNetwork : ISocialNetworkSdk
{
    public string? AccessToken { get; private set; }

    public void Init(Action onComplete) => onComplete();

    public void LogIn(string[] readPermissions, Action onAnswer) => PassPopup.OpenWith(token =>
    {
        AccessToken = token;
        onAnswer();
    });

    public void LogOut() => AccessToken = null;
}
