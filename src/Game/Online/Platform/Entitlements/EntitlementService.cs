namespace Game.Online.Platform.Entitlements;

/// <summary>Asks the platform which rights the player has, such as that to use the console.</summary>
public sealed class EntitlementService(PlatformRequester requester)
{
    /// <param name="symbol">The kind of entitlement.</param>
    /// <param name="state">"granted" or "claimed".</param>
    public Promise<EntitlementResponse> Get(string symbol, string state) =>
        requester.Request<EntitlementResponse>(Method.GET, Wire.Url($"/entitlement/v2/my?symbol={symbol}&state={state}"));
}

public sealed class EntitlementResponse
{
    public List<Entitlement> entitlements = [];
}

/// <summary>One right of the player whose id is <see cref="gamerTag"/>.</summary>
public sealed class Entitlement
{
    public string uuid = "";
    public long gamerTag;
    public string symbol = "";
    public string? specialized;
    public string state = "";
}
