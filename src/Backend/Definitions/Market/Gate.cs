using Backend.Definitions.Idle;
using Backend.Definitions.Reading;
using Backend.GameServer.State;

namespace Backend.Definitions.Market;

/// <summary>
/// When something opens: <c>from</c> the start of a stage, <c>after</c> a goal such as "bakehouse.1.6", or with neither, at
/// once. What has opened stays open, and a goal that was left unclaimed opens its gate with the next stage.
/// </summary>
internal sealed class Gate
{
    private StageDefinition? _stage;
    private GoalDefinition? _goal;

    // Parcels have gates and are read before the stages, which name parcels in their rewards.
    public Gate(Source source)
    {
        var goal = source.Optional("after");
        var stage = source.Optional("from");
        source.Catalog.Deferred.Add(() =>
        {
            _stage = stage is null ? null : source.Reference<StageDefinition>("from");
            _goal = goal is null ? null : source.Catalog.Find($"idle_goal.{goal}") as GoalDefinition
                ?? throw source.Problem($"\"after\" names \"{goal}\", but there is no such goal");
        });
    }

    public bool IsOpenTo(Player player) =>
        (_stage is null || player.Operations.Exists(operation => operation.HasReached(_stage)))
        && (_goal is null || player.HasPassed(_goal));

    /// <summary>Whether the goal has been claimed in the stage that is being played. Earlier laps do not count.</summary>
    public bool IsOpenInStageOf(Operation operation) => _goal is null || operation.HasPassedInStage(_goal);
}
