using System.Text;

namespace Game.Serialization;

/// <summary>
/// Turns JSON into data trees and back. A tree is made of <see cref="ArrayDict"/>, <c>List&lt;object?&gt;</c>, string, long,
/// double, bool and null. Reading never throws: malformed input reads as null, so callers test the kind of the result.
/// </summary>
public static partial class Json
{
    /// <summary>
    /// Objects and arrays nested deeper than this are malformed; without a limit they could exhaust the stack.
    /// </summary>
    public const int MaxDepth = 256;

    /// <summary>Reads the first value of UTF-8 text.</summary>
    public static object? Deserialize(byte[]? json) => new Parser<byte>(json).Parse();

    /// <summary>Reads the first value of the text.</summary>
    public static object? Deserialize(string? json) => new Parser<char>(json).Parse();

    /// <summary>Writes a tree without white space. A given builder is emptied and used as the scratch buffer.</summary>
    public static string Serialize(object? node, StringBuilder? builder = null)
    {
        builder = builder?.Clear() ?? new StringBuilder(512);
        Serializer.AppendValue(builder, node, depth: 0);
        return builder.ToString();
    }
}
