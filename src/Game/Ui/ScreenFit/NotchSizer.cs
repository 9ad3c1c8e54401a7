using Engine.Drawing;

namespace Game.Ui;

/// <summary>
/// Narrows a panel's root and shifts it away from a notch at the side of the screen. Panels add it themselves.
/// </summary>
public sealed class NotchSizer : Component
{
    [Authored] public NotchBehavior notchBehavior = NotchBehavior.AwayFromNotchLeftOrRight;

    private bool _isAdjusting;

    public enum NotchBehavior { Off, AwayFromNotchLeftOrRight, AwayFromNotchLeft, AwayFromNotchRight, ShiftInBothSides }

    public static bool IsNotchDevice() => Runtime.Host.ScreenSize.X - Runtime.Host.SafeArea.Width > 0;

    /// <summary>Null without an object, and for one that has no canvas.</summary>
    public static NotchSizer? AddToOrGetNotchSizer(SceneObject? owner) =>
        owner?.Get<NotchSizer>() ?? (owner?.Get<Canvas>() is null ? null : owner.Add<NotchSizer>());

    public void SetDirty() => AdjustForNotch();

    protected override void OnEnabled() => AdjustForNotch();

    protected override void OnFirstFrame() => AdjustForNotch();

    protected override void OnResized() => AdjustForNotch();

    protected override void OnDisabled() => Place(givenUp: 0, pivot: 0.5f);

    /// <summary>A window has no orientation, so the notch is on the side from which the safe area keeps further off.</summary>
    private void AdjustForNotch()
    {
        if (!IsRunning || _isAdjusting || !IsNotchDevice())
            return;

        var screen = Runtime.Host.ScreenSize;
        var isLeft = Runtime.Host.SafeArea.X >= screen.X - Runtime.Host.SafeArea.Max.X;
        var isIgnored = notchBehavior == (isLeft ? NotchBehavior.AwayFromNotchRight : NotchBehavior.AwayFromNotchLeft);
        var notchPixels = Math.Max(0, (screen.X - 2 * screen.Y) / 2);
        Place(isIgnored ? 0 : notchPixels, notchBehavior == NotchBehavior.ShiftInBothSides ? 0.5f : isLeft ? 1 : 0);
    }

    /// <summary>Starts from the screen's size each time, so that adjustments do not add up.</summary>
    private void Place(float givenUp, float pivot)
    {
        if (Owner.Get<Canvas>() is not { } canvas)
            return;

        _isAdjusting = true;
        var screen = Runtime.Host.ScreenSize;
        Transform.Pivot = Transform.Pivot with { X = pivot };
        Transform.Resize((screen - new Vector2(givenUp, 0)) / canvas.ScaleFactor);
        Transform.WorldPosition = screen * Transform.Pivot;
        _isAdjusting = false;
    }
}
