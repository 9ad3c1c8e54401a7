using Engine.Platform;
using Game.Online.GameServer;
using Game.Ui;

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

    /// <summary>If no browser opens the page, a popup says so and offers its address.</summary>
    public static void Open(string address)
    {
        var page = Resolve(address);
        if (!Links.Open(page))
            ConfirmationPopupPanel.Build().TTitle("NoBrowserTitle").TMessage("NoBrowserMessage")
                .TConfirmText("Copy").TCancelText("Okay").OnConfirm(() => Runtime.Host.Clipboard = page).Open();
    }
}
