namespace Game.Store;

/// <summary>A screen that the player comes back to from the shop.</summary>
public interface IShopReturn
{
    /// <summary>Opens the screen again as it is now.</summary>
    Action GetReturnFromShopAction();
}
