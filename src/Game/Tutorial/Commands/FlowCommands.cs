using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>Stops scaled time, or lets it run again.</summary>
[RegisterTutorialCommand("pause")]
public sealed class PauseCommand : InstantCommand
{
    private bool _pause = true;

    public override bool SupportsImmediateExecution => true;

    public override bool IsOverride => _pause;

    public override bool IsReset => !_pause;

    public override void Serialize(IStreamSerializer s) => s.Serialize("pause", ref _pause);

    public override bool MergeOverride(TutorialCommand? command) => command is PauseCommand;

    public override bool SubtractReset(TutorialCommand? command, out bool emptied) => emptied = command is PauseCommand;

    public override void Resume()
    {
        if (_pause && Time.Scale == 0)
            Time.Scale = 1;
    }

    protected override void Perform() => Time.Scale = _pause ? 0 : 1;
}

/// <summary>
/// Among a state's restore commands, puts its tutorial back before the first state. Elsewhere it does nothing.
/// </summary>
[RegisterTutorialCommand("reset_tutorial")]
public sealed class ResetTutorialCommand : InstantCommand
{
    protected override void Perform()
    {
        var tutorials = Manager.StateMachineManager;
        if (tutorials.StateMachines.FirstOrDefault(IsRestoredWithThis) is not { } tutorial)
            return;

        tutorial.Storage.SetTutorialState(tutorial.Symbol, TutorialStateMachine.ResetState);
        tutorial.CurrentState = null;

        // If it stayed active, no other tutorial would hear an event until it had begun again.
        tutorials.RemoveActiveStateMachine(tutorial);
    }

    private bool IsRestoredWithThis(ITutorialStateMachine tutorial) =>
        tutorial.CurrentState is TutorialState state && state.OnRestoreCommands.Contains(this);
}
