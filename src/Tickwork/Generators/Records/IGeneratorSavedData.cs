namespace Tickwork;

/// <summary>How far the player has brought a generator.</summary>
public interface IGeneratorSavedData : ISavedData
{
    bool isUnlocked { get; }
    int generatorUnit { get; }
    bool isAutomated { get; }

    /// <summary>The number of milestones reached.</summary>
    int generatorUnitTargetHit { get; }

    DateTime startProducingTime { get; }
    bool isPurchased { get; }

    GeneratorUnitTargetProgression BuyGenerator(IGeneratorUnitTargetSequence sequence);
    GeneratorUnitTargetProgression IncrementGeneratorUnit(int value, IGeneratorUnitTargetSequence sequence);
    void Unlock();
    void Automate();
    void BeginProduction(DateTime dateTime);
    void Ascend();
}
