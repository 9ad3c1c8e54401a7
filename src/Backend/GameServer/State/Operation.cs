using System.Text.Json.Serialization;
using Backend.Definitions.Idle;
using Backend.Http;

namespace Backend.GameServer.State;

/// <summary>A player's run of one operation. Times are seconds since 1970.</summary>
internal sealed class Operation
{
    public required long Id { get; init; }

    public required OperationDefinition Definition { get; init; }

    public required StageDefinition Stage { get; set; }

    /// <summary>How often the operation has begun again after its last stage.</summary>
    public int Reruns { get; set; }

    public bool IsRerun => Reruns > 0;

    [JsonRequired]
    public int HighestCompleted { get; set; }

    /// <summary>The idle currency: bit for bit what the client was last told, and starts its next prediction from.</summary>
    [Simulated, JsonRequired]
    public double Balance { get; set; }

    [Simulated, JsonRequired]
    public double Earned { get; set; }

    /// <summary>What has been earned in this stage and not yet multiplied by a re-entry boost.</summary>
    [Simulated]
    public double Unboosted { get; set; }

    /// <summary>
    /// The time when money last came in, or that of the last log-in if none has since. Nothing can have been bought with that
    /// money before.
    /// </summary>
    [Simulated]
    public double LastIncomeAt { get; set; }

    public double? BoostEndsAt { get; set; }

    public double DirectAdReadyAt { get; set; }

    public FloatingAd? FloatingAd { get; set; }

    /// <summary>The generators, in the order of the stage's rooms.</summary>
    [JsonRequired]
    public List<Generator> Generators { get; set; } = [];

    /// <summary>The goals that are up, one for each slot of the stage.</summary>
    [JsonRequired]
    public List<Goal> Goals { get; set; } = [];

    /// <summary>The symbols of the goals that have been claimed in this stage.</summary>
    public List<string> ClaimedGoals { get; set; } = [];

    /// <summary>The progress of each goal that counts from the entry into an event, by its symbol.</summary>
    [Simulated]
    public Dictionary<string, double> Deeds { get; init; } = [];

    /// <summary>The end of an event; null for the main operation.</summary>
    public double? EndsAt { get; set; }

    /// <summary>An event's score, fixed once it has ended.</summary>
    public double? FinalScore { get; set; }

    public int StageIndex => Definition.IndexOf(Stage);

    /// <summary>How many stages have been completed, those of each rerun included.</summary>
    public int StagesCompleted => StageIndex + Reruns * (Definition.Stages.Count - Definition.RerunFrom);

    public int GoalsCompleted => Goals.Sum(goal => goal.Index);

    public int PendingRewards => Generators.Sum(generator => generator.PendingRewards);

    public Generator Generator(long id) => Generators.Find(generator => generator.Id == id)
        ?? throw Refusal.NotFound($"Generator {id} is not in your current stage.");

    public Goal Goal(long id) => Goals.Find(goal => goal.Id == id)
        ?? throw Refusal.NotFound($"Goal {id} is not in your current stage.");

    /// <summary>Whether it is an event that has ended by this time.</summary>
    public bool IsOver(double time) => FinalScore is not null || EndsAt <= time;

    /// <summary>
    /// Refuses what would pay or cost something in an event that has ended. The client looks for the words before the colon.
    /// </summary>
    public void RequireRunning(double time)
    {
        if (IsOver(time))
            throw new Refusal(410, "EventOverError", "Conditional Event Offer: the event is over.");
    }

    /// <summary>Whether the player is in this stage or has been.</summary>
    public bool HasReached(StageDefinition stage)
    {
        var index = Definition.IndexOf(stage);
        return index >= 0 && (IsRerun || index <= StageIndex);
    }

    /// <summary>Whether the stage with this index is being played, or has been.</summary>
    public bool HasReached(int stageIndex) => HasReached(Definition.Stages[stageIndex]);

    /// <summary>The offer, if the player has come far enough for it.</summary>
    public T? IfOpen<T>(T? offer) where T : AdRules.Offer => offer is not null && HasReached(offer.From) ? offer : null;

    public bool HasClaimed(GoalDefinition goal) => ClaimedGoals.Contains(goal.Symbol);

    /// <summary>Whether the goal's slot has moved past it in the stage that is being played.</summary>
    public bool HasPassedInStage(GoalDefinition goal) =>
        Goals.Exists(slot => Stage.Slots[slot.Slot].Take(slot.Index).Contains(goal));

    /// <summary>Whether the goal's slot has moved past it, or its stage has been completed at least once.</summary>
    public bool HasPassed(GoalDefinition goal) =>
        HasPassedInStage(goal)
        || Definition.Stages.Take(IsRerun ? int.MaxValue : StageIndex).Any(stage => stage.Goals.Contains(goal));

    /// <summary>A copy whose generators and goals stay as they are now.</summary>
    public Operation CopyOfStage() => new()
    {
        Id = Id,
        Definition = Definition,
        Stage = Stage,
        Generators = [.. Generators.Select(generator => generator with { })],
        Goals = [.. Goals.Select(goal => goal with { })],
    };
}

internal sealed record Generator(long Id, RoomDefinition Room)
{
    [Simulated, JsonRequired]
    public int Units { get; set; }

    [Simulated, JsonRequired]
    public bool IsAutomated { get; set; }

    [Simulated, JsonRequired]
    public int MilestonesReached { get; set; }

    /// <summary>How many of the last milestones still have their reward waiting.</summary>
    [Simulated, JsonRequired]
    public int PendingRewards { get; set; }

    [Simulated]
    public double? LastCollectedAt { get; set; }

    /// <summary>The time up to which its production has been paid; null for that of the last collection.</summary>
    [Simulated]
    public double? PaidUntil { get; set; }

    /// <summary>The indices of the milestones whose rewards are waiting.</summary>
    [JsonIgnore]
    public IEnumerable<int> PendingMilestones => Enumerable.Range(MilestonesReached - PendingRewards, PendingRewards);
}

/// <summary>A goal slot. It keeps its id from goal to goal, but not from stage to stage.</summary>
internal sealed record Goal(long Id, int Slot)
{
    /// <summary>How many goals of the slot lie behind the one that is up.</summary>
    [JsonRequired]
    public int Index { get; set; }

    /// <summary>Null when the slot has run out.</summary>
    [JsonRequired]
    public GoalDefinition? Definition { get; set; }

    [Simulated]
    public double Progress { get; set; }

    public double Target { get; set; }
}

internal sealed record FloatingAd(long Id, double ReadyAt);
