namespace Game.Framework;

/// <summary>Everyday work on an object's place in the tree and on its children.</summary>
public static class TransformExtensions
{
    public static T FindOrCreate<T>(this SceneObject owner) where T : Component, new() => owner.GetOrAdd<T>();

    public static T FindOrCreate<T>(this Component sibling) where T : Component, new() => sibling.Owner.GetOrAdd<T>();

    public static void SetLayerRecursive(this Transform t, int layer)
    {
        foreach (var each in t.Owner.Walk(includeInactive: true))
            each.Layer = layer;
    }

    /// <summary>The first descendant of exactly that name, depth first.</summary>
    public static Transform? FindChildRecursive(this Transform t, string name) =>
        Descendants(t.Owner).FirstOrDefault(descendant => descendant.Name == name)?.Transform;

    /// <summary>All descendants, each before its own.</summary>
    public static List<SceneObject> GetChildrenRecursive(this SceneObject? root) => [.. Descendants(root)];

    public static void GetChildrenRecursive(this SceneObject? root, List<SceneObject> into) => into.AddRange(Descendants(root));

    /// <summary>Puts it on its parent's pivot, upright and at full size.</summary>
    public static void Reset(this Transform t) => (t.LocalPosition, t.Rotation, t.Scale) = (Vector2.Zero, 0, Vector2.One);

    /// <summary>Destroys the children at the end of the frame; until then they still count.</summary>
    public static void DestroyAllChildren(this Transform t)
    {
        foreach (var child in t.Owner.Children)
            child.Destroy();
    }

    /// <summary>Destroys the children at once.</summary>
    public static void ClearChildren(this Transform t)
    {
        foreach (var child in t.Owner.Children.ToArray())
            child.DestroyNow();
    }

    public static void SetActiveAllChildren(this Transform t, bool isActive)
    {
        foreach (var child in t.Owner.Children.ToArray())
            child.ActiveSelf = isActive;
    }

    public static void AnchorX(this Transform t, float at) =>
        t.SetAnchors(t.AnchorMin with { X = at }, t.AnchorMax with { X = at });

    public static void AnchorY(this Transform t, float at) =>
        t.SetAnchors(t.AnchorMin with { Y = at }, t.AnchorMax with { Y = at });

    private static IEnumerable<SceneObject> Descendants(SceneObject? root) =>
        root.IsAlive() ? root.Walk(includeInactive: true).Skip(1) : [];
}
