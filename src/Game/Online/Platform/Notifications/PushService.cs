namespace Game.Online.Platform.Notifications;

public sealed record PushRegisterRequest(string provider, string token);

/// <summary>Tells the platform where push messages reach this device.</summary>
public sealed class PushService(PlatformRequester requester)
{
    public Promise<EmptyResponse> Register(string provider, string token) =>
        requester.Request<EmptyResponse>(Method.POST, "/basic/push/register", new PushRegisterRequest(provider, token));
}
