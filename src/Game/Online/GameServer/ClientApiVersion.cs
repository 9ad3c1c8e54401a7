namespace Game.Online.GameServer;

/// <summary>The version of the game server's protocol that every request announces. The game sets it as it boots.</summary>
public static class ClientApiVersion
{
    public static int Version { get; set; }
}
