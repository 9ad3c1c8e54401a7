using Engine.Platform;
using Game.Online.Platform;
using Game.Online.Platform.Payments;
using Game.Online.Platform.Sessions;

namespace Game.Analytics;

/// <summary>Reports who the player is and what they reach, so that an installation can be credited to a campaign.</summary>
public abstract class AttributionService
{
    protected static PlatformService Platform => ServiceManager.Resolve<PlatformService>();

    /// <summary>Starts the work, which goes on in the background.</summary>
    public abstract void Initialize();

    /// <summary>Names the player, who has accepted the terms.</summary>
    public abstract void SetQZID(long qzid);

    public abstract void TrackEvent(string eventName, Dictionary<string, string>? payload);

    public abstract void TrackPurchase(CompletedTransaction transaction);

    public void AttributeOrganic() => Platform.OnReady.Then(_ => ReportAttribution("organic", null, null, null));

    public void AttributePaid(string? adNetwork, string? adCampaign, IDictionary<string, string>? extendedParams) =>
        Platform.OnReady.Then(_ => ReportAttribution("paid", adNetwork, adCampaign, extendedParams));

    public void AttributeUnknown(IDictionary<string, string>? extendedParams) =>
        Platform.OnReady.Then(_ => ReportAttribution("unknown", null, null, extendedParams));

    /// <summary>
    /// Tells the platform where the installation came from, both as an event and in the player's private stats.
    /// </summary>
    public void ReportAttribution(
        string attributionType, string? adNetwork, string? adCampaign, IDictionary<string, string>? extendedParams)
    {
        var report = new Dictionary<string, string> { ["attribution_type"] = attributionType };
        if (!string.IsNullOrEmpty(adNetwork))
            report["ad_network"] = adNetwork;
        if (!string.IsNullOrEmpty(adCampaign))
            report["ad_campaign"] = adCampaign;
        foreach (var (key, value) in extendedParams ?? new Dictionary<string, string>())
            report[$"ua_{key}"] = value;

        AdvertisingIdentifier.GetIdentifier().Then(adId =>
        {
            report["ad_id"] = adId;
            report["sys_device"] = Device.Model;
            report["sys_os"] = Device.SystemDescription;
            report["sys_platform"] = Device.PlatformName;
            var parameters = report.ToDictionary(entry => entry.Key, object? (entry) => entry.Value);
            Platform.Analytics.TrackEvent(new CoreEvent("ua", "attribution", parameters), sendImmediately: true);
            Platform.Stats.SetStats("private", report);
        });
    }
}
