/*
 * Copies a subtree in two passes, both run by Copy. CopyStructure first builds the objects,
 * transforms and components, and records each original with its copy in _copies. Only then are the
 * components' authored members filled from _toFill, so that a reference to any part of the subtree
 * finds a copy that already exists.
 */
using System.Collections;
using Engine.Assets;
using Engine.Authoring;

namespace Engine;

/// <summary>
/// Copies a subtree with everything that is authored in it. Assets, and objects outside the subtree, are shared.
/// </summary>
internal sealed class Cloner
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(object Original, object Copy)> _toFill = [];

    /// <summary>The copy is detached.</summary>
    public static SceneObject Copy(SceneObject original)
    {
        var cloner = new Cloner();
        var copy = cloner.CopyStructure(original, null);
        foreach (var (from, to) in cloner._toFill)
            cloner.CopyMembers(from, to);
        return copy;
    }

    private SceneObject CopyStructure(SceneObject original, SceneObject? parent)
    {
        var copy = parent is null ? SceneObject.Detached(original.Name) : new SceneObject(original.Name, parent);
        copy.ActiveSelf = original.ActiveSelf;
        copy.Layer = original.Layer;
        _copies[original] = copy;
        _copies[original.Transform] = copy.Transform;
        CopyMembers(original.Transform, copy.Transform);

        // Goes in the original's order, as ComponentExtensions.Instantiate finds the counterpart
        // by its index.
        foreach (var component in original.Components)
            _toFill.Add((component, _copies[component] = copy.Add(component.GetType())));
        foreach (var child in original.ChildSpan)
            CopyStructure(child, copy);
        return copy;
    }

    private object CopyMembers(object from, object to)
    {
        foreach (var member in AuthoredMember.AllOf(from.GetType()))
            member.Set(to, CopyValue(member.Get(from)));
        return to;
    }

    /// <summary>
    /// An object outside the subtree has no entry in _copies and falls back to itself. Lists and
    /// records are rebuilt value by value, so that changing one in the copy leaves the original's
    /// alone.
    /// </summary>
    private object? CopyValue(object? value) => value switch
    {
        null or string or Asset => value,
        SceneObject or Component or Transform => _copies.GetValueOrDefault(value, value),
        IList list => Lists.Create(list.GetType(), [.. list.Cast<object?>().Select(CopyValue)]),
        _ when AuthoredMember.IsRecord(value.GetType()) => CopyMembers(value, Activator.CreateInstance(value.GetType(), true)!),
        _ => value,
    };
}
