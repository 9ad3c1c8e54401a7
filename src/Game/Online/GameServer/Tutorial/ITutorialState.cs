namespace Game.Online.GameServer.Tutorial;

/// <summary>One step of a tutorial: the condition that enters it, and the commands that it queues.</summary>
public interface ITutorialState
{
    string? Id { get; }

    /// <summary>The number of the state in analytics. Their order is that of their list.</summary>
    int Order { get; }

    /// <summary>Whether reaching it is not saved, so that a restart goes back to an earlier state.</summary>
    bool Forgettable { get; }

    bool ShouldEnter(Dictionary<string, string?> entries);

    void EnteredState(bool processCommands);

    /// <summary>Queues the commands for a player who returns to this state.</summary>
    void RestoreState(List<TutorialCommand> autoRestoreCommands);

    /// <summary>Asks, at start-up, whether its condition holds without an event.</summary>
    void ShouldAlreadyBeEntered(Action<bool> callback);

    /// <summary>Ends the pauses that its commands have made.</summary>
    void Resume();

    /// <summary>Adds its lasting commands to <paramref name="overrides"/>, and takes out those that it undoes.</summary>
    void GenerateAutoRestoreCommands(List<TutorialCommand> overrides);
}
