using Engine.Platform;

namespace Game.Framework;

/// <summary>The game's web page in the store that it came from, where the configuration names one.</summary>
public static class AppStoreUtility
{
    private const string PageKey = "store_page_url";

    public static bool HasGamePageId() => !string.IsNullOrEmpty(ConfigDatabase.Find(PageKey));

    public static string GetUrl() => ConfigDatabase.GetString(PageKey);

    public static void OpenGamePage()
    {
        if (HasGamePageId())
            Links.Open(GetUrl());
    }
}
