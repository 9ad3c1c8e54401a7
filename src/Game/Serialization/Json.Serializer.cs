/*
 * Writes a data tree as compact JSON into a StringBuilder. AppendValue picks the form by the
 * runtime type of the node, and the array and object writers call it again for their contents,
 * passing on the depth. The methods return the builder they were given, so calls can be chained
 * and used as switch arms. Text goes through AppendString, which escapes it one character at a
 * time.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Game.Serialization;

public static partial class Json
{
    /// <summary>The writer. Its output is pure ASCII.</summary>
    internal static class Serializer
    {
        private static CultureInfo Invariant => CultureInfo.InvariantCulture;

        /// <summary>
        /// JSON has no form for NaN or infinity, so they become null. Float has its own arm because
        /// 0.1f widened to double would print as 0.10000000149011612. A whole double such as 2.0
        /// comes out as 2, which the reader returns as a long. Types without an arm, enumerations
        /// among them, are written as strings.
        /// </summary>
        public static StringBuilder AppendValue(StringBuilder json, object? node, int depth) => node switch
        {
            null => json.Append("null"),
            string text => AppendString(json, text),
            bool flag => json.Append(flag ? "true" : "false"),
            IList or IDictionary when depth >= MaxDepth =>
                throw new ArgumentException($"The tree is more than {MaxDepth} levels deep; it may contain itself."),
            IList list => AppendArray(json, list, depth + 1),
            IDictionary dictionary => AppendObject(json, dictionary, depth + 1),
            float number => float.IsFinite(number) ? json.Append(Invariant, $"{number:R}") : json.Append("null"),
            double number => double.IsFinite(number) ? json.Append(Invariant, $"{number:R}") : json.Append("null"),
            decimal number => json.Append(Invariant, $"{(double)number:R}"),
            sbyte or byte or short or ushort or int or uint or long or ulong => json.Append(Invariant, $"{node}"),
            _ => AppendString(json, Convert.ToString(node, Invariant)),
        };

        public static StringBuilder AppendString(StringBuilder json, ReadOnlySpan<char> text)
        {
            json.Append('"');
            foreach (var character in text)
                AppendEscapedCharacter(json, character);
            return json.Append('"');
        }

        /// <summary>
        /// Quote and backslash must be matched before the printable range, which contains both.
        /// Beyond ASCII each UTF-16 unit gets its own escape, so a surrogate pair becomes two.
        /// </summary>
        public static StringBuilder AppendEscapedCharacter(StringBuilder json, char character) => character switch
        {
            '"' or '\\' => json.Append('\\').Append(character),
            >= ' ' and <= '~' => json.Append(character),
            '\b' => json.Append(@"\b"),
            '\t' => json.Append(@"\t"),
            '\n' => json.Append(@"\n"),
            '\f' => json.Append(@"\f"),
            '\r' => json.Append(@"\r"),
            _ => json.Append(Invariant, $@"\u{(int)character:x4}"),
        };

        private static StringBuilder AppendArray(StringBuilder json, IList list, int depth)
        {
            json.Append('[');
            for (var i = 0; i < list.Count; i++)
                AppendValue(i > 0 ? json.Append(',') : json, list[i], depth);
            return json.Append(']');
        }

        private static StringBuilder AppendObject(StringBuilder json, IDictionary dictionary, int depth)
        {
            json.Append('{');
            var separator = "";
            for (var members = dictionary.GetEnumerator(); members.MoveNext(); separator = ",")
            {
                // JSON names must be strings, so an integer key 7 is written as "7".
                AppendString(json.Append(separator), Convert.ToString(members.Key, Invariant)).Append(':');
                AppendValue(json, members.Value, depth);
            }
            return json.Append('}');
        }
    }
}
