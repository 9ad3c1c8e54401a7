/*
 * Tests how access tokens are kept on the device: the current one per realm and project, and a
 * list of all accounts used there. Saving a token updates both, while deleting it clears only the
 * current one. List entries have the form access|refresh, and the refresh part identifies the
 * account.
 */
using Engine;
using Game.Online.Platform;

namespace Game.Tests.Online.Platform;

public sealed class TokenStorageTests : TestGame
{
    /// <summary>
    /// One day in milliseconds, the unit in which token lifetimes are given.
    /// </summary>
    private const long Day = 86_400_000;

    private readonly AccessTokenStorage _storage = new();

    private AccessToken? Stored => _storage.LoadTokenForRealm("c", "p").Value();

    /// <summary>
    /// In the third case the last entry with refresh token r is replaced, the earlier one stays and
    /// the empty entry is dropped. In the fourth, xr is not r, so the new entry is appended and the
    /// list before it is left as it was.
    /// </summary>
    [Theory]
    [InlineData("", "new|r")]
    [InlineData(",,", "new|r")]
    [InlineData("a|r,,b|r,c|s", "a|r,new|r,c|s")]
    [InlineData("a|xr,,", "a|xr,,,new|r")]
    [InlineData("|r", "new|r")]
    public void A_token_replaces_the_last_entry_of_its_account_or_is_appended(string list, string expected) =>
        Assert.Equal(expected, _storage.NextCompressedTokens(list, Token("new", "r")));

    /// <summary>
    /// The extreme lifetimes must not overflow when added to the current time: the largest still
    /// counts as valid and the smallest as expired.
    /// </summary>
    [Theory]
    [InlineData(Day - 1, true)]
    [InlineData(Day + 1000, false)]
    [InlineData(long.MaxValue, false)]
    [InlineData(long.MinValue, true)]
    public void A_token_counts_as_expired_a_day_early(long lifetime, bool isExpired) =>
        Assert.Equal(isExpired, Token("a", "r", lifetime).IsExpired);

    [Fact]
    public void Deleting_the_token_leaves_the_accounts_of_the_device()
    {
        Token("a", "r").Save();
        Token("b", "s").Save();
        Assert.Equal(("b", "s", Time.UtcNow.AddDays(2)), (Stored?.Token, Stored?.RefreshToken, Stored?.ExpiresAt));

        Stored!.Delete();
        // The access part differs from the saved "a", but the refresh part matches, and that is
        // enough to remove the entry.
        _storage.RemoveDeviceRefreshToken(_storage.Convert("other|r"));
        Assert.Null(Stored);
        Assert.Equal("b", Assert.Single(_storage.RetrieveDeviceRefreshTokens()).access_token);
    }

    [Fact]
    public void Tokens_are_on_disk_at_once_enciphered_and_private()
    {
        Token("plain-access", "plain-refresh").Save();

        // No frame runs after Save, so the files must have been written within the call.
        var files = Directory.GetFiles(Host.Folders.Data);
        Assert.Equal(["preferences.json", "tokens.key"], files.Select(Path.GetFileName).Order());
        foreach (var file in files)
        {
            Assert.DoesNotContain("plain-", File.ReadAllText(file));
            // Unix file modes are not supported on Windows, so the check is left out there.
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("not base64")]
    [InlineData("AAAA")]
    [InlineData("AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA")]
    public void A_damaged_token_is_no_token(string stored)
    {
        Token("a", "r").Save();
        // Only the refresh token is damaged. The intact access token does not help, since the two
        // are loaded together or not at all.
        Runtime.Preferences.SetString("c.p.refresh_token", stored);
        Assert.Null(Stored);
    }

    private AccessToken Token(string access, string refresh, long lifetime = 2 * Day) =>
        new(_storage, "c", "p", access, refresh, lifetime);
}
