namespace Game.Online.GameServer.Tutorial;

/// <summary>Stand-in: loads and runs the tutorials. The game registers none yet.</summary>
public abstract class TutorialManager
{
    public abstract IStateMachineManager StateMachineManager { get; }
}
