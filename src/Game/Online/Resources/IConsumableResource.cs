using Game.Online.GameServer.Account;

namespace Game.Online.Resources;

/// <summary>A definition of something that the player holds a number of, and can pay with.</summary>
public interface IConsumableResource
{
    int GetCurrentAmount(Character? owner);
}
