using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Backend.GameServer.State;

namespace Backend.Definitions.Market;

/// <summary>
/// When something opens: <c>from</c> the start of a stage, <c>after</c> a goal such as "bakehouse.1.6", or with neither, at once.
/// What has opened stays open, and a goal that was left unclaimed opens its gate with the next stage.
/// </summary>
internal sealed class Gate
{
    private StageDefinition? _stage;
    private GoalDefinition? _goal;

    // Parcels have gates and are read before the stages, which name parcels in their rewards.
    public Gate(Source source)
    {
        var goal = source.Has("after") ? source.Text("after") : null;
        var stage = source.Has("from") ? source.Text("from") : null;
        source.Catalog.Deferred.Add(() =>
        {
            _stage = stage is null ? null : source.Reference<StageDefinition>("from");
            _goal = goal is null ? null : source.Catalog.Find($"idle_goal.{goal}") as GoalDefinition
                ?? throw source.Problem($"\"after\" names \"{goal}\", but there is no such goal");
        });
    }

    public bool IsOpenTo(Player player) =>
        (_stage is null || player.Operations.Exists(HasReachedStage)) && (_goal is null || player.HasPassed(_goal));

    /// <summary>Whether the goal has been claimed in the stage that is being played. Earlier laps do not count.</summary>
    public bool IsOpenInStageOf(Operation operation) =>
        _goal is null || operation.Goals.Exists(slot => operation.Stage.Slots[slot.Slot].Take(slot.Index).Contains(_goal));

    private bool HasReachedStage(Operation operation) =>
        operation.Definition.Stages.Take(operation.IsRerun ? int.MaxValue : operation.StageIndex + 1).Contains(_stage);
}
