using System.Globalization;
using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Market;

/// <summary>
/// What an <see cref="Amount"/> is counted in. Purses and measures grow from stage to stage, so one table serves all.
/// </summary>
internal enum Unit
{
    Pieces,
    Purses,
    Measures,
    Lots,
}

/// <summary>A number or a range with its unit, written "5000", "3-5 purses" or "2 lots".</summary>
internal sealed record Amount(int Least, int Most, Unit Unit)
{
    public static Amount Read(Source source, string name) =>
        Parse(source.Text(name).Split(' ', StringSplitOptions.RemoveEmptyEntries))
        ?? throw source.Problem($"\"{name}\" must be like \"3\" or \"4-6 measures\", but is \"{source.Text(name)}\"");

    public static Amount? Parse(string[] words)
    {
        var unit = words switch
        {
            [_] => Unit.Pieces,
            [_, "purse" or "purses"] => Unit.Purses,
            [_, "measure" or "measures"] => Unit.Measures,
            [_, "lot" or "lots"] => Unit.Lots,
            _ => (Unit?)null,
        };

        var ends = unit is null ? [] : Array.ConvertAll(words[0].Split('-'), Number);
        return ends.Length is 1 or 2 && ends[0] >= 0 && ends[0] <= ends[^1] ? new Amount(ends[0], ends[^1], unit!.Value) : null;

        static int Number(string text) => ushort.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : -1;
    }

    /// <summary>How many pieces one of its units is in this stage.</summary>
    /// <param name="stage">Says how large a purse and a measure are.</param>
    /// <param name="of">Says how large a lot is.</param>
    public int Scale(StageDefinition stage, Grantable? of = null) => Unit switch
    {
        Unit.Purses => stage.Purse,
        Unit.Measures => stage.Measure,
        Unit.Lots => stage.Measure * ((of as Holdable)?.Lot ?? 1),
        _ => 1,
    };
}

/// <summary>A reward or a price whose quantity may depend on the stage, written "3 ribbon" or "6 purses brass".</summary>
internal sealed record Goods(Grantable Resource, Amount Amount)
{
    public static Goods[] ReadAll(Source source, string name) =>
        Array.ConvertAll(source.Text(name).Split(','), phrase => Parse(source, name, phrase));

    public static Goods Read(Source source, string name) => Parse(source, name, source.Text(name));

    public Reward In(StageDefinition stage) => new(Resource, Amount.Least * Amount.Scale(stage, Resource));

    private static Goods Parse(Source source, string name, string phrase)
    {
        var words = phrase.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words is not [.. var number, var key] || Amount.Parse(number) is not { } amount || amount.Least != amount.Most)
            throw source.Problem($"\"{name}\" must be like \"3 ribbon\" or \"6 purses brass\", but has \"{phrase.Trim()}\"");

        return new Goods(
            source.Catalog.Named<Grantable>(key)
                ?? throw source.Problem($"\"{name}\" names \"{key}\", but there are no such goods"),
            amount);
    }
}
