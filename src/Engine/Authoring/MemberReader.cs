/*
 * Fills objects from XML by reflection, gathering faults in the shared Problems instead of
 * stopping at the first. Fill matches the entries of an element to authored members and sets them;
 * Create makes a record, then runs Fill and Require on it. Read turns one node into a value:
 * ReadText parses text or looks up assets and objects, and ReadElement handles nested elements,
 * calling Create again for records within records. Callers must check the Problems afterwards,
 * since a returned object may be only partly filled.
 */
using System.Xml.Linq;
using Engine.Assets;

namespace Engine.Authoring;

/// <summary>
/// Sets the authored members of a component, a data asset or a record from the attributes and children of an element.
/// </summary>
/// <param name="owner">The object that references are resolved from; null in a file without objects.</param>
internal sealed class MemberReader(Scope scope, SceneObject? owner, Problems problems)
{
    /// <returns>The members that the element names.</returns>
    public IReadOnlyCollection<AuthoredMember> Fill(object target, XElement element)
    {
        var type = target.GetType();
        // The last entry for a member wins. Entries yields styles, then attributes, then children,
        // so a child element beats an attribute of the same name.
        var given = new Dictionary<AuthoredMember, XObject>();
        foreach (var (name, node) in Entries(element, type))
        {
            if (AuthoredMember.Find(type, name) is { } member)
                given[member] = node;
            else
                problems.Add(node, $"{type.Name} has no field \"{name}\".{Hint(type, name)}");
        }

        // In the order of declaration, as when an object is copied, so that a template and its instances agree.
        foreach (var member in AuthoredMember.AllOf(type))
        {
            // A value that cannot be read leaves its member as it was, and the loop goes on. A
            // struct target stays boxed, so Set changes this very instance and not a copy.
            if (given.TryGetValue(member, out var node))
                problems.Try(scope.OriginOf(node), () => member.Set(target, Read(member.Type, node)));
        }
        // Includes members whose value could not be read, so that Require does not also call them
        // missing.
        return given.Keys;
    }

    /// <summary>
    /// Except compares members by reference, which works because AllOf caches the members of each
    /// type.
    /// </summary>
    public void Require(object target, XElement element, IEnumerable<AuthoredMember> given)
    {
        foreach (var member in AuthoredMember.AllOf(target.GetType()).Where(member => member.IsRequired).Except(given))
            problems.Add(element, $"{target.GetType().Name} needs \"{member.Name}\".");
    }

    /// <summary>A new instance of the type, or of the subclass that the element is named after.</summary>
    public object Create(Type type, XElement element, bool isNamedAfterType)
    {
        var record = Activator.CreateInstance(isNamedAfterType ? TypeCatalog.Resolve(element, type) : type, nonPublic: true)!;
        (record as LocatedRecord)?.Origin = ContentError.At(element, "");
        // Fill runs first, as an argument, and its result tells Require what was given.
        Require(record, element, Fill(record, element));
        return record;
    }

    private static string Hint(Type type, string name)
    {
        var names = AuthoredMember.AllOf(type).Select(member => member.Name);
        // All names are listed only when none is near enough to suggest.
        return Spelling.Suggest(name, names) is { Length: > 0 } suggestion
            ? suggestion
            : $" It has: {string.Join(", ", names)}.";
    }

    /// <summary>All entries that apply: those of its styles first, so that the element's own take their place.</summary>
    private List<(string Name, XObject Node)> Entries(XElement element, Type type)
    {
        List<(string, XObject)> entries = [];
        // If the type has a "style" member of its own, the attribute is an ordinary entry: this is
        // null, and the filter below drops nothing.
        var style = AuthoredMember.Find(type, "style") is null ? element.Attribute("style") : null;
        if (style is not null)
        {
            // Styles apply in the order written: in "big red", what red sets replaces the same
            // entry of big.
            problems.Try(
                scope.OriginOf(style), () => entries.AddRange(Values.Words(scope.Expand(style.Value)).SelectMany(Style)));
        }

        entries.AddRange(element.Attributes().Where(own => own != style).Select(own => (own.Name.LocalName, (XObject)own)));
        entries.AddRange(element.Elements().Select(child => (child.Name.LocalName, (XObject)child)));
        return entries;
    }

