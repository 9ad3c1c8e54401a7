namespace Tickwork;

/// <summary>Turns a generator's records into payouts, cycle lengths and prices.</summary>
public interface IEconomy : IService
{
    double GetPayout(IGenerator generator);
    double GetPayout(IGenerator generator, bool applyModifiers);
    double GetPayout(IGenerator generator, bool applyModifiers, int additionalLevels);
    double GetSpeed(IGenerator generator);
    double GetSpeed(IGenerator generator, bool applyModifiers);
    double GetSpeed(IGenerator generator, bool applyModifiers, int additionalLevels);

    /// <summary>How many units the player can afford on the way to the next milestone; 0 after the last.</summary>
    int GetMaxGeneratorUnit(IGenerator generator, bool applyModifiers);

    /// <summary>The price of the next <paramref name="value"/> units together.</summary>
    double GetIncrementGeneratorUnitCost(int value, IGenerator generator, bool applyModifiers);

    double GetAscensionPower(IStage stage, bool applyModifiers);
}
