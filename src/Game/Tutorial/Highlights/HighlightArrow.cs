using Game.Ui;

namespace Game.Tutorial;

/// <summary>
/// An arrow that bounces beside an object. While the mask has a hole, the arrow is lifted above the mask, and follows an
/// empty "ghost" that keeps its place beside the object.
/// </summary>
public sealed class HighlightArrow : BackedHighlight
{
    private const string Bounce = "up_down";

    [Authored(Required = true)] public UIAnimator animator = null!;
    [Authored(Required = true)] public Transform arrowTransform = null!;

    private Transform? _arrowGhost;

    private Subscriptions WhileShown => field ??= WhileAlive.Nested();

    public override void ShowHighlight()
    {
        if (TutorialMaskPanel.IfLoaded is not { } mask)
            return;

        WhileShown.Clear();
        ShowUnmaskedHighlight();
        ActivateBGOverlay();

        void Follow(Vector2[] corners) => OnMaskUpdated(mask, corners);
        mask.OnMaskUpdated += Follow;
        WhileShown.Add(() => mask.OnMaskUpdated -= Follow);
        WhileShown.Add(ReturnHome);
    }

    public void ShowUnmaskedHighlight()
    {
        Owner.ActiveSelf = arrowTransform.Owner.ActiveSelf = true;
        arrowTransform.Scale = Vector2.One;
        animator.Play(Bounce);
        DeactivateBGOverlay();
    }

    public override void HideHighlight()
    {
        animator.StopState(skipToEnd: true);
        Owner.ActiveSelf = false;
        DeactivateBGOverlay();
        WhileShown.Clear();
    }

    private static void CopyPlacement(Transform from, Transform to)
    {
        to.SetAnchors(from.AnchorMin, from.AnchorMax);
        to.Pivot = from.Pivot;
        to.SizeOffset = from.SizeOffset;
        to.Position = from.Position;
        to.Rotation = from.Rotation;
        to.Scale = from.Scale;
    }

    private void OnMaskUpdated(TutorialMaskPanel mask, Vector2[] targetCorners)
    {
        if (bgOverlayRect is { Parent: { } parent })
        {
            var (bottomLeft, topRight) = (parent.ToLocal(targetCorners[0]), parent.ToLocal(targetCorners[2]));
            bgOverlayRect.AnchorMin = bgOverlayRect.AnchorMax = bgOverlayRect.Pivot = new Vector2(0.5f);
            bgOverlayRect.SizeOffset = topRight - bottomLeft;
            bgOverlayRect.LocalPosition = (bottomLeft + topRight) / 2;
        }

        if (_arrowGhost is null)
        {
            _arrowGhost = new SceneObject("ArrowGhost", arrowTransform.Owner.Parent).Transform;
            CopyPlacement(arrowTransform, _arrowGhost);
        }

        arrowTransform.Owner.SetParent(mask.pieces, keepWorldPlacement: true);
        arrowTransform.Scale = Vector2.One;
        arrowTransform.WorldPosition = _arrowGhost.WorldPosition;
    }

    private void ReturnHome()
    {
        if (_arrowGhost is null || !arrowTransform.Owner.IsAlive())
            return;

        // The object may be destroyed while its arrow is above the mask.
        if (IsDestroyed)
        {
            arrowTransform.Owner.Destroy();
            return;
        }

        arrowTransform.Owner.SetParent(_arrowGhost.Owner.Parent);
        CopyPlacement(_arrowGhost, arrowTransform);
    }
}
