using System.Collections;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Stops drawing the panel on the same object while another screen covers it.</summary>
public sealed class HidePanelCanvasWhenCovered : Component
{
    private Routine? _hiding;

    protected override void OnEnabled() => WhileEnabled.OnCoveredChanged(OnCoveredChanged);

    private void OnCoveredChanged(bool covered)
    {
        _hiding?.Stop();
        if (covered)
            _hiding = StartRoutine(HideOnceOutOfSight());
        else
            Show(true);
    }

    /// <summary>A cover that is still fading in lets the panel show through.</summary>
    private IEnumerator HideOnceOutOfSight()
    {
        yield return Wait.Until(() =>
            UIMgr.Current.ActivePanels.Any(panel => panel is { CoversScreen: true, HasArrived: true }));
        Show(false);
    }

    private void Show(bool shown)
    {
        if (Owner.Get<UIPanel>() is { IsOpen: true, canvas: { } canvas })
            canvas.Enabled = shown;
    }
}
