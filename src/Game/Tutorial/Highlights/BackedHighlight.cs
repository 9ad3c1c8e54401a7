namespace Game.Tutorial;

/// <summary>A highlight that can lay a background just behind the object that it highlights.</summary>
public abstract class BackedHighlight : UIHighlight
{
    [Authored] public Transform? bgOverlayRect;

    /// <summary>What the background goes behind; by default the nearest object above it that has a tutorial id.</summary>
    [Authored] public Transform? overlaySibling;

    protected void ActivateBGOverlay()
    {
        if (bgOverlayRect?.Owner is not { } overlay
            || (overlaySibling ?? Owner.GetInParents<TutorialID>()?.Transform)?.Owner is not { } sibling)
            return;

        overlay.ActiveSelf = true;
        overlay.SetParent(sibling.Parent, keepWorldPlacement: true);
        overlay.SiblingIndex = sibling.SiblingIndex;
        bgOverlayRect.Scale = Vector2.One;
    }

    protected void DeactivateBGOverlay()
    {
        if (bgOverlayRect?.Owner is not { IsDestroyed: false } overlay)
            return;

        overlay.SetParent(Owner, keepWorldPlacement: true);
        overlay.ActiveSelf = false;
    }
}
