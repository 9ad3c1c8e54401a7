using System.Globalization;
using System.Net;

namespace Backend.Http;

/// <summary>A piece of markup. Whatever is put into one is escaped, unless it is markup itself.</summary>
internal sealed class Html
{
    private readonly string _markup;

    private Html(string markup) => _markup = markup;

    public static Html Of(FormattableString template) =>
        new(string.Format(CultureInfo.InvariantCulture, template.Format, [.. template.GetArguments().Select(Escape)]));

    /// <summary>The text of a file that is built into the program, as it stands.</summary>
    public static Html Embedded(string name)
    {
        using var file = new StreamReader(typeof(Html).Assembly.GetManifestResourceStream(name)!);
        return new Html(file.ReadToEnd());
    }

    public override string ToString() => _markup;

    private static string Escape(object? value) => value switch
    {
        Html piece => piece._markup,
        IEnumerable<Html> pieces => string.Join('\n', pieces),
        _ => WebUtility.HtmlEncode(Convert.ToString(value, CultureInfo.InvariantCulture)) ?? "",
    };
}

/// <summary>A reply for a browser.</summary>
internal sealed record WebPage(Html Document, int Status = StatusCodes.Status200OK);
