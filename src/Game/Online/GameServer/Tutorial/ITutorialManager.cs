namespace Game.Online.GameServer.Tutorial;

/// <summary>What a state needs of the <see cref="TutorialManager"/>.</summary>
public interface ITutorialManager
{
    void QueueCommands(IReadOnlyList<TutorialCommand?>? commands);
}
