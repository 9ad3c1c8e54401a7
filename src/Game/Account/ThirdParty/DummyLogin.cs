/*
 * Fills the place of any provider without a login of its own; IsAvailable being false makes
 * ThirdPartyDisplay hide it entirely.
 */
using Game.Online.Platform.Auth;

namespace Game.Account;

/// <summary>A provider that is never available.</summary>
public sealed class DummyLogin : IThirdPartyLogin
{
    public AuthThirdParty AuthType => AuthThirdParty.Apple;

    public string? LocKey => null;

    public bool IsAvailable => false;

    public void Login(Action<LoginResult> callback) { }

    public void Cancel() { }
}
