namespace Game.Tutorial;

/// <summary>Stand-in: fetches the player's tutorials. It asks for none, and succeeds at once.</summary>
public sealed class TutorialInitializer
{
    public void Initialize(Action onInitialized, Action onFailure) => onInitialized();
}
