using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class SceneObject
{
    private readonly List<SceneObject> _children = [];

    // Only a root has one.
    private Scene? _scene;

    public SceneObject? Parent { get; private set; }

    /// <summary>Back to front: a later child is drawn over an earlier one.</summary>
    public IReadOnlyList<SceneObject> Children => _children;

    /// <summary>Null for a template and for anything else that is detached.</summary>
    public Scene? Scene => Parent is null ? _scene : Parent.Scene;

    public string Path => $"{Parent?.Path}/{Name}";

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings || value == SiblingIndex)
                return;

            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            if (IsActive)
                Runtime.Renderer.InvalidateOrder();
            Parent?.Notify(Hook.ChildrenChanged);
        }
    }

    /// <summary>The children for the engine's own walks, which neither allocate nor call out.</summary>
    internal ReadOnlySpan<SceneObject> ChildSpan => CollectionsMarshal.AsSpan(_children);

    private List<SceneObject>? Siblings => Parent?._children ?? _scene?.RootList;

    /// <summary>Makes it the last child of <paramref name="parent"/>, or with null a root of its scene.</summary>
    /// <param name="keepWorldPlacement">Stay where it is on the screen, rather than keep the numbers of its transform.</param>
    public void SetParent(SceneObject? parent, bool keepWorldPlacement = false)
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        ObjectDisposedException.ThrowIf(parent is { IsDestroyed: true }, parent!);
        if (parent is not null && parent.IsWithin(this))
            throw new InvalidOperationException($"{this} cannot become a child of {parent}, which is part of it.");
        if (_isBeingDestroyed || parent == Parent && (parent is not null || _scene is not null))
            return;

        var (world, size) = (Transform.LocalToWorld, Transform.Size);
        MoveTo(parent, parent is null ? Scene ?? Runtime.Scenes.Active : null);
        if (keepWorldPlacement)
            Transform.PlaceInWorld(world, size);
    }

    /// <summary>Makes it a root of <paramref name="scene"/>.</summary>
    public void MoveToScene(Scene scene)
    {
        if (!_isBeingDestroyed)
            MoveTo(null, scene);
    }

    /// <summary>Makes it a root that survives the loading of other scenes, with all below it.</summary>
    public void KeepAcrossScenes() => MoveToScene(Runtime.Scenes.Persistent);

    public bool IsWithin(SceneObject ancestor) => this == ancestor || (Parent?.IsWithin(ancestor) ?? false);

    /// <summary>The child, active or not, with this exact name; slashes lead further down.</summary>
    public SceneObject? Find(ReadOnlySpan<char> path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in _children)
        {
            if (name.SequenceEqual(child.Name) && (slash < 0 ? child : child.Find(path[(slash + 1)..])) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>
    /// This object and all below it, depth first. Without <paramref name="includeInactive"/>, children that are switched off are
    /// passed over.
    /// </summary>
    public IEnumerable<SceneObject> Walk(bool includeInactive = false)
    {
        var pending = new Stack<SceneObject>([this]);
        while (pending.TryPop(out var next))
        {
            yield return next;
            for (var index = next._children.Count - 1; index >= 0; index--)
            {
                if (includeInactive || next._children[index].ActiveSelf)
                    pending.Push(next._children[index]);
            }
        }
    }

    /// <summary>Makes all of them roots of the scene before any of them wakes, so that they can find each other.</summary>
    internal static void MoveTogether(SceneObject[] roots, Scene scene)
    {
        foreach (var root in roots)
            root.Link(null, scene);
        Activation.Refresh(roots);
    }

    private void MoveTo(SceneObject? parent, Scene? scene)
    {
        var (formerParent, wasActive) = (Parent, IsActive);
        Link(parent, scene);
        Activation.Refresh([this]);
        if (wasActive && IsActive)
        {
            Runtime.Renderer.InvalidateOrder();
            NotifyAll(Hook.ParentChanged);
        }

        formerParent?.Notify(Hook.ChildrenChanged);
        parent?.Notify(Hook.ChildrenChanged);
    }

    private void Link(SceneObject? parent, Scene? scene)
    {
        Siblings?.Remove(this);
        (Parent, _scene) = (parent, scene);
        Siblings?.Add(this);
        Transform.Refresh();
    }

    internal void NotifyAll(Hook hook)
    {
        Notify(hook);
        for (var index = 0; index < _children.Count; index++)
            _children[index].NotifyAll(hook);
    }
}
