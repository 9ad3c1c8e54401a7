namespace Engine;

/// <summary>
/// Wakes a subtree or puts it to sleep: first all flags, then all creations, then all enablings and disablings.
/// </summary>
internal static class Activation
{
    // Shared by nested calls like a stack: each works on the stretch that it added.
    private static readonly List<Component> Affected = [];

    public static void Refresh(ReadOnlySpan<SceneObject> roots)
    {
        var start = Affected.Count;
        foreach (var root in roots)
            UpdateFlags(root);
        var end = Affected.Count;
        if (start == end)
            return;

        for (var index = start; index < end; index++)
            Affected[index].Create();

        for (var index = start; index < end; index++)
        {
            var component = Affected[index];
            if (!component.Owner.IsActive)
                component.StopAllRoutines();
            component.Reconcile();
        }
        Affected.RemoveRange(start, end - start);
    }

    private static void UpdateFlags(SceneObject subject)
    {
        if (subject.IsActive == subject.ShouldBeActive)
            return;

        subject.IsActive = !subject.IsActive;
        Affected.AddRange(subject.Components);
        foreach (var child in subject.ChildSpan)
            UpdateFlags(child);
    }
}
