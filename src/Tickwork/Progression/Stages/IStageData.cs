/*
 * Supplies what LoaderService, NewStageAction and Stage need to build, fund and finish a stage.
 */
namespace Tickwork;

/// <summary>The static record of a stage.</summary>
public interface IStageData : IStaticData, IModifiableData, ISavedDataProvider
{
    double startCurrencyAmount { get; }
    string? startCurrencyId { get; }
    GeneratorStageData[] generatorStageDatas { get; }
    GoalDataSequence[] goalDataSequences { get; }
    int numberOfGoalsRequired { get; }
    /// <summary>
    /// Null or empty for a stage that is ascended without rewards.
    /// </summary>
    string? ascensionRewardId { get; }
}