    /// <summary>
    /// These nodes belong to the theme, so a fault in a plain style value is reported in the
    /// theme's file, while a "${name}" in it is filled from the scope of the element that uses the
    /// style.
    /// </summary>
    private IEnumerable<(string, XObject)> Style(string name) =>
        scope.Theme.Styles.TryGetValue(name, out var style)
            ? style.Attributes().Where(given => given.Name != "name").Select(given => (given.Name.LocalName, (XObject)given))
            : throw new FormatException($"The theme has no style \"{name}\".{Spelling.Suggest(name, scope.Theme.Styles.Keys)}");

    private object? Read(Type type, XObject node) =>
        node is XElement element
            ? ReadElement(type, element, isItem: false)
            : ReadText(type, scope.Expand(((XAttribute)node).Value), scope.OriginOf(node));

    private object? ReadElement(Type type, XElement element, bool isItem)
    {
        // Only an item can name its type, by a capital: in a list, "Sword" means that subclass,
        // while "item" means the list's own item type.
        var namesType = isItem && char.IsUpper(element.Name.LocalName[0]);
        // Bare content is text. A self-closed element of a record type is instead a record with
        // nothing set; the same element with an opening and a closing tag is empty text.
        if (!namesType && !element.HasElements && !element.HasAttributes && (!element.IsEmpty || !AuthoredMember.IsRecord(type)))
            return ReadText(type, scope.Expand(element.Value), element);
        if (Lists.ItemType(type) is { } itemType)
            return Lists.Create(type, [.. element.Elements().Select(item => ReadElement(itemType, item, isItem: true))]);
        // A lone capitalised child names the subclass of a single value, as when "weapon" holds
        // just "Sword". The list case has to come first, or a list of one item would be taken for
        // this.
        if (!namesType && !element.HasAttributes && element.Elements().ToArray() is [var only]
            && char.IsUpper(only.Name.LocalName[0]))
            return ReadElement(type, only, isItem: true);
        // Parts of a scene can only be referred to by text, not created here. A type named by its
        // element passes even if it has no authored members.
        if (IsPartOfScene(type) || !namesType && !AuthoredMember.IsRecord(type))
            throw new ContentException(element, $"Expected a {type.Name} as text, without attributes or elements.");
        return Create(type, element, namesType);
    }

    private object? ReadText(Type type, string text, XObject node)
    {
        // Comes before the test for null, so "none" is handed on as items and does not make the
        // list itself null.
        if (Lists.ItemType(type) is { } itemType)
            return Lists.Create(type, [.. Values.Words(text).Select(word => ReadText(itemType, word, node))]);
        // For a string, "none" is ordinary text. An int? becomes null, while an int goes on to be
        // parsed.
        if (type != typeof(string) && text is "" or "none"
            && (!type.IsValueType || Nullable.GetUnderlyingType(type) is not null))
            return null;
        if (type.IsAssignableTo(typeof(Asset)))
            return Runtime.Assets.Load(type, text, node);
        if (IsPartOfScene(type) || type.IsInterface)
            return Pick(type, ReadObject(text, node));
        return Values.Parse(Nullable.GetUnderlyingType(type) ?? type, text, scope.Theme);
    }

    private static bool IsPartOfScene(Type type) =>
        type == typeof(SceneObject) || type == typeof(Transform) || type.IsAssignableTo(typeof(Component));

    /// <summary>
    /// Without "#" the text names a template, whose Root is built on demand; a template that leads
    /// back to itself that way fails in its Build. With "#" an owner is needed to search from.
    /// </summary>
    private SceneObject ReadObject(string text, XObject node)
    {
        if (!text.StartsWith('#'))
            return ((Template)Runtime.Assets.Load(typeof(Template), text, node)).Root;
        return scope.Resolve(
            text, owner ?? throw new FormatException($"Expected the name of a template: this file has no object \"{text}\"."));
    }

    private static object Pick(Type type, SceneObject subject)
    {
        // The order decides between several matches: the object, its transform, then its
        // components. An interface therefore yields the first of these that implements it.
        object[] candidates = [subject, subject.Transform, .. subject.Components];
        return candidates.FirstOrDefault(type.IsInstanceOfType)
            ?? throw new FormatException($"Expected an object with a {type.Name}, but \"{subject.Name}\" has none.");
    }
}
