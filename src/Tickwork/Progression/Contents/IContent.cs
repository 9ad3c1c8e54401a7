namespace Tickwork;

/// <summary>One idle world, played a stage at a time.</summary>
public interface IContent
{
    IContentData contentData { get; }
    IContentSavedData contentSavedData { get; }
    IStage? currentStage { get; }

    void Load();
    bool CanAscend();
    void Ascend();
    void BeginStage(IStage stage);
    void EndStage();
}
