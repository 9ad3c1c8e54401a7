using Backend.Definitions.Tutorials;
using Backend.GameServer.State;

namespace Backend.GameServer.Tutorials;

/// <summary>How far a player has come in each tutorial, by the tutorials' keys.</summary>
[Stored("tutorials")]
internal sealed class TutorialProgress
{
    public const string Completed = "completed";
    public const string Reset = "reset";

    /// <summary>The id of a state, or <see cref="Completed"/>.</summary>
    public Dictionary<string, string> States { get; set; } = [];

    /// <summary>The tutorials whose first event is fired at the next start.</summary>
    public List<string> ForcedStarts { get; set; } = [];

    public bool HasCompleted(TutorialDefinition tutorial) =>
        !tutorial.IsRepeated && States.GetValueOrDefault(tutorial.Key) is var state
        && (state == Completed || state == tutorial.States[^1].Key);

    /// <summary>Null before the first state, and if the saved one is no longer defined.</summary>
    public string? StateOf(TutorialDefinition tutorial) =>
        States.GetValueOrDefault(tutorial.Key) is var state && tutorial.IndexOf(state) >= 0 ? state : null;

    /// <summary>Saves a state. Requests may overtake each other, so only a reset leads back.</summary>
    public void Reach(TutorialDefinition tutorial, string state)
    {
        var isForward = state == Completed || tutorial.IndexOf(state) > tutorial.IndexOf(StateOf(tutorial));
        if (state == Reset)
            States.Remove(tutorial.Key);
        else if (isForward && !tutorial.IsRepeated && !HasCompleted(tutorial))
            States[tutorial.Key] = state == tutorial.States[^1].Key ? Completed : state;
    }

    /// <summary>Has the tutorial begin from its first state when the game next starts.</summary>
    public void ForceStart(TutorialDefinition tutorial)
    {
        Reach(tutorial, Reset);
        ForcedStarts.Remove(tutorial.Key);
        ForcedStarts.Add(tutorial.Key);
    }
}
