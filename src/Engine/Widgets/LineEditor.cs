using System.Globalization;
using System.Text;

namespace Engine.Widgets;

/// <summary>
/// One line of text with a caret and a selection. Both only ever stand between whole letters: neither a surrogate pair nor a
/// letter and its marks are split.
/// </summary>
internal sealed class LineEditor
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The end of the selection that stays where it is.</summary>
    public int Anchor { get; private set; }

    /// <summary>The most that <c>Text.Length</c> may be; 0 for no limit.</summary>
    public int Limit { get; set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    /// <summary>Every place where the caret can be, from 0 to the end.</summary>
    public int[] Stops { get; private set; } = [0];

    public void Select(int anchor, int caret) => (Anchor, Caret) = (StopFrom(anchor), StopFrom(caret));

    public void SelectAll() => Select(0, Text.Length);

    public void MoveTo(int index, bool extends) => Select(extends ? Anchor : index, index);

    /// <summary>The word at this place, or whatever stands between two words.</summary>
    public void SelectWord(int index)
    {
        if (Text.Length == 0)
            return;

        var start = index < Text.Length ? index : Step(index, -1);
        var isWord = IsWordAt(start);
        Select(Skip(start, -1, isWord), Skip(start, 1, isWord));
    }

    /// <summary>The next stop to the left (−1) or the right (1).</summary>
    public int Step(int index, int direction) =>
        Stops[Math.Clamp(Array.BinarySearch(Stops, index) + direction, 0, Stops.Length - 1)];

    /// <summary>The far end of the next word.</summary>
    public int StepOverWord(int index, int direction) =>
        Skip(Skip(index, direction, overWord: false), direction, overWord: true);

    /// <summary>Puts as much of it as the limit allows in the place of the selection.</summary>
    public void Replace(string inserted)
    {
        inserted = OneLine(inserted);
        var room = Limit > 0 ? Limit - (Text.Length - (End - Start)) : int.MaxValue;
        if (inserted.Length > room)
            inserted = inserted[..StringInfo.ParseCombiningCharacters(inserted).LastOrDefault(stop => stop <= room)];

        var caret = Start + inserted.Length;
        Text = Text[..Start] + inserted + Text[End..];
        Stops = [.. StringInfo.ParseCombiningCharacters(Text), Text.Length];
        Select(caret, caret);
    }

    private static string OneLine(string text) =>
        string.Concat(text.Trim('\r', '\n').ReplaceLineEndings(" ").Replace('\t', ' ')
            .Where(character => !char.IsControl(character)));

    private int StopFrom(int index) => Stops.FirstOrDefault(stop => stop >= index, Text.Length);

    private bool IsWordAt(int index) =>
        Text[index] == '_' || Rune.TryGetRuneAt(Text, index, out var rune) && Rune.IsLetterOrDigit(rune);

    private int Skip(int index, int direction, bool overWord)
    {
        while (Step(index, direction) is var next && next != index && IsWordAt(Math.Min(index, next)) == overWord)
            index = next;
        return index;
    }
}
