using Game.Idle;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>
/// A condition about one stage. It is polled by looking at that stage while it is played. Once the player is past the stage,
/// it skips a tutorial but enters no state.
/// </summary>
public abstract class StageCondition : TutorialCondition
{
    private string? _stage;

    protected string? Stage => _stage;

    protected static Idle.Content Operation => TickworkService.Current.ServerContent;

    public override void Serialize(IStreamSerializer s) => s.Serialize("stage", ref _stage);

    public override bool PollSync(PollReason reason) =>
        TickworkService.Current.CurrentStage is { } current && current.stageData.id == _stage
            ? HoldsIn(current)
            : reason == PollReason.Skip && Operation.IsPastStage(_stage);

    protected abstract bool HoldsIn(StageSim stage);
}

/// <summary>The stage has begun with its story.</summary>
[RegisterTutorialCondition("stage_began")]
public sealed class StageBeganCondition : StageCondition
{
    protected override bool HoldsIn(StageSim stage) => true;
}
