namespace Tickwork;

/// <summary>What a character is built from.</summary>
public class CharacterParameters
{
    public required ICharacterData characterData { get; set; }
    public ICharacterSavedData? characterSavedData { get; set; }
}
