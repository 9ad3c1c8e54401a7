using Backend.Definitions;
using Backend.Definitions.Reading;

namespace Backend.GameServer.Town;

/// <summary>The words of the pages that the backend serves to a browser.</summary>
internal sealed class TownTexts
{
    /// <summary>Each page's element, and the texts that it must have.</summary>
    private static readonly Dictionary<string, string[]> Pages = new()
    {
        ["sign"] = ["title", "text", "button"],
        ["signed"] = ["title", "text"],
        ["expired"] = ["title", "text"],
        ["board"] = ["title", "text", "empty", "nameless"],
        ["thanks"] = ["title", "text"],
        ["help"] = ["title", "text"],
    };

    private readonly Dictionary<(string Page, string Name), Localized> _texts = [];

    public TownTexts(Source source)
    {
        Footer = source.Localized("footer");
        foreach (var (page, names) in Pages)
        {
            var element = source.Children(page, atLeast: 1)[0];
            foreach (var name in names)
                _texts[(page, name)] = element.Localized(name);
        }

        Answers = [.. source.Children("answer").Select(answer => (answer.Localized("question"), answer.Localized("text")))];
    }

    public Localized Footer { get; }

    /// <summary>The entries of the help page.</summary>
    public IReadOnlyList<(Localized Question, Localized Text)> Answers { get; }

    public Localized this[string page, string name] => _texts[(page, name)];
}
