using System.Security.Cryptography;
using System.Text;
using Game.Online.Platform.Sessions;

namespace Game.Analytics.Core;

/// <summary>The ids by which the publisher's event service knows a device.</summary>
public static class PlayerID
{
    private static string? _advertisingIDCache;

    /// <summary>The salted digest of the device's id. A desktop has none, so this is the same everywhere.</summary>
    public static string GetPlayerID() => GetMd5Hash("");

    /// <summary>The MD5 digest of the text followed by the setting "player_id_salt", in lower-case hexadecimal.</summary>
    public static string GetMd5Hash(string input) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input + ConfigDatabase.Find("player_id_salt"))));

    /// <summary>Null until <see cref="CacheAdvertisingID"/> has succeeded.</summary>
    public static string? GetAdvertisingID() => _advertisingIDCache;

    public static void CacheAdvertisingID(Action<bool> isCached)
    {
        if (_advertisingIDCache is not null)
        {
            isCached(true);
            return;
        }

        AdvertisingIdentifier.GetIdentifier()
            .Then(id =>
            {
                _advertisingIDCache = id;
                isCached(true);
            })
            .Error(_ => isCached(false));
    }
}
