namespace Tickwork;

/// <summary>The state of one goal slot. It is saved with its stage.</summary>
public interface IGoalSequenceSavedData
{
    int slotIndex { get; }
    int goalIndex { get; }

    /// <summary>Never above <see cref="dynamicTargetProgression"/>.</summary>
    double progression { get; }

    /// <summary>The target that was fixed when the current goal was first activated; 0 until then.</summary>
    double dynamicTargetProgression { get; }

    void Progress(double value);
    void SetProgression(double value);
    void SetTargetProgression(double targetProgression);
    void Claim();
    void Ascend();
}
