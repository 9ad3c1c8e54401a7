using Engine.Animation;
using Engine.Drawing;

namespace Game.Tutorial;

/// <summary>Rings that pulse around an object.</summary>
public sealed class HighlightRings : BackedHighlight
{
    [Authored(Required = true)] public ClipPlayer activeAni = null!;
    [Authored(Required = true)] public CanvasGroup canvasGroup = null!;

    public bool IsShown { get; private set; }

    public override void ShowHighlight()
    {
        DeactivateBGOverlay();
        IsShown = true;
        canvasGroup.SetVisible(true);
        activeAni.Play();
        bgOverlayRect?.Stretch();
        ActivateBGOverlay();
    }

    public override void HideHighlight()
    {
        IsShown = false;
        canvasGroup.SetVisible(false);
        activeAni.Stop();
        DeactivateBGOverlay();
    }

    // Rings that were added for a command are shown before their first frame.
    protected override void OnFirstFrame() => canvasGroup.SetVisible(IsShown);
}
