/*
 * Carries a stage's record, saved state, generators, goals and managers to its construction; goals
 * alone may be omitted and is then empty.
 */
namespace Tickwork;

/// <summary>What a stage is built from.</summary>
public class StageParameters
{
    public required IStageData stageData { get; set; }
    public required IStageSavedData stageSavedData { get; set; }
    public required IGenerator[] generators { get; set; }
    public IGoal?[][] goals { get; set; } = [];
    public required IActionManager actionManager { get; set; }
    public required ICurrencyManager currencyManager { get; set; }
}
