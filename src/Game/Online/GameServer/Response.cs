using Engine.Platform;

namespace Game.Online.GameServer;

/// <summary>Stand-in: a reply of the game server. It holds the request and applies nothing.</summary>
public sealed class Response(WebRequest request)
{
    public WebRequest rawRequest => request;
}
