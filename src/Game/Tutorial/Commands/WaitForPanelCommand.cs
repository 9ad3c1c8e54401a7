using Game.Online.GameServer.Tutorial;
using Game.Serialization;
using Game.Ui;

namespace Game.Tutorial;

/// <summary>
/// What a panel must do. One that is open already meets <see cref="Entered"/>, and a closed one <see cref="Exited"/>.
/// The other two wait for its next change.
/// </summary>
public enum PanelOperation { Entered, Exited, BeforeEntered, BeforeExited }

/// <summary>Waits until a panel opens or closes.</summary>
[RegisterTutorialCommand("wait_for_panel")]
public sealed class WaitForPanelCommand : TutorialCommand
{
    private readonly Subscriptions _waiting = new();
    private string? _panel;
    private PanelOperation _operation;
    private Action? _callback;

    public override void Serialize(IStreamSerializer s)
    {
        s.Serialize("panel", ref _panel);
        s.SerializeEnum("operation", ref _operation);
    }

    public override void Execute(Action callback)
    {
        _callback = callback;
        if (TutorialUtils.FindTypeForName(_panel) is not { } type)
        {
            Log.Error($"Unknown panel in tutorial: {_panel}");
            Complete();
        }
        else if (_operation == PanelOperation.BeforeEntered)
        {
            _waiting.OnPanelEntered(CompleteIfNamed);
        }
        else if (_operation == PanelOperation.BeforeExited)
        {
            _waiting.OnPanelExited(CompleteIfNamed);
        }
        else
        {
            UIMgr.Current.EnsurePanel(type, WaitFor).Else(Complete);
        }
    }

    public override void Abandon()
    {
        _callback = null;
        _waiting.Clear();
    }

    private void WaitFor(UIPanel panel)
    {
        if (panel.IsOpen == (_operation == PanelOperation.Entered))
        {
            Complete();
            return;
        }

        // Only the change that is waited for can come next.
        panel.Opened += Complete;
        panel.Closed += Complete;
        _waiting.Add(() => panel.Opened -= Complete);
        _waiting.Add(() => panel.Closed -= Complete);
    }

    private void CompleteIfNamed(UIPanel panel)
    {
        if (panel.GetType().Name == _panel)
            Complete();
    }

    private void Complete()
    {
        _waiting.Clear();
        Once.Take(ref _callback)?.Invoke();
    }
}
