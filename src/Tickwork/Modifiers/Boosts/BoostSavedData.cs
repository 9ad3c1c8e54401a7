/*
 * Writes each switch through to storage at once, saving the record when the boost goes on and
 * deleting it when the boost goes off.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>Whether a boost is on. One that is off leaves no file.</summary>
public class BoostSavedData(bool isActive, string saveId, ISerializer? serializer)
    : SavedRecord(saveId, serializer), IBoostSavedData
{
    public BoostSavedData() : this("", null) { }

    public BoostSavedData(string savedId, ISerializer? serializer) : this(false, savedId, serializer) { }

    [JsonInclude, JsonPropertyName("_isActive")]
    public virtual bool isActive { get; protected set; } = isActive;

    public virtual void Activate()
    {
        isActive = true;
        Save();
    }

    public virtual void Deactivate()
    {
        isActive = false;
        Delete();
    }

    /// <summary>
    /// Keeps the present flag when nothing is stored, so a new record that was built with false
    /// stays off.
    /// </summary>
    public override void Load() => isActive = Stored<BoostSavedData>()?.isActive ?? isActive;

    public override void Reset()
    {
        isActive = false;
        Save();
    }
}
