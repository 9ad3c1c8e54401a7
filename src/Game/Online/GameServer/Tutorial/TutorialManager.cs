namespace Game.Online.GameServer.Tutorial;

/// <summary>Stand-in: loads and runs the tutorials. It has no commands to process.</summary>
public abstract class TutorialManager
{
    public abstract IStateMachineManager StateMachineManager { get; }

    public void StartProcessingCommands() { }
}
