namespace Tickwork;

/// <summary>The saved record of a character.</summary>
public interface ICharacterSavedData : ISavedData;
