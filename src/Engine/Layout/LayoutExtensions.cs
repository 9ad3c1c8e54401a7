namespace Engine.Layout;

public static class LayoutExtensions
{
    /// <summary>
    /// Has whatever depends on the size of this component's object laid out again before the next picture. Cheap.
    /// </summary>
    public static void InvalidateLayout(this Component component)
    {
        if (component.Owner is { IsActive: true } owner)
            Runtime.Layout.Invalidate(owner);
    }

    /// <summary>Lays it out at once, with all else that is waiting, for code that must read the result in this frame.</summary>
    public static void RebuildLayoutNow(this SceneObject subject)
    {
        Runtime.Layout.Invalidate(subject);
        Runtime.Layout.Rebuild();
    }

    /// <summary>What the texts, pictures and groups on the object ask for; null if it has none.</summary>
    public static Extent? MeasureContent(this SceneObject subject, Axis axis)
    {
        Extent? largest = null;
        foreach (var component in subject.Components)
        {
            if (component is ILayoutContent content && component.IsRunning)
                largest = Extent.Max(largest ?? default, content.Measure(axis));
        }
        return largest;
    }

    internal static T? Running<T>(this SceneObject? subject) where T : LayoutComponent =>
        subject?.Get<T>() is { IsRunning: true } found ? found : null;

    /// <summary>Whether a group on its parent decides where it is.</summary>
    internal static bool IsInGroup(this SceneObject subject) =>
        subject.IsActive && subject.Parent.Running<LayoutGroup>() is not null
        && subject.Running<LayoutElement>() is not { Ignore: true };
}
