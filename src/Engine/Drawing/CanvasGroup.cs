using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>Fades an object with all below it, or takes them out of the pointer's reach. Groups inside each other combine.</summary>
public sealed class CanvasGroup : Visual
{
    [Authored] public float Alpha { get; set => Change(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>Whether the widgets in it can be used. If not, they still catch the pointer, and look disabled.</summary>
    [Authored] public bool Interactable { get; set => ChangeAccess(ref field, value); } = true;

    /// <summary>If not, the pointer goes through to what is behind.</summary>
    [Authored] public bool BlocksPointer { get; set => Change(ref field, value); } = true;

    [Authored] public bool IgnoreOuterGroups { get; set => ChangeAccess(ref field, value); }

    /// <summary>The next group above, as the draw list last found it.</summary>
    internal CanvasGroup? Outer { get => IgnoreOuterGroups ? null : field; set; }

    internal float TotalAlpha => Alpha * (Outer?.TotalAlpha ?? 1);

    internal bool LetsPointerThrough => !BlocksPointer || Outer is { LetsPointerThrough: true };

    /// <summary>Whether every group around the object is interactable.</summary>
    public static bool AllowsInteraction(SceneObject? subject) => subject?.Get<CanvasGroup>() switch
    {
        { Enabled: true, Interactable: false } => false,
        { Enabled: true, IgnoreOuterGroups: true } => true,
        _ => subject is null || AllowsInteraction(subject.Parent),
    };

    private protected override void OnRunningChanged()
    {
        base.OnRunningChanged();
        if (Owner.IsActive && (!Interactable || IgnoreOuterGroups))
            Owner.NotifyAll(Hook.GroupChanged);
    }

    private void ChangeAccess(ref bool stored, bool value)
    {
        if (Change(ref stored, value) && IsRunning)
            Owner.NotifyAll(Hook.GroupChanged);
    }
}
