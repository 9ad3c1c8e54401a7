using Backend.Definitions.Idle;
using Backend.Definitions.Reading;

namespace Backend.Definitions.Events;

/// <summary>The event that each player meets once, alone. Its time runs from the moment that they enter it.</summary>
internal sealed class StarterEvent : LiveEvent
{
    public StarterEvent(Source source) : base(source)
    {
        var stage = source.Reference<StageDefinition>("opens_in");
        var goalId = source.Text("after_goal");
        OpensAfter = stage.Goals.FirstOrDefault(goal => goal.Symbol == $"idle_goal.{source.Text("opens_in")}.{goalId}")
            ?? throw source.Problem($"{stage.Symbol} has no goal \"{goalId}\"");
        LastCall = source.Integer("last_call");
        if (source.Catalog.All<StarterEvent>().Any())
            throw source.Problem("there is one already");
    }

    /// <summary>The goal that opens it, by being claimed or by being left behind with its stage.</summary>
    public GoalDefinition OpensAfter { get; }

    /// <summary>The seconds that it goes on once the last threshold is passed.</summary>
    public int LastCall { get; }
}
