/*
 * Serves the noticeboard, the help page and a page of thanks. Each handler makes a TownPage for
 * its call, which settles the language and the texts, then builds the content and lets the
 * TownPage put the frame around it. The handlers only read, so reloading a page changes nothing.
 */
using Backend.GameServer.Sharing;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Town;

/// <summary>The pages that the game opens in a browser, in the place of a social network, a store and a support desk.</summary>
internal sealed class TownFeature : Feature
{
    public override void Map(PlatformRoutes routes)
    {
        routes.Page(HttpMethods.Get, "/town/board", Board);
        routes.Page(HttpMethods.Get, "/town/help", Help);
        routes.Page(HttpMethods.Get, "/town/thanks", call => new TownPage(call).Note("thanks"));
    }

    public override void ErasePersonalData(Turn turn) { }

    private static WebPage Board(PlatformCall call)
    {
        var town = new TownPage(call);
        // A notice may be in another language than the page, so the browser picks the writing
        // direction of each text and author by itself.
        var notices = Noticeboard.Read(call.Db).ConvertAll(notice => Html.Of($"""
            <li><p dir="auto">{notice.Text}</p><cite dir="auto">{notice.Author ?? town["board", "nameless"]}</cite></li>
            """));
        // An empty board still gets one list entry, which says so.
        if (notices.Count == 0)
            notices.Add(Html.Of($"<li><p>{town["board", "empty"]}</p></li>"));
        return town.Render("board", Html.Of($"<p>{town["board", "text"]}</p><ul>{notices}</ul>"));
    }

    private static WebPage Help(PlatformCall call)
    {
        var town = new TownPage(call);
        var answers = town.Texts.Answers.Select(answer =>
            Html.Of($"<section><h2>{answer.Question[town.Language]}</h2><p>{answer.Text[town.Language]}</p></section>"));
        return town.Render("help", Html.Of($"{answers}<p>{town["help", "text"]}</p>"));
    }
}
