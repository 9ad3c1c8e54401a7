namespace Tickwork;

/// <summary>One play of a stage: its generators and a row of goal slots. It is begun once and ended once.</summary>
public interface IStage : IModifiable
{
    IGenerator[] generators { get; }

    /// <summary>The current goal of each slot; null where a slot has none.</summary>
    IGoal?[] activeGoals { get; }

    IStageData stageData { get; }
    IStageSavedData stageSavedData { get; }

    bool CanAscend();
    void Begin();
    void End();
    void ClaimGoal(IGoal goal);
    IGenerator? GetGenerator(string id);
    IGoal? GetGoal(string id);
}
