namespace Tickwork;

/// <summary>How far the player has come in a content.</summary>
public interface IContentSavedData : ISavedData
{
    bool hasStarted { get; }

    /// <summary>How often each position has been completed.</summary>
    int[] playthroughAmounts { get; }

    /// <summary>The position being played; -1 when the content is finished.</summary>
    int currentStageIndex { get; }

    void IncrementPlaythrough(IContentData contentData);
    void BeginContent();
}
