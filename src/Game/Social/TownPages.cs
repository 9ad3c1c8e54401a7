using Engine.Platform;
using Game.Online.GameServer;

namespace Game.Social;

/// <summary>Opens web pages, among them those of the game's own backend, whose port differs from run to run.</summary>
public static class TownPages
{
    /// <summary>A path such as "/town/board" becomes that page of the platform, in the player's language.</summary>
    public static string Resolve(string address)
    {
        if (!address.StartsWith('/'))
            return address;

        var language = ServiceManager.Resolve<RootObjectStore>().GetFirstAvailableInstance<Account.User>()?.lang;
        var separator = address.Contains('?') ? '&' : '?';
        return $"{ConfigDatabase.GetString("platform").TrimEnd('/')}{address}{separator}lang={language}";
    }

    public static void Open(string address) => Links.Open(Resolve(address));
}
