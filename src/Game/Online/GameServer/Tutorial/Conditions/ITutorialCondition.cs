namespace Game.Online.GameServer.Tutorial;

/// <summary>What a condition is polled for at start-up.</summary>
public enum PollReason { Enter, Skip }

/// <summary>Says when a state is entered or a tutorial is skipped.</summary>
public interface ITutorialCondition
{
    /// <summary>Whether a fired event matches.</summary>
    bool ShouldEnter(Dictionary<string, string?>? entries);

    /// <summary>Whether the game shows that the event has happened already.</summary>
    bool PollSync(PollReason reason);
}
