using Engine.Drawing;

namespace Game.Ui;

/// <summary>A badge with a count, which hides at zero.</summary>
public sealed class NotificationIcon : Component
{
    [Authored] public Text? countTxt;

    /// <summary>The group that fades; if unset, that of its own object.</summary>
    [Authored] public CanvasGroup? canvasGroup;

    private int? _lastCount;

    public void SetCount(int count)
    {
        if (count == _lastCount)
            return;

        _lastCount = count;
        countTxt?.Value = $"{count}";
        (canvasGroup ??= Owner.Get<CanvasGroup>())?.SetVisible(count > 0);
    }
}
