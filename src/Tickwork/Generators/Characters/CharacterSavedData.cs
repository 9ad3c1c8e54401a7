namespace Tickwork;

/// <summary>A character has nothing to save, unless a host derives from this.</summary>
public class CharacterSavedData(string savedId = "", ISerializer? serializer = null)
    : SavedRecord(savedId, serializer), ICharacterSavedData
{
    public override void Load() { }
    public override void Save() { }
    public override void Delete() { }
    public override void Reset() { }
}
