using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>
/// Fades an object with all below it, or takes them out of the pointer's reach. Groups inside each other combine.
/// </summary>
public sealed class CanvasGroup : Visual
{
    [Authored] public float Alpha { get; set => Change(ref field, value.Within(0, 1)); } = 1;

    /// <summary>Whether the widgets in it can be used. If not, they still catch the pointer.</summary>
    [Authored] public bool Interactable { get; set => ChangeAccess(ref field, value); } = true;

    /// <summary>
    /// Whether the widgets look disabled while it is not interactable. Without it, a brief lock does not flicker.
    /// </summary>
    [Authored] public bool DimsWidgets { get; set => ChangeAccess(ref field, value); } = true;

    /// <summary>Whether the pointer meets what is in the group, or else goes through to what is behind.</summary>
    [Authored] public bool BlocksPointer { get; set => Change(ref field, value); } = true;

    [Authored] public bool IgnoreOuterGroups { get; set => ChangeAccess(ref field, value); }

    /// <summary>The next group above, as the draw list last found it.</summary>
    internal CanvasGroup? Outer { get => IgnoreOuterGroups ? null : field; set; }

    internal float TotalAlpha => Alpha * (Outer?.TotalAlpha ?? 1);

    internal bool LetsPointerThrough => !BlocksPointer || Outer is { LetsPointerThrough: true };

    /// <summary>Whether every group around the object is interactable.</summary>
    public static bool AllowsInteraction(SceneObject? subject) => !AnyAround(subject, static group => !group.Interactable);

    /// <summary>Whether a group around the object makes it look disabled.</summary>
    public static bool Dims(SceneObject? subject) =>
        AnyAround(subject, static group => !group.Interactable && group.DimsWidgets);

    private protected override void OnInvalidated() => Runtime.Renderer.RequestFrame();

    private protected override void OnRunningChanged()
    {
        base.OnRunningChanged();
        if (Owner.IsActive && (!Interactable || IgnoreOuterGroups))
            Owner.NotifyAll(Hook.GroupChanged);
    }

    private static bool AnyAround(SceneObject? subject, Func<CanvasGroup, bool> matches) => subject?.Get<CanvasGroup>() switch
    {
        { Enabled: true } group when matches(group) => true,
        { Enabled: true, IgnoreOuterGroups: true } => false,
        _ => subject is not null && AnyAround(subject.Parent, matches),
    };

    private void ChangeAccess(ref bool stored, bool value)
    {
        if (Change(ref stored, value) && IsRunning)
            Owner.NotifyAll(Hook.GroupChanged);
    }
}
