using Engine.Drawing;

namespace Game.Tutorial;

/// <summary>Something in or under an object that draws the eye to it while a tutorial points there.</summary>
public abstract class UIHighlight : Component
{
    public abstract void ShowHighlight();

    public abstract void HideHighlight();
}

/// <summary>A highlight that only appears and disappears.</summary>
public sealed class SimpleUIHighlight : UIHighlight
{
    [Authored(Required = true)] public CanvasGroup canvasGroup = null!;

    public override void ShowHighlight() => canvasGroup.SetVisible(true);

    public override void HideHighlight() => canvasGroup.SetVisible(false);
}
