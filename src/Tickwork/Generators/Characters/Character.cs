/*
 * Exposes the static and the optional saved record taken from its parameters, read once at
 * construction.
 */
namespace Tickwork;

/// <summary>A character's two records, together.</summary>
public class Character(CharacterParameters parameters) : ICharacter
{
    public virtual ICharacterData characterData { get; } = parameters.characterData;
    public virtual ICharacterSavedData? characterSavedData { get; } = parameters.characterSavedData;
}
