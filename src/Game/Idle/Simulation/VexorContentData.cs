using Tickwork;

namespace Game.Idle;

/// <summary>An operation to the simulation. It has no order of stages: the current one is whichever the server names.</summary>
public sealed class VexorContentData(string id) : IContentData
{
    public string id { get; } = id;

    public bool isContentSpecific => true;

    public StagePlaythroughStyle stagePlaythroughStyle => StagePlaythroughStyle.Sequential;

    public CurrencyAmount[] startingCurrencyAmounts => [];

    StageSequenceData[] IContentData.stageSequenceDatas => throw ServerDecides();

    /// <summary>Null while the stage's definition has not arrived.</summary>
    public IStageData? GetStageData(IContentSavedData contentSavedData, IStaticDataManager staticDataManager) =>
        ((Content)contentSavedData).StageArchetype is { } stage ? staticDataManager.GetData<IStageData>(stage.TickworkId) : null;

    IStageData IContentData.GetNextStageData(IContentSavedData saved, IStaticDataManager staticData) => throw ServerDecides();

    int IContentData.GetNextStageDataIndex(IContentSavedData saved) => throw ServerDecides();

    ISavedData ISavedDataProvider.CreateSavedData(string savedId, ISerializer serializer) => throw ServerDecides();

    private static NotImplementedException ServerDecides() =>
        new("The server keeps an operation and decides on its next stage.");
}
