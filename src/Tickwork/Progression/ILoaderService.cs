namespace Tickwork;

/// <summary>Builds the running objects from static and saved records. What lacks a record is reported and left out.</summary>
public interface ILoaderService : IService
{
    IContent? LoadContent(string contentId);

    /// <summary>The stage at the content's current position, not begun yet.</summary>
    IStage? LoadStage(IContentData contentData);

    /// <summary>The goals of each slot; those already claimed are null.</summary>
    IGoal?[][] LoadGoals(IStageData stageData);

    IGenerator[] LoadGenerators(GeneratorStageData[] generatorStageDatas);
    ICharacter[] LoadCharacters(string[] characterIds);
    IBoost[] LoadBoosts();
}
