namespace Game.Online.Platform.Auth;

/// <summary>The providers of external accounts that a player can sign in with.</summary>
public enum AuthThirdParty
{
    Facebook = 0,
    Apple = 1,
}

public static class AuthThirdPartyMethods
{
    /// <summary>The provider's name on the wire.</summary>
    public static string? GetString(this AuthThirdParty thirdParty) => thirdParty switch
    {
        AuthThirdParty.Facebook => "facebook",
        AuthThirdParty.Apple => "apple",
        _ => null,
    };
}
