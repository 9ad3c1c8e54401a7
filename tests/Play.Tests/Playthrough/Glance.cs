using System.Globalization;
using System.Text.RegularExpressions;
using Engine.Hosting;

namespace Play.Tests.Playthrough;

/// <summary>A button with a price, on the card of a machine.</summary>
internal sealed record Offer(SeenWords Button, string Machine, double Price)
{
    public bool IsForUnits => Button.Words.StartsWith('+');
}

/// <summary>What a player makes of one look: glim and goals on the left, the machines' cards on the right.</summary>
internal sealed partial class Glance(IEnumerable<SeenWords> labels)
{
    private const string Suffixes = "KMBCDEFGH";

    private readonly SeenWords[] _labels =
        [.. labels.Select(label => label with { Words = Blanks().Replace(label.Words, " ") })];

    /// <summary>Nothing lies over the building.</summary>
    public bool IsAtHome => Find("To a bonus") is not null;

    /// <summary>A machine needs somebody who has not joined.</summary>
    public bool IsRefusal => Find("Browse the market") is not null;

    /// <summary>Where the main screen is benchmarked. The playthrough stops here too, to notice a new wording.</summary>
    public bool IsLateInTheFirstBuilding => Goals.Contains("Own 10 Tide Wheels");

    public double Glim => _labels.Where(label => label.Place is { X: < 0.2f, Y: > 0.88f }).Max(Amount) ?? 0;

    public IEnumerable<string> Goals =>
        _labels.Where(label => label.Place.X < 0.15f && Sentence().IsMatch(label.Words)).Select(label => label.Words);

    public IEnumerable<SeenWords> Cards => _labels.Where(label => label.Place is { X: > 0.72f, Y: > 0.1f and < 0.86f });

    public IEnumerable<Offer> Offers =>
        from button in Cards
        where button is { LooksDisabled: false, Words: "Build" or "Automate" or ['+', ..] }
        let title = Cards.Where(label => IsTitle(label) && label.Place.Y - button.Place.Y is > 0 and < 0.33f).MinBy(From(button))
        let price = Cards.Where(label => Amount(label) is not null && label.Place.Y - button.Place.Y is > -0.07f and < 0.01f)
            .MinBy(From(button))
        where title is not null && price is not null
        select new Offer(button, title.Words, Amount(price)!.Value);

    /// <summary>The first of these that is there to be tapped.</summary>
    public SeenWords? Find(params string[] wordings) => wordings
        .Select(words => _labels.LastOrDefault(label => label.Words == words && !label.LooksDisabled))
        .FirstOrDefault(label => label is not null);

    public override string ToString() => string.Join(" | ", _labels.Select(label => label.Words));

    private static bool IsTitle(SeenWords label) =>
        Title().IsMatch(label.Words) && label.Words is not ("Build" or "Automate" or "Collect");

    private static Func<SeenWords, float> From(SeenWords origin) => label => Vector2.Distance(label.Place, origin.Place);

    private static double? Amount(SeenWords label)
    {
        if (Number().Match(label.Words) is not { Success: true, Groups: [_, var figures, var suffix] })
            return null;

        var thousands = suffix.Success ? Suffixes.IndexOf(suffix.Value, StringComparison.Ordinal) + 1 : 0;
        return double.Parse(figures.Value, CultureInfo.InvariantCulture) * Math.Pow(1000, thousands);
    }

    [GeneratedRegex(@"^([\d.]+)(?: ([A-Z]))?$")]
    private static partial Regex Number();

    [GeneratedRegex(@"^[A-Z][a-z]+( [A-Z][a-z]+)*$")]
    private static partial Regex Title();

    [GeneratedRegex(@"^[A-Z][a-z]+ ")]
    private static partial Regex Sentence();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();
}
