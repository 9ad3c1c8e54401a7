/*
 * Puts content into the HTML frame that the town's pages share. The language and the texts are
 * settled when the object is made, so the title, content and footer of a page agree. Callers look
 * up words with the indexer and finish with Render or Note.
 */
using Backend.Definitions;
using Backend.Http;
using Backend.Platform;

namespace Backend.GameServer.Town;

/// <summary>Writes one page in the town's style, in the language of the query's "lang", or else the browser's.</summary>
internal sealed class TownPage(PlatformCall call)
{
    private static readonly Html Style = Html.Embedded("town.css");
    private static readonly Html Skyline = Html.Embedded("skyline.svg");

    /// <summary>
    /// The signing form repeats this language in its address, so the page that answers the form
    /// keeps it.
    /// </summary>
    public string Language { get; } = call.Request.Query.Optional("lang") is { } code ? Localized.Closest(code) : call.Language;

    /// <summary>
    /// Without texts the constructor already refuses, before a handler has done anything else.
    /// </summary>
    public TownTexts Texts { get; } =
        call.Realm.Catalog.All<TownTexts>().FirstOrDefault() ?? throw Refusal.NotFound("This backend has no pages.");

    public string this[string page, string name] => Texts[page, name][Language];

    /// <summary>A page with only its title and its text.</summary>
    public WebPage Note(string page) => Render(page, Html.Of($"<p>{this[page, "text"]}</p>"));

    /// <summary>
    /// The page's name is both the key of its title and the class that the style can go by.
    /// </summary>
    public WebPage Render(string page, Html content) => new(Html.Of($"""
        <!doctype html>
        <html lang="{Language}">
        <head>
        <meta charset="utf-8">
        <meta name="viewport" content="width=device-width, initial-scale=1">
        <title>{this[page, "title"]} · Varrow</title>
        <style>{Style}</style>
        </head>
        <body>
        <header>{Skyline}</header>
        <main class="{page}">
        <h1>{this[page, "title"]}</h1>
        {content}
        </main>
        <footer>{Texts.Footer[Language]}</footer>
        </body>
        </html>
        """));
}
