namespace Tickwork;

/// <summary>How far the player has come in a stage.</summary>
public interface IStageSavedData : ISavedData
{
    bool hasStarted { get; }
    IGoalSequenceSavedData[] goalSequenceSavedData { get; }

    void BeginStage();
    void Ascend();
    int GetNumberOfCompletedGoals();
}
