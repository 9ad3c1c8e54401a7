namespace Game.Online.GameServer.Tutorial;

/// <summary>Where the progress of tutorials is kept, by their symbols.</summary>
public interface ITutorialStateStorage
{
    string? GetTutorialState(string symbol);

    void SetTutorialState(string symbol, string state);
}
