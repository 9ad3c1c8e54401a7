namespace Game.Online.Platform;

/// <summary>The token that authorises a player's requests in one realm, and the token that buys the next one.</summary>
public sealed class AccessToken
{
    private readonly AccessTokenStorage _storage;

    /// <param name="expiresIn">In milliseconds.</param>
    public AccessToken(AccessTokenStorage storage, string cid, string pid, string token, string refreshToken, long expiresIn)
        : this(storage, cid, pid, token, refreshToken, PlatformTime.After(expiresIn / 1000.0))
    {
    }

    /// <param name="expiresAtISO">If it cannot be read, the token counts as expired and gets refreshed.</param>
    public AccessToken(
        AccessTokenStorage storage, string cid, string pid, string token, string refreshToken, string expiresAtISO)
        : this(storage, cid, pid, token, refreshToken, PlatformTime.Parse(expiresAtISO) ?? DateTime.UnixEpoch)
    {
    }

    private AccessToken(
        AccessTokenStorage storage, string cid, string pid, string token, string refreshToken, DateTime expiry) =>
        (_storage, Cid, Pid, Token, RefreshToken, ExpiresAt) = (storage, cid, pid, token, refreshToken, expiry);

    public string Token { get; private set; }

    public string RefreshToken { get; }

    public DateTime ExpiresAt { get; private set; }

    public string Cid { get; }

    public string Pid { get; }

    /// <summary>True a day early, so that a token that is good at the start outlasts the sitting.</summary>
    public bool IsExpired => Time.UtcNow.AddDays(1) > ExpiresAt;

    public Promise<Unit> Save() => _storage.SaveTokenForRealm(Cid, Pid, this);

    public Promise<Unit> Delete() => _storage.DeleteTokenForRealm(Cid, Pid);

    /// <summary>Has the next request refused, which refreshes the token. This is for debugging.</summary>
    public void CorruptAccessToken()
    {
        Token = Guid.AllBitsSet.ToString();
        Save();
    }

    /// <summary>Has the next request refresh the token. This is for debugging.</summary>
    public void ExpireAccessToken()
    {
        ExpiresAt = Time.UtcNow.AddDays(-2);
        Save();
    }
}
