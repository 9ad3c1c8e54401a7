using Game.Online.GameServer;

namespace Game.Shell;

/// <summary>The version of the game server's protocol that this game speaks.</summary>
public static class GameClientApiVersion
{
    public static void Register() => ClientApiVersion.Version = 11;
}
