using Game.Online.GameServer;

namespace Game.Rewards;

/// <summary>A definition whose first reward gives the player something new, which is then introduced.</summary>
public interface IUnlockableArchetype
{
    /// <summary>The player's object if it has just been added, and only the first time that it is asked for.</summary>
    RootObject? TryGetUnlock();
}
