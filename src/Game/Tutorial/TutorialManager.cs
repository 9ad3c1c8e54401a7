using Game.Online.GameServer.Tutorial;

namespace Game.Tutorial;

/// <summary>Stand-in: the game's tutorials. There are none, so none is ever active.</summary>
public sealed class TutorialManager : Online.GameServer.Tutorial.TutorialManager
{
    public override IStateMachineManager StateMachineManager { get; } = new NoTutorials();

    public void RegisterTickworkListeners() { }

    private sealed class NoTutorials : IStateMachineManager
    {
        public TutorialStateMachine? ActiveStateMachine => null;

        public bool GameStarted { get; set; }

        public void SetGameLoaded() { }

        public void FireEvent(Dictionary<string, string?> entries) { }
    }
}
