namespace Game.Online.GameServer.Tutorial;

/// <summary>Holds all tutorials, and decides which of them hears an event.</summary>
public interface IStateMachineManager
{
    event Action? OnLoadComplete;

    bool GameLoaded { get; }

    bool GameStarted { get; set; }

    /// <summary>The tutorial that has begun and not ended. While there is one, the others can only be skipped.</summary>
    ITutorialStateMachine? ActiveStateMachine { get; set; }

    IReadOnlyList<ITutorialStateMachine> StateMachines { get; }

    void SetGameLoaded();

    void Register(ITutorialStateMachine machine);

    /// <summary>Tells the tutorials of something that has happened; the entry "event" names it.</summary>
    void FireEvent(Dictionary<string, string?> entries);

    /// <param name="machine">Null removes whichever is active.</param>
    void RemoveActiveStateMachine(ITutorialStateMachine? machine);
}
