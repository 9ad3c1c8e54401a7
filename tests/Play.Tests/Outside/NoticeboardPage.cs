using System.Web;
using Engine.Hosting;
using Game.Social;

namespace Play.Tests.Outside;

/// <summary>The town's noticeboard, as the player's browser has it.</summary>
internal static class NoticeboardPage
{
    private static readonly HttpClient Browser = new(new SocketsHttpHandler { UseProxy = false });

    /// <summary>Waits until the game opens the page on which the player agrees to the link, and agrees.</summary>
    public static void Sign(HeadlessHost host)
    {
        host.RunUntil(() => host.OpenedLinks.Count > 0);
        Sign(host.OpenedLinks[^1]);
    }

    public static void Sign(Uri page)
    {
        using var form = new FormUrlEncodedContent([new("code", HttpUtility.ParseQueryString(page.Query)["code"]!)]);
        Wait(Browser.PostAsync(page.GetLeftPart(UriPartial.Path), form)).EnsureSuccessStatusCode();
    }

    public static string Read() => Wait(Browser.GetStringAsync(TownPages.Resolve("/town/board")));

    private static T Wait<T>(Task<T> request) => request.GetAwaiter().GetResult();
}
