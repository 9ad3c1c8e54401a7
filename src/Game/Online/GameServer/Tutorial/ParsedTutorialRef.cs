using System.Globalization;

namespace Game.Online.GameServer.Tutorial;

public enum RefType { Direct, Prefix, Index, Invalid }

/// <summary>
/// How a command names objects: "Panel:Button" is one id, "Panel:*" all ids that begin so, and "Panel:List:2" the third child
/// of "Panel:List".
/// </summary>
public readonly struct ParsedTutorialRef
{
    public readonly RefType type;
    public readonly string id;

    /// <summary>The position of the child, or the length of the prefix.</summary>
    public readonly int num;

    public ParsedTutorialRef(string text)
    {
        (type, id, num) = Parse(text);
        if (type == RefType.Invalid)
            Log.Warning($"Cannot parse invalid tutorial id ref: {text}");
    }

    /// <summary>Whether an object with this id is named, or is the parent of the one that is.</summary>
    public bool Matches(string fullId) => type switch
    {
        RefType.Prefix => fullId.AsSpan().StartsWith(id.AsSpan(0, num)),
        RefType.Invalid => false,
        _ => fullId == id,
    };

    public override string ToString() => FormattableString.Invariant($"ParsedTutorialRef[{type}, {id}, {num}]");

    private static (RefType, string, int) Parse(string text)
    {
        var colon = text.LastIndexOf(':');
        if (colon <= 0 || colon == text.Length - 1)
            return (RefType.Invalid, text, 0);
        if (text[colon + 1] == '*')
            return (RefType.Prefix, text, colon + 1);
        if (!char.IsAsciiDigit(text[colon + 1]) || text.LastIndexOf(':', colon - 1) <= 0)
            return (RefType.Direct, text, 0);

        return int.TryParse(text.AsSpan(colon + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var index)
            ? (RefType.Index, text[..colon], index)
            : (RefType.Invalid, text, 0);
    }
}
