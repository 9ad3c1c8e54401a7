using Game.Online.Platform.Auth;

namespace Game.Online.Platform;

/// <summary>
/// Keeps the current token of each realm across starts, and a list with the tokens of every account that has signed in on this
/// device. A realm is known by its ids and not by its address, which changes with every start of a local backend.
/// </summary>
public sealed class AccessTokenStorage(string prefix = "")
{
    private const char DeviceTokenDelimiter = ',';
    private const char DeviceTokenSeparator = '|';

    private string DeviceTokensKey => prefix + "device-tokens";

    private string DeviceTokens
    {
        get => SecretPreferences.Get(DeviceTokensKey);
        set => SecretPreferences.Set(DeviceTokensKey, value);
    }

    /// <summary>Complete on return; with null unless all of a token is stored.</summary>
    public Promise<AccessToken?> LoadTokenForRealm(string cid, string pid)
    {
        var keys = RealmKeys(cid, pid);
        var (token, refreshToken) = (SecretPreferences.Get(keys.Access), SecretPreferences.Get(keys.Refresh));
        var expires = Runtime.Preferences.GetString(keys.Expires);
        return Promise<AccessToken?>.Successful(token is "" || refreshToken is "" || expires is ""
            ? null
            : new AccessToken(this, cid, pid, token, refreshToken, expires));
    }

    /// <summary>Whether the realm has no token because it was deleted on purpose.</summary>
    public bool IsSignedOut(string cid, string pid) => Runtime.Preferences.Has(RealmKeys(cid, pid).SignedOut);

    /// <summary>
    /// Whether a token that does not load has been lost: there is one that cannot be read, or there is a key without the
    /// preferences that it belongs to.
    /// </summary>
    public bool HasLostToken(string cid, string pid) => !IsSignedOut(cid, pid)
        && (Runtime.Preferences.Has(RealmKeys(cid, pid).Refresh)
            || (SecretPreferences.HasKeyFile && !Runtime.Preferences.Has(DeviceTokensKey)));

    public Promise<Unit> SaveTokenForRealm(string cid, string pid, AccessToken token)
    {
        var keys = RealmKeys(cid, pid);
        KeepUnreadableTokens();
        Runtime.Preferences.Delete(keys.SignedOut);
        SecretPreferences.Set(keys.Access, token.Token);
        SecretPreferences.Set(keys.Refresh, token.RefreshToken);
        Runtime.Preferences.SetString(keys.Expires, PlatformTime.Format(token.ExpiresAt));
        StoreDeviceRefreshToken(token);

        // This is a guest's only way back into the account: it must survive a crash in the very next frame.
        Runtime.Preferences.Save();
        return Promise.Done;
    }

    /// <summary>The account stays in the device's list.</summary>
    public Promise<Unit> DeleteTokenForRealm(string cid, string pid)
    {
        var keys = RealmKeys(cid, pid);
        KeepUnreadableTokens();
        Runtime.Preferences.SetInt(keys.SignedOut, 1);
        Runtime.Preferences.Delete(keys.Access);
        Runtime.Preferences.Delete(keys.Refresh);
        Runtime.Preferences.Delete(keys.Expires);
        return Promise.Done;
    }

    public void StoreDeviceRefreshToken(AccessToken token) => DeviceTokens = NextCompressedTokens(DeviceTokens, token);

    public void RemoveDeviceRefreshToken(TokenResponse token) => DeviceTokens = string.Join(
        DeviceTokenDelimiter, Entries(DeviceTokens).Where(entry => !MatchesRefreshToken(entry, token.refresh_token)));

    public void ClearDeviceRefreshTokens() => Runtime.Preferences.Delete(DeviceTokensKey);

    public TokenResponse[] RetrieveDeviceRefreshTokens() => Array.ConvertAll(Entries(DeviceTokens), Convert);

    /// <summary>The list with the token in place of the last entry that has its refresh token, or else at the end.</summary>
    public string NextCompressedTokens(string list, AccessToken token)
    {
        var entries = Entries(list);
        var index = Array.FindLastIndex(entries, entry => MatchesRefreshToken(entry, token.RefreshToken));
        if (index < 0)
            return entries is [] ? Convert(token) : list + DeviceTokenDelimiter + Convert(token);

        entries[index] = Convert(token);
        return string.Join(DeviceTokenDelimiter, entries);
    }

    public string Convert(AccessToken token) => token.Token + DeviceTokenSeparator + token.RefreshToken;

    public TokenResponse Convert(string entry)
    {
        var pieces = entry.Split(DeviceTokenSeparator);
        return new TokenResponse { access_token = pieces[0], refresh_token = pieces is [_, var refresh] ? refresh : "" };
    }

    public static bool MatchesRefreshToken(string entry, string refreshToken) =>
        entry.EndsWith(DeviceTokenSeparator + refreshToken, StringComparison.Ordinal);

    private static string[] Entries(string list) => list.Split(DeviceTokenDelimiter, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Tokens whose key is missing may be read again when it is found, so a copy is kept before they go.</summary>
    private void KeepUnreadableTokens()
    {
        if (SecretPreferences.IsUnreadable(DeviceTokensKey))
        {
            Runtime.Preferences.KeepCopy();
            ClearDeviceRefreshTokens();
        }
    }

    private (string Access, string Refresh, string Expires, string SignedOut) RealmKeys(string cid, string pid)
    {
        var realm = $"{prefix}{cid}.{pid}";
        return ($"{realm}.access_token", $"{realm}.refresh_token", $"{realm}.expires", $"{realm}.signed_out");
    }
}
