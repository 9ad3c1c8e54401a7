namespace Tickwork;

/// <summary>Somebody attached to a generator, for the host to show.</summary>
public interface ICharacter
{
    ICharacterData characterData { get; }
    ICharacterSavedData? characterSavedData { get; }
}
