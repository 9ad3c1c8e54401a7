using Backend;
using Engine.Hosting;
using Game.Framework;
using Game.Online.GameServer;
using Game.Online.Platform;

namespace Tests.Shared;

public static class Presents
{
    /// <summary>Gives something to the player who is signed in, and runs frames until the game has heard of it.</summary>
    public static void Deliver(this LocalBackend server, HeadlessHost host, string symbol, int quantity)
    {
        var hasArrived = false;
        ServiceManager.Resolve<GrantableClaimDispatcher>().OnReward += _ => hasArrived = true;
        server.Give(ServiceManager.Resolve<PlatformService>().User.id, symbol, quantity);
        host.RunUntil(() => hasArrived);
    }
}
