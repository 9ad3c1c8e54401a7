namespace Tickwork;

/// <summary>A building that pays once per cycle. A request that is not allowed at the moment does nothing.</summary>
public interface IGenerator : IModifier, IModifiable
{
    ICharacter[] characters { get; }
    IGeneratorUnitTargetSequence generatorUnitTargetSequence { get; }
    IGeneratorData generatorData { get; }
    IGeneratorBalanceData generatorBalanceData { get; }
    IGeneratorSavedData generatorSavedData { get; }

    /// <summary>Null before <see cref="Begin"/> and after <see cref="End"/>.</summary>
    IGeneratorState? generatorState { get; }

    GeneratorStateType generatorStateType { get; }

    /// <summary>Seconds per cycle: more is slower.</summary>
    double speed { get; }

    /// <summary>Currency per cycle.</summary>
    double payout { get; }

    double payoutCurrencyPerSecond { get; }
    double costToBuy { get; }
    double costToAutomate { get; }

    void Begin();
    bool CanBuy();
    bool MeetsBuyUnlockRequirements();
    void Buy();
    bool CanCollect();
    void Collect(ulong count);
    bool CanAutomate();
    bool IsAutomated();
    bool MeetsAutomationUnlockRequirements();
    void Automate();
    bool CanIncrementGeneratorUnit(int value);
    void IncrementGeneratorUnit(int value);
    void ChangeState(GeneratorStateType stateType);
    void RefreshCache();
    void End();
}
