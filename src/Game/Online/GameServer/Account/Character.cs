namespace Game.Online.GameServer.Account;

/// <summary>The owner of everything that a player has. What that is, the game's subclass says.</summary>
public abstract class Character : RootObject;
