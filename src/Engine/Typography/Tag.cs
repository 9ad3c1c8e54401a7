using System.Globalization;
using Engine.Authoring;
using Engine.Drawing;

namespace Engine.Typography;

internal enum TagKind { B, I, U, Color, Size, Link, Picture, Br, NoParse }

/// <summary>A well-formed tag of rich text.</summary>
internal readonly record struct Tag(TagKind Kind, bool Closes)
{
    private static readonly Dictionary<string, TagKind>.AlternateLookup<ReadOnlySpan<char>> Kinds = Enum.GetValues<TagKind>()
        .ToDictionary(kind => kind.ToString(), StringComparer.OrdinalIgnoreCase).GetAlternateLookup<ReadOnlySpan<char>>();

    private string? Link { get; init; }

    private Picture? Picture { get; init; }

    private Color Color { get; init; }

    private float Size { get; init; }

    private bool IsPercent { get; init; }

    /// <summary>Reads what stands between the brackets; null if that is no tag.</summary>
    public static Tag? Read(ReadOnlySpan<char> source)
    {
        var closes = source.StartsWith('/');
        var inside = source[(closes ? 1 : 0)..];
        var equals = inside.IndexOf('=');
        var name = equals < 0 ? inside.TrimEnd("/ ") : inside[..equals];
        if (!Kinds.TryGetValue(name, out var kind))
            return null;

        var tag = new Tag(kind, closes);
        var needsValue = !closes && kind is TagKind.Color or TagKind.Size or TagKind.Link or TagKind.Picture;
        if (needsValue != equals >= 0)
            return null;
        return needsValue ? tag.With(inside[(equals + 1)..].Trim("\"'")) : tag;
    }

    public TextStyle ApplyTo(TextStyle style) => Kind switch
    {
        TagKind.B => style with { Bold = true },
        TagKind.I => style with { Italic = true },
        TagKind.U => style with { Underline = true },
        TagKind.Color => style with { Color = Color },
        TagKind.Size => style with { Size = IsPercent ? style.Size * Size / 100 : Size },
        TagKind.Link => style with { Link = Link },
        TagKind.Picture => style with { Picture = Picture },
        _ => style,
    };

    private Tag? With(ReadOnlySpan<char> value) => Kind switch
    {
        _ when value.IsEmpty => null,
        TagKind.Color => Color.TryParse(value, out var color) || Theme.Current.TryGetColor(value.ToString(), out color)
            ? this with { Color = color }
            : null,
        TagKind.Size => float.TryParse(value.TrimEnd('%'), CultureInfo.InvariantCulture, out var size) && size is > 0 and <= 1000
            ? this with { Size = size, IsPercent = value[^1] == '%' }
            : null,
        TagKind.Picture => this with { Picture = Runtime.Assets.Load<Picture>(value.ToString()) },
        _ => this with { Link = value.ToString() },
    };
}
