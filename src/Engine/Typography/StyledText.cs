using System.Runtime.InteropServices;

namespace Engine.Typography;

/// <summary>
/// A text with its tags taken out: the characters that show, and their styles. It reuses its buffers from text to text.
/// </summary>
internal sealed class StyledText
{
    private const string PictureMark = "\uFFFC";
    private const int MostKnownTags = 32;
    private const string EndOfLiteral = "</noparse>";

    private readonly List<char> _characters = [];
    private readonly List<TextSpan> _spans = [];
    private readonly List<Tag> _open = [];
    private Dictionary<string, Tag?>? _known;
    private TextStyle _plain;

    public ReadOnlySpan<char> Characters => CollectionsMarshal.AsSpan(_characters);

    public ReadOnlySpan<TextSpan> Spans => CollectionsMarshal.AsSpan(_spans);

    private TextStyle CurrentStyle
    {
        get
        {
            var style = _plain;
            foreach (var tag in _open)
                style = tag.ApplyTo(style);
            return style;
        }
    }

    public void Read(ReadOnlySpan<char> source, float size, bool isRich)
    {
        _characters.Clear();
        _spans.Clear();
        _open.Clear();
        _plain = new TextStyle(size);

        while (isRich && source.IndexOf('<') is >= 0 and var start)
        {
            Append(source[..start], CurrentStyle);
            source = source[(start + 1)..];
            var end = source.IndexOfAny('<', '>');
            if (end > 0 && source[end] == '>' && Recall(source[..end]) is { } tag && (!tag.Closes || Close(tag.Kind)))
                source = Obey(tag, source[(end + 1)..]);
            else
                Append("<", CurrentStyle);
        }
        Append(source, CurrentStyle);
    }

    // A price that runs brings the same tags with every value, and looking up their names allocates.
    private Tag? Recall(ReadOnlySpan<char> source)
    {
        var known = (_known ??= []).GetAlternateLookup<ReadOnlySpan<char>>();
        if (known.TryGetValue(source, out var tag))
            return tag;

        if (_known.Count >= MostKnownTags)
            _known.Clear();
        return known[source] = Tag.Read(source);
    }

    /// <returns>What is left to read.</returns>
    private ReadOnlySpan<char> Obey(Tag tag, ReadOnlySpan<char> source)
    {
        switch (tag)
        {
            case { Closes: true }:
                break;
            case { Kind: TagKind.Br }:
                Append("\n", CurrentStyle);
                break;
            case { Kind: TagKind.Picture }:
                Append(PictureMark, tag.ApplyTo(CurrentStyle));
                break;
            case { Kind: TagKind.NoParse }:
                var end = source.IndexOf(EndOfLiteral, StringComparison.OrdinalIgnoreCase);
                Append(end < 0 ? source : source[..end], CurrentStyle);
                return end < 0 ? [] : source[(end + EndOfLiteral.Length)..];
            default:
                _open.Add(tag);
                break;
        }
        return source;
    }

    // Tags need not nest: translators overlap them.
    private bool Close(TagKind kind)
    {
        for (var index = _open.Count - 1; index >= 0; index--)
        {
            if (_open[index].Kind != kind)
                continue;

            _open.RemoveAt(index);
            return true;
        }
        return false;
    }

    private void Append(ReadOnlySpan<char> characters, TextStyle style)
    {
        if (characters.IsEmpty)
            return;

        var start = _characters.Count;
        _characters.AddRange(characters);
        if (_spans is [.., var last] && last.Style == style)
            _spans[^1] = last with { End = _characters.Count };
        else
            _spans.Add(new TextSpan(start, _characters.Count, style));
    }
}
