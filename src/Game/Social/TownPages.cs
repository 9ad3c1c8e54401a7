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
    /// <param name="onCopied">Called if the player takes the address, to open it by hand.</param>
    /// <param name="onDeclined">Called if the player does not.</param>
    /// <returns>Whether a browser has opened it.</returns>
    public static bool Open(string address, Action? onCopied = null, Action? onDeclined = null)
    {
        var page = Resolve(address);
        if (Links.Open(page))
            return true;

        ConfirmationPopupPanel.Build().TTitle("NoBrowserTitle").TMessage("NoBrowserMessage")
            .TConfirmText("Copy").TCancelText("Okay").OnConfirm(Copy).OnCancel(onDeclined).Open();
        return false;

        void Copy()
        {
            Runtime.Host.Clipboard = page;
            onCopied?.Invoke();
        }
    }
}
