/*
 * Listens both for the world being covered and for a change of world mode, and works out from the
 * two together whether the component may be enabled.
 */
using Engine.Drawing;
using Game.Ui;

namespace Game.Shell;

/// <summary>Enables its object's world window, or else its canvas, only while that world is current and uncovered.</summary>
public sealed class CoveringWorldCameraDisabler : Component
{
    [Authored] public GameService.WorldMode worldMode;

    private Component? _myCamera;
    private UIMgr? _uiMgr;
    private GameService? _gameService;

    protected override void OnEnabled()
    {
        // An object with neither leaves this null, and Apply then does nothing.
        _myCamera = (Component?)Owner.Get<WorldWindow>() ?? Owner.Get<Canvas>();
        (_uiMgr, _gameService) = (UIMgr.Current, ServiceManager.Resolve<GameService>());
        WhileEnabled.OnCoveredChanged(Apply);
        _gameService.OnWorldModeChanged += Apply;
        WhileEnabled.Add(() => _gameService.OnWorldModeChanged -= Apply);
        // The events tell only of changes, so the present state is applied once here.
        Apply(_uiMgr.isCoveringWorld);
    }

    private void Apply(bool isCovered) => _myCamera?.Enabled = !isCovered && _gameService!.CurrentWorldMode == worldMode;

    private void Apply(GameService.WorldMode mode) => Apply(_uiMgr!.isCoveringWorld);
}
