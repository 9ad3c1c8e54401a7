using System.Text.RegularExpressions;

namespace Backend.Platform.Realtime;

/// <summary>
/// Which topics a connection wants, written like <c>context == 'mail.refresh' || context == 'event.phase'</c>.
/// </summary>
/// <param name="alternatives">A topic is admitted if it passes every comparison of one of these.</param>
internal sealed partial class TopicFilter((bool IsEqual, string Topic)[][] alternatives)
{
    public static TopicFilter None { get; } = new([[]]);

    /// <summary>No text admits everything. Null if the text cannot be read.</summary>
    public static TopicFilter? Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return None;

        var matches = Array.ConvertAll(
            text.Split("||"), all => Array.ConvertAll(all.Split("&&"), each => Comparison().Match(each)));
        return matches.All(all => all.All(match => match.Success))
            ? new TopicFilter(Array.ConvertAll(matches, all => Array.ConvertAll(all, Read)))
            : null;

        static (bool, string) Read(Match match) => (match.Groups[1].Value == "==", match.Groups[2].Value);
    }

    public bool Admits(string topic) => alternatives.Any(all => all.All(test => test.Topic == topic == test.IsEqual));

    [GeneratedRegex(@"^\s*context\s*(==|!=)\s*'([^']*)'\s*$")]
    private static partial Regex Comparison();
}
