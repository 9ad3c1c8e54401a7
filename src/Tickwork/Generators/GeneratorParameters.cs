/*
 * Bundles the records and services that the Generator constructor copies, so later changes to this
 * object do not reach a generator already built. Only characters may be left out, and then it is
 * empty. The timer service goes to the producing and auto-collecting states.
 */
namespace Tickwork;

/// <summary>What a generator is built from.</summary>
public class GeneratorParameters
{
    public required IGeneratorData generatorData { get; set; }
    public required IGeneratorSavedData generatorSavedData { get; set; }
    public required IGeneratorBalanceData generatorBalanceData { get; set; }
    public required IGeneratorUnitTargetSequence generatorUnitTargetSequence { get; set; }
    public ICharacter[] characters { get; set; } = [];
    public required ICurrencyManager currencyManager { get; set; }
    public required IEconomy economy { get; set; }
    public required IModifierManager modifierManager { get; set; }
    public required IActionManager actionManager { get; set; }
    public required ITimerService timerService { get; set; }
    public required IDifficultyManager difficultyManager { get; set; }
}
