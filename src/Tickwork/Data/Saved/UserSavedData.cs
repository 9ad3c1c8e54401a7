/*
 * Keeps two values about the player that Load reads from the serializer, while the setters and
 * Reset change them and then call Save to mark the record dirty.
 */
using System.Text.Json.Serialization;

namespace Tickwork;

/// <summary>The player's own record.</summary>
public class UserSavedData(bool isNew, string contentId, string savedId, ISerializer? serializer)
    : SavedRecord(savedId, serializer), IUserSavedData
{
    private bool _isNew = isNew;
    private string _contentId = contentId;

    /// <summary>
    /// Has no serializer, so Save does nothing and the setters can fill such an instance without
    /// marking anything dirty.
    /// </summary>
    public UserSavedData() : this("", null) { }

    public UserSavedData(string savedId, ISerializer? serializer) : this(true, "", savedId, serializer) { }

    [JsonPropertyName("_isNew")]
    public virtual bool isNew
    {
        get => _isNew;
        set
        {
            _isNew = value;
            Save();
        }
    }

    [JsonPropertyName("_contentId")]
    public virtual string contentId
    {
        get => _contentId;
        set
        {
            _contentId = value;
            Save();
        }
    }

    public override void Load()
    {
        // Assigns the fields, because the setters would mark the record dirty merely for being
        // read. With nothing stored, the current values stay.
        if (Stored<UserSavedData>() is { } stored)
            (_isNew, _contentId) = (stored.isNew, stored.contentId);
    }

    public override void Reset()
    {
        (_isNew, _contentId) = (true, "");
        Save();
    }
}
