using Engine.Authoring;
using Engine.Interaction;

namespace Engine.Widgets;

/// <summary>
/// Shows which part of an upright <see cref="ScrollView"/> is in sight, and that there is more. Its handle can be dragged; a
/// press beside the handle brings it there. While everything is in sight, it has no handle.
/// </summary>
public sealed class ScrollBar : Selectable, IDragHandler
{
    private const float SmallestShare = 0.08f;

    private float _grip;

    [Authored(Required = true)] public ScrollView View { get; set; } = null!;

    /// <summary>The handle. Its upper and lower anchors follow the view across its parent.</summary>
    [Authored(Required = true)] public Transform Handle { get; set; } = null!;

    bool IDragHandler.DragsAtOnce => true;

    protected override bool IsPressed => IsHeld;

    /// <summary>The share of the way that the handle takes up.</summary>
    private float Share =>
        View.Content.Size.Y > View.Viewport.Size.Y ? Math.Max(View.Viewport.Size.Y / View.Content.Size.Y, SmallestShare) : 1;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        var onHandle = PlaceOf(pointer) - Handle.AnchorMin.Y;
        _grip = onHandle >= 0 && onHandle <= Share ? onHandle : Share / 2;
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsInteractable && Share < 1)
            View.VerticalNormalizedPosition = Math.Clamp((PlaceOf(pointer) - _grip) / (1 - Share), 0, 1);
    }

    protected override void OnCreated()
    {
        View.ValueChanged.Add(_ => Follow());
        Follow();
    }

    private void Follow()
    {
        var foot = Math.Clamp(View.VerticalNormalizedPosition, 0, 1) * (1 - Share);
        Handle.Owner.ActiveSelf = Share < 1;
        Handle.SetAnchors(Handle.AnchorMin with { Y = foot }, Handle.AnchorMax with { Y = foot + Share });
    }

    private float PlaceOf(PointerEvent pointer)
    {
        var way = Handle.Parent!;
        return (way.ToLocal(pointer.Position).Y - way.Rect.Y) / way.Size.Y;
    }
}
