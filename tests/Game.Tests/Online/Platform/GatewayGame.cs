using Game.Online.Platform;

namespace Game.Tests.Online.Platform;

/// <summary>A game that reaches the platform through a <see cref="Gateway"/>.</summary>
public abstract class GatewayGame : BackendGame
{
    protected GatewayGame()
    {
        Gateway = new Gateway(Server.PlatformAddress);
        Session.UseBackend(Gateway.Address, Server.GameServerAddress, Server.ContentAddress);
    }

    protected Gateway Gateway { get; }

    public override void Dispose()
    {
        Gateway.Dispose();
        base.Dispose();
    }

    /// <summary>Signs in, lets the requests that follow the start-up pass, and forgets them all.</summary>
    protected void SignInAndSettle()
    {
        SignIn();
        Host.RunFrames(3);
        Gateway.Forget();
    }

    /// <summary>The failure that the promise must end in. What is logged about it counts as expected.</summary>
    protected ErrorCode AwaitFailure<T>(Promise<T> promise)
    {
        var failure = Assert.Throws<ErrorCode>(() => Await(promise));
        Assert.NotEmpty(TakeErrors());
        return failure;
    }
}
