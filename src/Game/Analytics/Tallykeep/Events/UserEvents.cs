using Engine.Platform;
using Game.Analytics.Core;

namespace Game.Analytics.Tallykeep;

/// <summary>Adds what the caller knows of the player to the event's "user" table.</summary>
public sealed class PlayerDataEvent(
    string? email, string? advertisingId, string? facebookId, string? deviceId, string? deviceModel, string? deviceOS,
    string? ipAddress, string? country, string? language, string? locale) : TallykeepEvent("playerData")
{
    public const int EMAIL_SIZE = 64, ADVERTISING_ID_SIZE = 80, FACEBOOK_ID_SIZE = 40, DEVICE_ID_SIZE = 80, IP_ADDRESS_SIZE = 15;
    public const int DEVICE_MODEL_SIZE = 64, DEVICE_OS_SIZE = 64, COUNTRY_SIZE = 64, LANGUAGE_SIZE = 64, LOCALE_SIZE = 15;

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        var user = UserOf(data);
        user["email"] = FormatString(email, EMAIL_SIZE);
        user["advertisingId"] = FormatString(advertisingId, ADVERTISING_ID_SIZE);
        user["facebookId"] = FormatString(facebookId, FACEBOOK_ID_SIZE);
        user["deviceId"] = FormatString(deviceId, DEVICE_ID_SIZE);
        user["deviceModel"] = FormatString(deviceModel, DEVICE_MODEL_SIZE);
        user["deviceOs"] = FormatString(deviceOS, DEVICE_OS_SIZE);
        user["ipAddress"] = FormatString(ipAddress, IP_ADDRESS_SIZE);
        user["country"] = FormatString(country, COUNTRY_SIZE);
        user["language"] = FormatString(language, LANGUAGE_SIZE);
        user["locale"] = FormatString(locale, LOCALE_SIZE);
    }
}

/// <summary>Adds the device's ids, model, system and address to the event's "user" table. The game never sends it.</summary>
public sealed class UserDetailsEvent(string? facebookId, string? advertisingId) : TallykeepEvent("userUpdate")
{
    public const int FACEBOOK_ID_SIZE = 40, ADVERTISING_ID_SIZE = 80, ANDROID_ID_SIZE = 80;
    public const int DEVICE_MODEL_SIZE = 64, DEVICE_OS_SIZE = 64, IP_ADDRESS_SIZE = 15;

    protected override void AddEventData(EventTable data)
    {
        base.AddEventData(data);
        var user = UserOf(data);
        user["facebookId"] = FormatString(facebookId, FACEBOOK_ID_SIZE);
        user["advertisingID"] = FormatString(advertisingId, ADVERTISING_ID_SIZE);
        user["android_id"] = FormatString(PlayerID.GetPlayerID(), ANDROID_ID_SIZE);
        user["deviceModel"] = FormatString(Device.Model, DEVICE_MODEL_SIZE);
        user["deviceOs"] = FormatString(Device.SystemDescription, DEVICE_OS_SIZE);
        user["ip"] = FormatString(IPManager.GetIP(IPType.IPv4), IP_ADDRESS_SIZE);
    }
}
