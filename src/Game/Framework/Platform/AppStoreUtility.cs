namespace Game.Framework;

/// <summary>The game's page in the store that it came from, where the configuration names one.</summary>
public static class AppStoreUtility
{
    private const string StoreIdKey = "android_app_store_id";

    public static bool HasGamePageId() => ConfigDatabase.HasKey(StoreIdKey);

    public static string GetUrl() => "market://details?id=" + ConfigDatabase.GetString(StoreIdKey);

    public static void OpenGamePage()
    {
        if (HasGamePageId())
            Runtime.Host.OpenInBrowser(new Uri(GetUrl()));
    }
}
