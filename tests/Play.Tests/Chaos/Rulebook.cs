using System.Globalization;
using System.Xml.Linq;
using Engine.Platform;

namespace Play.Tests.Chaos;

/// <summary>The definitions as they are written, read without any code of the backend or the game.</summary>
internal sealed class Rulebook
{
    private readonly Dictionary<string, XElement> _byId = Directory
        .EnumerateFiles(Path.Combine(ContentFolder.Shipped, "definitions"), "*.xml", SearchOption.AllDirectories)
        .Select(file => XDocument.Load(file).Root!)
        .SelectMany(root => root.Elements().Prepend(root))
        .Where(element => element.Attribute("id") is not null)
        .ToDictionary(element => element.Text("id"));

    public XElement Climb => this["long_dusk"];

    public XElement this[string id] => _byId[id];

    /// <summary>The id behind a symbol such as "agent.wick" or "currency.soft_currency".</summary>
    public string IdOf(string symbol) => symbol.Split('.')[^1] is var name && _byId.ContainsKey(name)
        ? name
        : _byId.Values.FirstOrDefault(element => element.Text("symbol") == name)?.Text("id") ?? symbol;

    /// <summary>The starter event or the recurring one that is played in an operation; null for the climb.</summary>
    public XElement? EventOf(XElement operation) => _byId.Values.FirstOrDefault(element =>
        element.Text("operation") == operation.Text("id") && element.Elements("threshold").Any());

    /// <summary>The prizes of an event, for a final score and rank. An event without ranks has only thresholds.</summary>
    public static IEnumerable<(string Id, int Quantity)> Prizes(XElement liveEvent, double score, long rank) => liveEvent
        .Elements("threshold").Where(threshold => threshold.Number("score") <= score)
        .Concat(liveEvent.Elements("rank").Where(prize => prize.Number("from") <= rank).TakeLast(1))
        .SelectMany(prize => prize.Goods("reward"));

    /// <summary>Whose patches the milestones of a generator pay.</summary>
    public string FirstAgentOf(string generator) => _byId.Values
        .Where(element => element.Name == "agent")
        .First(agent => agent.Elements("bonus").Any(bonus => bonus.Words("for").Contains(generator)))
        .Text("id");
}

internal static class Attributes
{
    public static string Text(this XElement element, string name) => (string?)element.Attribute(name) ?? "";

    public static double Number(this XElement element, string name) => (double)element.Attribute(name)!;

    public static bool Is(this XElement element, params string[] kinds) => kinds.Contains(element.Name.LocalName);

    public static string[] Words(this XElement element, string name) =>
        element.Text(name).Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Reads "5 brass, 1 button".</summary>
    public static IEnumerable<(string Id, int Quantity)> Goods(this XElement element, string name) =>
        element.Words(name).Chunk(2).Select(pair => (pair[1], int.Parse(pair[0], CultureInfo.InvariantCulture)));
}
