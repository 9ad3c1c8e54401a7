using Engine;
using Game.Framework;
using Game.Ui;

namespace Game.IdleScreen;

/// <summary>Beside a panel: saves drawing it while another screen covers it.</summary>
public sealed class HidePanelCanvasWhenCovered : Component
{
    private UIMgr? _uiMgr;

    protected override void OnEnabled()
    {
        _uiMgr = ServiceManager.Resolve<UIMgr>();
        _uiMgr.OnCoveredChanged += OnCoveredChanged;
    }

    protected override void OnDisabled() => _uiMgr?.OnCoveredChanged -= OnCoveredChanged;

    private void OnCoveredChanged(bool covered)
    {
        if (Owner.Get<UIPanel>() is { IsOpen: true, canvas: { } canvas })
            canvas.Enabled = !covered;
    }
}
