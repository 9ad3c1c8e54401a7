using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Engine.Authoring;

/// <summary>One use of one file: the objects that it names, and the values of its parameters.</summary>
internal sealed partial class Scope(Theme theme)
{
    private readonly List<(string Name, SceneObject Object)> _objects = [];
    private readonly Dictionary<string, XObject> _origins = [];

    public Theme Theme => theme;

    public Dictionary<string, string> Parameters { get; } = [];

    /// <summary>The text with the value of the parameter in the place of each "${name}".</summary>
    public string Expand(string text) => !text.Contains("${") ? text : Placeholder().Replace(text, match =>
    {
        var name = match.Groups[1].Value;
        return Parameters.GetValueOrDefault(name)
            ?? throw new FormatException($"This file has no parameter \"{name}\".{Spelling.Suggest(name, Parameters.Keys)}");
    });

    /// <summary>Sets a parameter to the value that <paramref name="given"/> has in the file that uses this one.</summary>
    public void Take(XAttribute given, Scope user)
    {
        var name = given.Name.LocalName;
        _origins[name] = user.OriginOf(given);
        Parameters[name] = user.Expand(given.Value);
    }

    /// <summary>
    /// Where a value was written, which is where an error in it belongs: whoever uses this file may have handed it over.
    /// </summary>
    public XObject OriginOf(XObject node) => node is not XAttribute attribute || !attribute.Value.Contains("${")
        ? node
        : Placeholder().Matches(attribute.Value)
            .Select(match => _origins.GetValueOrDefault(match.Groups[1].Value))
            .FirstOrDefault(origin => origin is not null) ?? node;

    public T Parse<T>(XAttribute attribute) => Values.Parse<T>(Expand(attribute.Value), theme);

    public void Declare(SceneObject subject) => _objects.Add((subject.Name, subject));

    /// <summary>
    /// The object that "#Name" or "#Name/Child/Child" means, written at <paramref name="from"/>; "#" alone is that object
    /// itself. Of several with one name it is the nearest: below <paramref name="from"/>, else below its parent, and so on.
    /// </summary>
    public SceneObject Resolve(string reference, SceneObject from)
    {
        var steps = reference[1..].Split('/', 2);
        var start = steps[0] == "" ? from : Nearest(steps[0], from);
        return steps is [_, var path] ? Descend(start, path) : start;
    }

    public static SceneObject Descend(SceneObject start, string path)
    {
        var known = start.Walk(includeInactive: true).Skip(1).Select(below => below.Path[(start.Path.Length + 1)..]);
        return start.Find(path)
            ?? throw new FormatException($"\"{start.Name}\" has no child \"{path}\".{Spelling.Suggest(path, known)}");
    }

    private SceneObject Nearest(string name, SceneObject from)
    {
        for (var around = from; around is not null; around = around.Parent)
        {
            var found = _objects.FindAll(named => named.Name == name && named.Object.IsWithin(around));
            if (found is [var only])
                return only.Object;
            if (found.Count > 1)
                throw new FormatException(
                    $"\"#{name}\" may be {found[0].Object} or {found[1].Object}: rename one, or start from a parent.");
        }
        var hint = Spelling.Suggest(name, _objects.Select(named => named.Name));
        throw new FormatException($"Expected an object of this file, but none is called \"{name}\".{hint}");
    }

    [GeneratedRegex(@"\$\{([\w-]+)\}")]
    private static partial Regex Placeholder();
}
