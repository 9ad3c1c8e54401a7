using Game.Idle;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>
/// A condition about one stage. While that is played, a poll looks at the stage itself. Once the player is past it, the
/// condition holds when it is asked whether to skip a tutorial, and not when it is asked whether to enter a state.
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
