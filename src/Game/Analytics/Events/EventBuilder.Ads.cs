/*
 * Builds the events for an ad's course, from opening to closing, skipping or failure, and for what
 * the player got by watching it. Three private helpers fix the parameter sets: AdEvent for what
 * the network reports, PaidAdEvent for rewards with balances before and after, and BoostEvent for
 * boosts. All of them end in Event with the category "kpi". The public methods mostly choose the
 * name and the extra values, so a key changed in a helper changes for every event built through
 * it.
 */
using Game.Ads;
using Game.Idle;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;

namespace Game.Analytics;

// What the ad network reports of an ad, and what the player got for it.
public static partial class EventBuilder
{
    /// <summary>
    /// Both times stay floats here, whereas the times of opened and closed ads are turned into
    /// text.
    /// </summary>
    public static CoreEvent AppLovinUserIDTimeout(float timePassed, float timeout) =>
        Event("kpi", "ad_user_id_timeout", new() { ["time_passed"] = timePassed, ["timeout"] = timeout });

    /// <summary>
    /// The time becomes text with two decimals and group separators of the current culture: 1234.5
    /// gives "1,234.50" in US English and "1.234,50" in German.
    /// </summary>
    public static CoreEvent RewardAdOpened(
        string placementName, string placementRewardName, double placementRewardAmount, float timeOpened) =>
        AdEvent(
            "ad_opened", placementName, placementRewardName, placementRewardAmount, ("time_opened", TwoDecimals(timeOpened)));

    public static CoreEvent RewardAdFailed(
        string placementName, string placementRewardName, double placementRewardAmount,
        string errorCode, string errorDescription) =>
        AdEvent("ad_failed", placementName, placementRewardName, placementRewardAmount,
            ("error_code", errorCode), ("error_description", errorDescription));

    /// <summary>
    /// It carries no parameters, so only the name tells it from the other ad events.
    /// </summary>
    public static CoreEvent RewardAdClickedFail() => Event("kpi", "ad_clicked_fail", []);

    public static CoreEvent RewardAdClicked(string placementName, string placementRewardName, double placementRewardAmount) =>
        AdEvent("ad_clicked", placementName, placementRewardName, placementRewardAmount);

    public static CoreEvent RewardAdClosed(
        string placementName, string placementRewardName, double placementRewardAmount, float timeElapsed) =>
        AdEvent("ad_closed", placementName, placementRewardName, placementRewardAmount,
            ("time_elapsed", TwoDecimals(timeElapsed)));

    public static CoreEvent RewardAdSkipped(string placementName, string placementRewardName, double placementRewardAmount) =>
        AdEvent("ad_skipped", placementName, placementRewardName, placementRewardAmount);

    /// <summary>
    /// The name "watch_ad" is shared with the boost events. Those have no balances, and their
    /// reward is a fixed word instead of a resource symbol.
    /// </summary>
    public static CoreEvent WatchDirectRewardAd(
        string? origin, AdResult result, Reward? reward, double preAdBalance, double postAdBalance) =>
        PaidAdEvent("watch_ad", origin, result.ToString(), reward, preAdBalance, postAdBalance);

    public static CoreEvent WatchFloatingAd(
        string? origin, string result, Reward? reward, double preAdBalance, double postAdBalance) =>
        PaidAdEvent("watch_floating_ad", origin, result, reward, preAdBalance, postAdBalance);

    public static CoreEvent WatchBoostAd(string? origin, AdResult result, BoostAd boostAd) =>
        BoostEvent(origin, "boost", result, "boost_level", boostAd.PercentFull);

    /// <summary>
    /// The multiplier is passed as an int and boxed, so it stays a number in the parameters.
    /// </summary>
    public static CoreEvent WatchReentryBoostAd(string? origin, AdResult result, int multiplier) =>
        BoostEvent(origin, "reentry_boost", result, "multiplier", multiplier);

    private static CoreEvent AdEvent(
        string name, string placement, string rewardName, double rewardAmount, params (string Key, string Value)[] more)
    {
        // The amount is rounded to 15 significant digits, so 0.1 + 0.2 is reported as 0.3, with
        // the decimal separator of the current culture.
        var parameters = new Dictionary<string, object?>
        {
            ["placement"] = placement,
            ["reward_name"] = rewardName,
            ["reward_amount"] = General(rewardAmount),
        };
        // Extra pairs are written last and through the indexer, so one that repeats a key above
        // would replace its value instead of throwing.
        foreach (var (key, value) in more)
            parameters[key] = value;
        return Event("kpi", name, parameters);
    }

    /// <summary>
    /// The status arrives as text because one caller has an AdResult to convert and the other
    /// already has a string. A null reward gives a null symbol and quantity 0.
    /// </summary>
    private static CoreEvent PaidAdEvent(
        string name, string? origin, string status, Reward? reward, double preAdBalance, double postAdBalance) =>
        Event("kpi", name, new()
        {
            ["placement"] = origin,
            ["reward"] = (reward?.Resource as Resource)?.full_resource_symbol,
            ["reward_quantity"] = reward?.quantity ?? 0,
            ["pre_ad_balance"] = Exact(preAdBalance),
            ["post_ad_balance"] = Exact(postAdBalance),
            ["ad_status"] = status,
        });

    /// <summary>
    /// The quantity is fixed at 1, since the size of a boost is told by the strength instead. The
    /// strength key must differ from the four keys above it, or it would overwrite one of them.
    /// </summary>
    private static CoreEvent BoostEvent(string? origin, string reward, AdResult result, string strengthKey, object strength) =>
        Event("kpi", "watch_ad", new()
        {
            ["placement"] = origin,
            ["reward"] = reward,
            ["reward_quantity"] = 1,
            ["ad_status"] = result.ToString(),
            [strengthKey] = strength,
        });
}
