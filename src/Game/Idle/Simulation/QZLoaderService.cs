using Tickwork;

namespace Game.Idle;

/// <summary>Builds the game's own contents, stages and generators. Goals are not loaded ahead: the server names each.</summary>
public sealed class QZLoaderService(
    IActionManager actionManager,
    IStaticDataManager staticDataManager,
    IDifficultyManager difficultyManager,
    ISavedDataManager savedDataManager,
    IModifierManager modifierManager,
    ITimerService timerService,
    ICurrencyManager currencyManager,
    IRewardManager rewardManager,
    IEconomy economy)
    : LoaderService(
        actionManager, staticDataManager, difficultyManager, savedDataManager, modifierManager, timerService, currencyManager,
        rewardManager, economy)
{
    public override ContentSim? LoadContent(string contentId) =>
        staticDataManager.GetData<IContentData>(contentId) is { } data && SavedDataOf(data) is { } saved
            ? new ContentSim(new() { contentData = data, contentSavedData = saved, actionManager = actionManager })
            : null;

    /// <summary>
    /// Null if a definition is missing. Rooms are paired with the server's by position, so none may be left out.
    /// </summary>
    public override StageSim? LoadStage(IContentData contentData)
    {
        if (SavedDataOf(contentData) is not { } contentSavedData
            || contentData.GetStageData(contentSavedData, staticDataManager) is not { } stageData
            || SavedDataOf(stageData) is not { } stageSavedData)
            return null;

        var generators = LoadGenerators(stageData.generatorStageDatas);
        if (generators.Length != stageData.generatorStageDatas.Length)
            return null;

        return new StageSim(new QZStageParameters
        {
            stageData = stageData,
            stageSavedData = stageSavedData,
            generators = generators,
            actionManager = actionManager,
            currencyManager = currencyManager,
            difficultyManager = difficultyManager,
        });
    }

    public override IGenerator[] LoadGenerators(GeneratorStageData[] generatorStageDatas) =>
        [.. generatorStageDatas.Select(ParametersOf).OfType<GeneratorParameters>().Select(found => new GeneratorSim(found))];
}
