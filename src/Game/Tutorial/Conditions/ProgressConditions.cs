using Game.Idle;
using Game.Online.GameServer.Tutorial;
using Game.Serialization;

namespace Game.Tutorial;

/// <summary>The goal "goal_claimed" has been claimed, or the goal "new_goal" has come up.</summary>
[RegisterTutorialCondition("goal_claimed")]
public sealed class GoalClaimedCondition : StageCondition
{
    private string? _goalClaimed;
    private string? _newGoal;

    public override void Serialize(IStreamSerializer s)
    {
        base.Serialize(s);
        s.Serialize("goal_claimed", ref _goalClaimed);
        s.Serialize("new_goal", ref _newGoal);
    }

    protected override bool HoldsIn(StageSim stage)
    {
        foreach (var (sequence, slot) in stage.stageData.goalDataSequences.Zip(stage.stageSavedData.goalSequenceSavedData))
        {
            var position = Array.FindIndex(sequence.goalIds, id => id == _goalClaimed || id == _newGoal);
            if (position >= 0)
                return sequence.goalIds[position] == _goalClaimed ? position < slot.goalIndex : position <= slot.goalIndex;
        }

        return false;
    }
}

/// <summary>Enough goals have been claimed to end the stage. Without "stage", any stage will do.</summary>
[RegisterTutorialCondition("ready_to_ascend")]
public sealed class ReadyToAscendCondition : StageCondition
{
    public override bool PollSync(PollReason reason) => Stage is null ? CanAscend : base.PollSync(reason);

    private static bool CanAscend => TickworkService.Current.ClientContent.CanAscend();

    protected override bool HoldsIn(StageSim stage) => CanAscend;
}

/// <summary>The player has left the stage behind.</summary>
[RegisterTutorialCondition("bossfight_complete")]
public sealed class BossFightCompleteCondition : TutorialCondition
{
    private string? _stage;

    public override void Serialize(IStreamSerializer s) => s.Serialize("stage", ref _stage);

    public override bool PollSync(PollReason reason)
    {
        var simulation = TickworkService.Current;
        var current = simulation.CurrentStage?.stageData.id;
        var earlier = simulation.ServerContent.Archetype?.StageSymbols.FirstOrDefault(id => id == current || id == _stage);
        if (earlier is null)
            Log.Warning($"Invalid stage specified by tutorial boss fight complete condition: {_stage}");
        return earlier is not null && earlier != current;
    }
}

/// <summary>The player has switched into a live event.</summary>
[RegisterTutorialCondition("event_entered")]
public sealed class EventEnteredCondition : UnpollableCondition;
