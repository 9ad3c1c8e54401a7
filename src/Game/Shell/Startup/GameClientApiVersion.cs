using Game.Online.GameServer;

namespace Game.Shell;

/// <summary>The version of the game server's protocol that this game speaks.</summary>
public static class GameClientApiVersion
{
    public const int CLIENT_API_VERSION = 11;

    public static void Register() => ClientApiVersion.Version = CLIENT_API_VERSION;
}
