/*
 * Turns a template's XML into a detached tree of scene objects, in passes that share one theme and
 * one collection of problems. Expand and Describe walk the elements first, creating objects and
 * components and noting what is said about their placement and members. Place then works out sizes
 * from the root down, FillComponents reads the noted elements into the components, and
 * CheckComponents runs last. Problems are thrown together before the checks and again after them,
 * so a check sees only components that were filled without a problem.
 */
using System.Xml.Linq;

namespace Engine.Authoring;

/// <summary>
/// Builds the objects of a template: first the whole tree, then all fields, so that a reference may point forwards.
/// </summary>
internal sealed class TreeBuilder
{
    /// <summary>
    /// What one element, read in one scope, says about an object or a component. Later ones override earlier ones.
    /// </summary>
    private readonly record struct Clause(XElement Element, Scope Scope);

    private readonly Theme _theme = Theme.Current;
    private readonly Problems _problems = new();
    /// <summary>
    /// Templates now being expanded, the innermost on top. One that is finished is taken off again,
    /// so a template may be used twice side by side, but not inside itself.
    /// </summary>
    private readonly Stack<Template> _using = [];
    private readonly Dictionary<SceneObject, Placement> _placements = [];
    /// <summary>
    /// Insertion order is the order of filling. Each list is in reading order, a template's own
    /// clauses before those of the element that uses it.
    /// </summary>
    private readonly OrderedDictionary<Component, List<Clause>> _components = [];

    public static SceneObject Build(Template template)
    {
        var builder = new TreeBuilder();
        // Only the last part of the name is kept: "menus/main" gives "main".
        var root = SceneObject.Detached(template.Name.Split('/')[^1]);
        builder.Expand(template, root, use: null);
        builder.Place(root, Drawing.Canvas.ReferenceScreen);
        builder.FillComponents();
        builder._problems.ThrowIfAny();
        builder.CheckComponents();
        builder._problems.ThrowIfAny();
        return root;
    }

    private void Expand(Template template, SceneObject subject, Clause? use)
    {
        if (_using.Contains(template))
            throw new FormatException($"\"{template.Name}\" uses itself.");

        var scope = new Scope(_theme);
        foreach (var parameter in template.Source.Elements("param"))
        {
            _problems.Try(parameter, () =>
            {
                var name = (string?)parameter.Attribute("name") ?? throw new FormatException("Expected a name.");
                if (IsReserved(name))
                    throw new FormatException($"\"{name}\" means something on every object: call the parameter otherwise.");
                // A given value is taken with the scope of the use element, where it was written.
                // A default is expanded in the new scope, after the parameters above it were set.
                if (use?.Element.Attribute(name) is { } given)
                    scope.Take(given, use.Value.Scope);
                else
                    scope.Parameters[name] = scope.Expand((string?)parameter.Attribute("default") ?? "");
            });
        }

        _using.Push(template);
        Describe(subject, new Clause(template.Source, scope));
        _using.Pop();
    }

    private static bool IsReserved(string name) =>
        name is "name" or "template" or "object" || Placement.Attributes.Contains(name);

    private void Describe(SceneObject subject, Clause clause)
    {
        var (element, scope) = clause;
        var known = new HashSet<string>(Placement.Attributes) { element.Name == "with" ? "object" : "name" };
        // The template goes first, so that what this element says comes later and overrides it. If
        // it failed, its parameters are not known and those given here would be reported as
        // mistakes, so the element is left.
        if (element.Name == "use" && !Use(subject, clause, known))
            return;

        var placement = _placements.TryGetValue(subject, out var earlier)
            ? earlier
            : _placements[subject] = new Placement(_problems);
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (!known.Contains(name))
                _problems.Add(attribute, $"<{element.Name}> has no attribute \"{name}\".{Spelling.Suggest(name, known)}");
            else if (name == "name")
                _problems.Try(attribute, () => subject.Name = scope.Expand(attribute.Value));
            else if (Placement.Attributes.Contains(name))
                placement.Take(attribute, scope);
        }

        if (element.Name != "with")
            scope.Declare(subject);
        // A copy taken before the children are read, as they add components. If a template gave
        // one component of a type, the first element of that type changes it and a second element
        // adds another.
        var inherited = subject.Components.ToArray().ToList();
        foreach (var child in element.Elements())
            _problems.Try(child, () => ReadChild(subject, new Clause(child, scope), inherited));
    }

    /// <summary>
    /// Makes the object what its template says, and adds the template's parameters to the attributes that are known.
    /// </summary>
    private bool Use(SceneObject subject, Clause clause, HashSet<string> known)
    {
        _problems.Try(clause.Element, () =>
        {
            var name = clause.Element.Attribute("template") ?? throw new FormatException("<use> needs \"template\".");
            var template = (Template)Runtime.Assets.Load(
                typeof(Template), clause.Scope.Expand(name.Value), clause.Scope.OriginOf(name));
            Expand(template, subject, clause);
            known.UnionWith(
                ["template", .. template.Source.Elements("param").Attributes("name").Select(parameter => parameter.Value)]);
        });
        // "template" becomes known only in the last step above, so its presence tells that the
        // template was loaded and expanded without an exception.
        return known.Contains("template");
    }

    /// <param name="inherited">
    /// The components that a template gave the object, and that no element here has spoken of yet.
    /// </param>
    private void ReadChild(SceneObject subject, Clause clause, List<Component> inherited)
    {
        var element = clause.Element;
        switch (element.Name.LocalName)
        {
            case "object" or "use":
                Describe(new SceneObject("Object", subject), clause);
                break;
            case "with":
                var path = (string?)element.Attribute("object") ?? throw new FormatException("<with> needs \"object\".");
                Describe(Scope.Descend(subject, clause.Scope.Expand(path)), clause);
                break;
            // Parameters directly under the root element were read by Expand. Deeper down, a param
            // element ends in the error below.
            case "param" when element.Parent?.Parent is null:
                break;
            case [var first, ..] when char.IsUpper(first):
                var type = TypeCatalog.Resolve(element, typeof(Component));
                var component = inherited.Find(candidate => candidate.GetType() == type) ?? subject.Add(type);
                inherited.Remove(component);
                _components.TryAdd(component, []);
                _components[component].Add(clause);
                break;
            default:
                throw new FormatException($"Expected <object>, <use>, <with> or a component, not <{element.Name}>.");
        }
    }

    private void Place(SceneObject subject, Vector2 parentSize)
    {
        var size = _placements.TryGetValue(subject, out var placement) ? placement.Apply(subject, parentSize) : Vector2.Zero;
        // A root or canvas without a size of its own takes that of its surroundings; another
        // object without one passes zero on to its children.
        if (size == Vector2.Zero && (subject.Parent is null || subject.Get<Drawing.Canvas>() is not null))
            size = parentSize;
        foreach (var child in subject.Children)
            Place(child, size);
    }

    private void FillComponents()
    {
        foreach (var (component, clauses) in _components)
        {
            var readers = clauses.ConvertAll(clause => new MemberReader(clause.Scope, component.Owner, _problems));
            // Each clause is read in its own scope, in order. ToList makes all the reading happen
            // before Require, which gets what the clauses gave together, so a member set in the
            // template need not be repeated.
            var given = readers.Zip(clauses).SelectMany(pair => pair.First.Fill(component, pair.Second.Element)).ToList();
            readers[^1].Require(component, clauses[^1].Element, given);
        }
    }

    private void CheckComponents()
    {
        foreach (var (component, clauses) in _components)
        {
            if (component is IChecked checkable)
                _problems.Try(clauses[^1].Element, checkable.Check);
        }
    }
}
