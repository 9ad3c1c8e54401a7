namespace Game.Online.GameServer.Tutorial;

/// <summary>One tutorial: a list of states that are entered in order, of which the last completes it.</summary>
public interface ITutorialStateMachine
{
    /// <summary>The name under which the progress is saved.</summary>
    string Symbol { get; }

    string? Group { get; }

    bool IsCompleted { get; }

    /// <summary>Whether it is in a state other than its last.</summary>
    bool IsActive { get; }

    /// <summary>Null before the first state. Setting a state saves it, unless it is forgettable.</summary>
    ITutorialState? CurrentState { get; set; }

    ITutorialState? NextState { get; }

    ITutorialStateStorage Storage { get; }

    /// <summary>Saves it as completed. Its current state stays until the next start.</summary>
    void ForceComplete();

    /// <summary>Resumes from the saved state, passes the states whose conditions hold already, and restores the last.</summary>
    void Initialize(ITutorialStateStorage storage);

    /// <returns>Whether the event has moved it on.</returns>
    bool FireEvent(Dictionary<string, string?> entries);

    /// <summary>Skips it if it has not begun and the event matches its skip condition.</summary>
    bool TrySkip(Dictionary<string, string?> entries);

    void TrackAnalyticsEvent(string? customData);

    /// <summary>Drops its commands, queues its skip commands, and completes it.</summary>
    void Skip();

    /// <summary>Copies of the commands before <paramref name="currentState"/> whose effect still lasts.</summary>
    List<TutorialCommand> GenerateAutoRestoreCommands(ITutorialState? currentState);
}
