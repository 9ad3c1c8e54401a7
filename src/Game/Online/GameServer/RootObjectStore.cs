using System.Reflection;

namespace Game.Online.GameServer;

/// <summary>Stand-in: the objects replicated from the game server. It holds none.</summary>
public sealed class RootObjectStore(Assembly gameModule)
{
    /// <summary>Where the classes of the server objects are to be found.</summary>
    public Assembly GameModule => gameModule;
}
