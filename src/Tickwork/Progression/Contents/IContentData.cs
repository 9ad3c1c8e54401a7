namespace Tickwork;

/// <summary>The static record of a content: which stage plays when.</summary>
public interface IContentData : IStaticData, ISavedDataProvider
{
    StageSequenceData[] stageSequenceDatas { get; }
    StagePlaythroughStyle stagePlaythroughStyle { get; }
    CurrencyAmount[] startingCurrencyAmounts { get; }

    IStageData? GetStageData(IContentSavedData contentSavedData, IStaticDataManager staticDataManager);
    IStageData? GetNextStageData(IContentSavedData contentSavedData, IStaticDataManager staticDataManager);

    /// <summary>The position to play next; -1 when none is left.</summary>
    int GetNextStageDataIndex(IContentSavedData contentSavedData);
}
