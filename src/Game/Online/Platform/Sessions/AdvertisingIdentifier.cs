namespace Game.Online.Platform.Sessions;

/// <summary>The id by which advertisers know a device. A desktop has none.</summary>
public static class AdvertisingIdentifier
{
    public static Promise<string> GetIdentifier() => Promise<string>.Successful("");
}
