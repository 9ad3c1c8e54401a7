using Game.Online.Platform.Payments;

namespace Game.Analytics;

/// <summary>The party that credits an installation to the campaign that brought it.</summary>
public interface IAttributionSdk
{
    void SetLogLevel(int level);

    void SetCustomUserId(string id);

    void RegisterForAdNetworkAttribution();

    void Initialize();

    void Event(string name, IReadOnlyDictionary<string, string>? attributes = null);

    void AdRevenue(AdRevenue revenue);

    void InAppPurchase(StoreDelivery purchase, bool isRestored);
}

/// <summary>What one shown ad has earned.</summary>
public sealed record AdRevenue(
    string AdPlatform, string Currency, double Revenue, string AdUnitId, string NetworkName, string Placement);
