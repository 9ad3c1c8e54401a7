using System.Collections;
using System.Globalization;

namespace Game.Serialization;

/// <summary>The conversions that let a tree read from text and a tree built in memory load alike.</summary>
internal static class Node
{
    /// <summary>Whether the node is a value or null, and no container.</summary>
    public static bool IsScalar(object? node) => node is null or long or string or double or IConvertible;

    // Text that is no number and values out of range throw; fractions round to the even neighbour; null is zero.
    public static bool ToBool(object? node) => Convert.ToBoolean(node, CultureInfo.InvariantCulture);

    public static int ToInt(object? node) => Convert.ToInt32(node, CultureInfo.InvariantCulture);

    public static long ToLong(object? node) => Convert.ToInt64(node, CultureInfo.InvariantCulture);

    public static ulong ToULong(object? node) => Convert.ToUInt64(node, CultureInfo.InvariantCulture);

    public static double ToDouble(object? node) => Convert.ToDouble(node, CultureInfo.InvariantCulture);

    public static float ToFloat(object? node)
    {
        var value = ToDouble(node);
        return float.IsInfinity((float)value) && double.IsFinite(value)
            ? throw new OverflowException($"{ToText(value)} is too large for single precision.")
            : (float)value;
    }

    public static object ToPrimitive(object node, Type type) =>
        type == typeof(float) ? ToFloat(node) : Convert.ChangeType(node, type, CultureInfo.InvariantCulture);

    public static object ToEnum(object node, Type type) => Enum.ToObject(type, ToLong(node));

    public static string? ToText(object? node) => node switch
    {
        null => null,
        string text => text,
        double number => number.ToString("G15", CultureInfo.InvariantCulture),
        _ => Convert.ToString(node, CultureInfo.InvariantCulture),
    };

    /// <summary>The id that a list entry names, if it names one.</summary>
    public static long? IdOf(IDictionary<string, object?> entry) =>
        entry.TryGetValue("id", out var id) && IsScalar(id) ? ToLong(id) : null;

    /// <summary>Where in <paramref name="elements"/> the first one with the id of <paramref name="entry"/> is, or -1.</summary>
    public static int IndexOfMatch(IList elements, IDictionary<string, object?> entry)
    {
        if (IdOf(entry) is not { } id)
            return -1;

        for (var i = 0; i < elements.Count; i++)
        {
            if (elements[i] is ISerializeIdentifiable element && element.SerializationID == id)
                return i;
        }
        return -1;
    }

    /// <summary>The first of <paramref name="elements"/> with the id of <paramref name="entry"/>.</summary>
    public static T? FindMatch<T>(LinkedList<T> elements, IDictionary<string, object?> entry) where T : class
    {
        if (IdOf(entry) is not { } id)
            return null;

        foreach (var element in elements)
        {
            if (element is ISerializeIdentifiable identifiable && identifiable.SerializationID == id)
                return element;
        }
        return null;
    }
}
