/*
 * Decides which stage is played at which position, depending on how often the position has been
 * completed. GetNextStageDataIndex finds the next position from the completion counts, and
 * GetStageData turns a position and its count into a stage record. Nothing here changes the
 * counts: ContentSavedData.IncrementPlaythrough raises one and then asks this class where to go.
 */
namespace Tickwork;

/// <summary>A row of stage positions that is played once, or round and round with other stages in later rounds.</summary>
public class ContentData(
    string id,
    StageSequenceData[] stageSequenceDatas,
    StagePlaythroughStyle stagePlaythroughStyle,
    CurrencyAmount[] startingCurrencyAmounts) : IContentData
{
    private const int NoPosition = -1;

    public ContentData() : this("", [], StagePlaythroughStyle.Sequential, []) { }

    public ContentData(ContentData other)
        : this(FreshId.Next(), other.stageSequenceDatas, other.stagePlaythroughStyle, other.startingCurrencyAmounts) { }

    public virtual string id { get; } = id;
    public virtual StageSequenceData[] stageSequenceDatas { get; } = stageSequenceDatas;
    public virtual StagePlaythroughStyle stagePlaythroughStyle { get; } = stagePlaythroughStyle;
    public virtual CurrencyAmount[] startingCurrencyAmounts { get; } = startingCurrencyAmounts;
    public virtual bool isContentSpecific => false;

    /// <summary>
    /// One count per position, starting at zero. The counts are indexed by position, so both arrays
    /// need the same length.
    /// </summary>
    public virtual ISavedData CreateSavedData(string savedId, ISerializer serializer) =>
        new ContentSavedData(false, new int[stageSequenceDatas.Length], 0, savedId, serializer);

    public virtual IStageData? GetStageData(IContentSavedData contentSavedData, IStaticDataManager staticDataManager) =>
        GetStageData(contentSavedData.currentStageIndex, contentSavedData, staticDataManager);

    public virtual IStageData? GetNextStageData(IContentSavedData contentSavedData, IStaticDataManager staticDataManager) =>
        stagePlaythroughStyle switch
        {
            StagePlaythroughStyle.Sequential => GetNextSequentialStageData(contentSavedData, staticDataManager),
            StagePlaythroughStyle.LoopingSequential => GetNextLoopingSequentialStageData(contentSavedData, staticDataManager),
            _ => null,
        };

    public virtual int GetNextStageDataIndex(IContentSavedData contentSavedData)
    {
        // Equal counts lead the search to 0. With [1, 1, 1] a round is complete: a looping content
        // goes back to 0 and a sequential one gets -1. [0, 0, 0] also gives 0, but the zero count
        // shows that nothing has been played yet.
        var lowest = GetLowestPlaythroughIndex(contentSavedData);
        var hasComeRound = lowest == 0 && contentSavedData.playthroughAmounts[0] > 0;
        return stagePlaythroughStyle switch
        {
            StagePlaythroughStyle.LoopingSequential => lowest,
            StagePlaythroughStyle.Sequential when !hasComeRound => lowest,
            _ => NoPosition,
        };
    }

    /// <summary>The position's stage with the highest playthrough that the player has reached, or else its first.</summary>
    protected virtual IStageData? GetStageData(
        int stageIndex, IContentSavedData contentSavedData, IStaticDataManager staticDataManager)
    {
        // The -1 of a finished content ends up here and gives null.
        if (stageIndex < 0 || stageIndex >= stageSequenceDatas.Length)
            return null;

        var plays = contentSavedData.playthroughAmounts[stageIndex];
        // With entries for 0, 2 and 5 completions and a count of 3, best moves from 0 to 2 and
        // stays, as 5 is not reached. Aggregate has no seed here and throws on an empty array.
        var chosen = stageSequenceDatas[stageIndex].playthroughIterationDatas.Aggregate(
            (best, next) => next.playthrough <= plays && next.playthrough > best.playthrough ? next : best);
        return staticDataManager.GetData<IStageData>(chosen.stageDataId);
    }

    protected virtual IStageData? GetNextSequentialStageData(
        IContentSavedData contentSavedData, IStaticDataManager staticDataManager) =>
        GetStageData(GetNextStageDataIndex(contentSavedData), contentSavedData, staticDataManager);

    protected virtual IStageData? GetNextLoopingSequentialStageData(
        IContentSavedData contentSavedData, IStaticDataManager staticDataManager) =>
        GetNextSequentialStageData(contentSavedData, staticDataManager) ?? GetStageData(0, contentSavedData, staticDataManager);

    /// <summary>The first position that is still to be played in this round.</summary>
    protected virtual int GetLowestPlaythroughIndex(IContentSavedData contentSavedData)
    {
        var plays = contentSavedData.playthroughAmounts;
        var index = plays.Length - 1;
        // Walks back from the end until an earlier count is higher: [2, 1, 1] stops at 1. This
        // relies on positions being completed from first to last. An empty array gives -1.
        while (index > 0 && plays[index - 1] <= plays[index])
            index--;
        return index;
    }
}
