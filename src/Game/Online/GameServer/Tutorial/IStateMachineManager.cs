namespace Game.Online.GameServer.Tutorial;

/// <summary>Stand-in: the running tutorials, as far as the idle layer and the start-up speak to them.</summary>
public interface IStateMachineManager
{
    TutorialStateMachine? ActiveStateMachine { get; }

    bool GameStarted { get; set; }

    void SetGameLoaded();

    /// <summary>Tells every tutorial of something that has happened; the entry "event" names it.</summary>
    void FireEvent(Dictionary<string, string?> entries);
}
