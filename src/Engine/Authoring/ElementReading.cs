/*
 * Reads single attributes of an element, throwing a FormatException that names the element when
 * one is missing or unknown.
 */
using System.Xml.Linq;

namespace Engine.Authoring;

/// <summary>Helpers for assets that read their own XML. What these throw is meant for <see cref="Problems.Try"/>.</summary>
internal static class ElementReading
{
    /// <summary>
    /// An empty value counts as missing.
    /// </summary>
    public static string Required(this XElement element, string name) =>
        (string?)element.Attribute(name) is { Length: > 0 } text
            ? text
            : throw new FormatException($"<{element.Name}> needs \"{name}\".");

    /// <summary>
    /// Only an absent attribute gives the usual value; an empty one is still parsed.
    /// </summary>
    public static T Optional<T>(this XElement element, string name, T usual) =>
        element.Attribute(name) is { } given ? Values.Parse<T>(given.Value, Theme.Current) : usual;

    /// <summary>
    /// Throws at the first unknown name, so a second one shows only once that is corrected.
    /// </summary>
    public static void ExpectAttributes(this XElement element, params string[] known)
    {
        if (element.Attributes().Select(attribute => attribute.Name.LocalName).Except(known).FirstOrDefault() is { } name)
            throw new FormatException($"<{element.Name}> has no attribute \"{name}\".{Spelling.Suggest(name, known)}");
    }
}
