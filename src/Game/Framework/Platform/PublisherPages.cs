using Engine.Platform;

namespace Game.Framework;

/// <summary>The publisher's web pages, whose addresses are in the configuration.</summary>
public static class PublisherPages
{
    public const string PrivacyPolicy = "privacy_policy_url";
    public const string TermsOfService = "terms_of_service_url";

    /// <returns>False if the configuration names no address for the page, or one that cannot be opened.</returns>
    public static bool TryOpen(string page) => ConfigDatabase.Find(page) is { Length: > 0 } address && Links.Open(address);
}
