/*
 * Keeps the progress through a content and saves it after a change. Counts and current position
 * belong together: IncrementPlaythrough raises the count first and has the content's static record
 * derive the position from it. Load merges a stored record into the starting values.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>Which position of a content is being played, and how often each has been completed.</summary>
public class ContentSavedData(
    bool hasStarted, int[] playthroughAmounts, int currentStageIndex, string savedId, ISerializer? serializer)
    : SavedRecord(savedId, serializer), IContentSavedData
{
    public ContentSavedData() : this("", null) { }

    public ContentSavedData(string savedId, ISerializer? serializer) : this(false, [], 0, savedId, serializer) { }

    /// <summary>
    /// JsonInclude lets System.Text.Json set the value through the protected setter. The fixed name
    /// is the key in stored data, so changing it would lose the stored value.
    /// </summary>
    [JsonInclude, JsonPropertyName("_hasStarted")]
    public bool hasStarted { get; protected set; } = hasStarted;

    [JsonInclude, JsonPropertyName("_playthroughAmounts")]
    public int[] playthroughAmounts { get; protected set; } = playthroughAmounts;

    [JsonInclude, JsonPropertyName("_currentStageIndex")]
    public int currentStageIndex { get; protected set; } = currentStageIndex;

    public override void Load()
    {
        if (Stored<ContentSavedData>() is not { } stored)
            return;

        (hasStarted, currentStageIndex) = (stored.hasStarted, stored.currentStageIndex);

        // The content may have gained positions since the file was written.
        playthroughAmounts = [.. stored.playthroughAmounts, .. playthroughAmounts.Skip(stored.playthroughAmounts.Length)];
    }

    public override void Reset()
    {
        (hasStarted, playthroughAmounts, currentStageIndex) = (false, new int[playthroughAmounts.Length], 0);
        Save();
    }

    public virtual void BeginContent()
    {
        hasStarted = true;
        Save();
    }

    public virtual void IncrementPlaythrough(IContentData contentData)
    {
        // The position must not be -1 here. Completing position 1 of [1, 0] gives [1, 1], from
        // which a looping content derives 0 and a sequential one -1.
        playthroughAmounts[currentStageIndex]++;
        currentStageIndex = contentData.GetNextStageDataIndex(this);
        Save();
    }
}
