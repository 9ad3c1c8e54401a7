namespace Tickwork;

/// <summary>A record of what belongs to the player. Every operation that changes one also saves it.</summary>
public interface ISavedData
{
    GameStateChange statesToDeleteSavedDataOn { get; }

    void Load();
    void Save();
    void Delete();
    void Reset();
}
