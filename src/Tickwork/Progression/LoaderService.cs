/*
 * Looks up static and saved records by id and combines them with the shared services into running
 * objects. LoadContent also sets the difficulty's global modifier from the saved progress;
 * LoadStage follows the saved position to a stage and builds its generators and goals through the
 * other methods. A missing record makes a content or stage null and drops a generator from its
 * array.
 */
namespace Tickwork;

/// <summary>Builds contents, stages and everything in them, and hands each the services it needs.</summary>
public class LoaderService(
    IActionManager actionManager,
    IStaticDataManager staticDataManager,
    IDifficultyManager difficultyManager,
    ISavedDataManager savedDataManager,
    IModifierManager modifierManager,
    ITimerService timerService,
    ICurrencyManager currencyManager,
    IRewardManager rewardManager,
    IEconomy economy) : ILoaderService
{
    protected IActionManager actionManager { get; } = actionManager;
    protected IStaticDataManager staticDataManager { get; } = staticDataManager;
    protected IDifficultyManager difficultyManager { get; } = difficultyManager;
    protected ISavedDataManager savedDataManager { get; } = savedDataManager;
    protected IModifierManager modifierManager { get; } = modifierManager;
    protected ITimerService timerService { get; } = timerService;
    protected ICurrencyManager currencyManager { get; } = currencyManager;
    protected IRewardManager rewardManager { get; } = rewardManager;
    protected IEconomy economy { get; } = economy;

    public virtual void Load(Action<IService>? callback = null) => callback?.Invoke(this);

    public virtual void Cleanup() { }

    public virtual IContent? LoadContent(string contentId)
    {
        if (staticDataManager.GetData<IContentData>(contentId) is not { } data || SavedDataOf(data) is not { } saved)
            return null;

        // The modifier becomes the completion count of the current position: counts [2, 1] at
        // position 1 give 1. A finished content has position -1, for which ElementAtOrDefault
        // gives 0 instead of throwing.
        difficultyManager.UpdateGlobalModifier(saved.playthroughAmounts.ElementAtOrDefault(saved.currentStageIndex));
        return new Content(new() { contentData = data, contentSavedData = saved, actionManager = actionManager });
    }

    public virtual IStage? LoadStage(IContentData contentData)
    {
        // GetStageData is null when the content has no position left, so a finished content ends
        // here just like one that lacks a record.
        if (SavedDataOf(contentData) is not { } contentSavedData
            || contentData.GetStageData(contentSavedData, staticDataManager) is not { } stageData
            || SavedDataOf(stageData) is not { } stageSavedData)
            return null;

        return new Stage(new StageParameters
        {
            stageData = stageData,
            stageSavedData = stageSavedData,
            generators = LoadGenerators(stageData.generatorStageDatas),
            goals = LoadGoals(stageData),
            actionManager = actionManager,
            currencyManager = currencyManager,
        });
    }

    /// <summary>
    /// Pairs slots by their place in both arrays. Zip stops at the shorter one, so a slot without a
    /// saved counterpart is left out, and a missing stage record gives an empty result.
    /// </summary>
    public virtual IGoal?[][] LoadGoals(IStageData stageData) =>
        [.. stageData.goalDataSequences.Zip(SavedDataOf(stageData)?.goalSequenceSavedData ?? [], LoadSlot)];

    /// <summary>
    /// ParametersOf gives null for an incomplete placement and OfType drops it, so the result can
    /// be shorter than the input and its indices need not match the placements.
    /// </summary>
    public virtual IGenerator[] LoadGenerators(GeneratorStageData[] generatorStageDatas) =>
        [.. generatorStageDatas.Select(ParametersOf).OfType<GeneratorParameters>().Select(found => new Generator(found))];

    /// <summary>
    /// Ids without a static record are dropped. A missing saved record does not drop the character;
    /// it is handed on as null.
    /// </summary>
    public virtual ICharacter[] LoadCharacters(string[] characterIds) =>
    [
        .. characterIds.Select(staticDataManager.GetData<ICharacterData>).OfType<ICharacterData>().Select(data =>
            new Character(new CharacterParameters
            {
                characterData = data,
                characterSavedData = savedDataManager.GetSavedData<ICharacterData>(data.id) as CharacterSavedData,
            })),
    ];

    public virtual IBoost[] LoadBoosts() => [.. staticDataManager.GetAllData<IBoostData>().Select(LoadBoost)];

    protected IContentSavedData? SavedDataOf(IContentData contentData) =>
        savedDataManager.GetSavedData<IContentData>(contentData.id) as IContentSavedData;

    protected IStageSavedData? SavedDataOf(IStageData stageData) =>
        savedDataManager.GetSavedData<IStageData>(stageData.id) as IStageSavedData;

    /// <summary>Everything that a generator of any class is built from; null when one of its records is missing.</summary>
    protected GeneratorParameters? ParametersOf(GeneratorStageData placement)
    {
        var (generatorId, balanceId, sequenceId) = placement;
        // The four records are all required, and the first one missing ends the check. The saved
        // record is found through the id of the static one.
        if (staticDataManager.GetData<IGeneratorData>(generatorId) is not { } data
            || savedDataManager.GetSavedData<IGeneratorData>(data.id) is not IGeneratorSavedData saved
            || staticDataManager.GetData<IGeneratorBalanceData>(balanceId) is not { } balance
            || staticDataManager.GetData<IGeneratorUnitTargetSequenceData>(sequenceId) is not { } sequence)
            return null;

        return new GeneratorParameters
        {
            generatorData = data,
            generatorSavedData = saved,
            generatorBalanceData = balance,
            generatorUnitTargetSequence = new GeneratorUnitTargetSequence(
                new() { generatorUnitTargetSequenceData = sequence, staticDataManager = staticDataManager }),
            characters = LoadCharacters(data.associatedCharacterIds),
            currencyManager = currencyManager,
            economy = economy,
            modifierManager = modifierManager,
            actionManager = actionManager,
            timerService = timerService,
            difficultyManager = difficultyManager,
        };
    }

    private IGoal?[] LoadSlot(GoalDataSequence sequence, IGoalSequenceSavedData slot)
    {
        // Goals keep their index in the sequence, because Stage looks them up by the saved
        // goalIndex. With four goals and a goalIndex of 2 the first two entries stay null; with a
        // goalIndex of 4 they all do.
        var goals = new IGoal?[sequence.goalIds.Length];
        for (var i = slot.goalIndex; i < goals.Length; i++)
        {
            var goalData = staticDataManager.GetData<IGoalData>(sequence.goalIds[i]);
            // A goal without a static record stays null, and Stage leaves the slot empty when its
            // turn comes.
            goals[i] = goalData?.CreateGoal(slot, difficultyManager, actionManager);
        }
        return goals;
    }

    private IBoost LoadBoost(IBoostData boostData)
    {
        // CreateBoost takes no timer service, so a timed boost receives it in a second step,
        // before it is handed out.
        var boost = boostData.CreateBoost(modifierManager, savedDataManager, actionManager);
        (boost as TimedBoost)?.Load(timerService);
        return boost;
    }
}
