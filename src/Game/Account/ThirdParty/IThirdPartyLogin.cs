using Game.Online.Platform.Auth;

namespace Game.Account;

/// <summary>A provider of external accounts, which proves who the player is with a token.</summary>
public interface IThirdPartyLogin
{
    AuthThirdParty AuthType { get; }

    /// <summary>The language key of the provider's name.</summary>
    string? LocKey { get; }

    bool IsAvailable { get; }

    /// <summary>Has the player sign in with the provider. If they cancel, or it fails, there is no callback.</summary>
    void Login(Action<LoginResult> callback);

    /// <summary>Signs out of the provider.</summary>
    void Cancel();
}

/// <summary>The provider's access token. Not a record, whose text form would show it.</summary>
public readonly struct LoginResult(string token)
{
    public string Token => token;
}

public static class ThirdPartyLogin
{
    public static IThirdPartyLogin Create(AuthThirdParty authType) =>
        authType == AuthThirdParty.Facebook ? new FacebookLogin() : new DummyLogin();
}
