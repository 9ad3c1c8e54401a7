/*
 * Builds events about currency and goal disagreements, generators, stages, a floating ad and the
 * shop button. Each public method picks a category, a name and parameter keys, and hands them to
 * Event, which wraps them in a new CoreEvent. Nothing is sent or stored here, so the caller has to
 * pass the result on. Most doubles go through Exact and become text, while integers and most flags
 * keep their own type.
 */
using System.Globalization;
using Game.Idle;
using Game.Online.Resources;
using Game.Rewards.Core.Loot;
using IGenerator = Tickwork.IGenerator;

namespace Game.Analytics;

/// <summary>Stand-in: the catalogue of the game's analytics events. It has only those of the idle layer.</summary>
public static class EventBuilder
{
    /// <summary>
    /// The stage is null when the content has no StageArchetype. The flag is sent as the text
    /// "True" or "False", not as a boolean, so a reader of this event has to compare strings.
    /// </summary>
    public static CoreEvent DesyncCurrency(
        Content content, double expectedCurrency, double actualCurrency, double relativeDifference, bool ignored) =>
        Event("desync", "currency_check_error", new()
        {
            ["expected_currency"] = Exact(expectedCurrency),
            ["actual_currency"] = Exact(actualCurrency),
            ["relative_difference"] = Exact(relativeDifference),
            ["stage"] = content.StageArchetype?.full_resource_symbol,
            ["ignored"] = ignored.ToString(),
        });

    public static CoreEvent DesyncGoal(
        double clientProgression, double clientTarget, double serverTarget, long goalID, string? genID) =>
        Event("desync", "goal_claim_error", new()
        {
            ["client_goal_progression"] = Exact(clientProgression),
            ["client_target_progression"] = Exact(clientTarget),
            ["server_target_progression"] = Exact(serverTarget),
            ["generator_id"] = genID,
            ["goal_id"] = goalID.ToString(CultureInfo.InvariantCulture),
        });

    /// <summary>
    /// Without a reward, the symbol is null and the quantity 0. A reward whose Resource fails the
    /// cast also has a null symbol, but keeps its quantity.
    /// </summary>
    public static CoreEvent WatchFloatingAd(
        string? origin, string result, Reward? reward, double preAdBalance, double postAdBalance) =>
        Event("kpi", "watch_floating_ad", new()
        {
            ["placement"] = origin,
            ["reward"] = (reward?.Resource as Resource)?.full_resource_symbol,
            ["reward_quantity"] = reward?.quantity ?? 0,
            ["pre_ad_balance"] = Exact(preAdBalance),
            ["post_ad_balance"] = Exact(postAdBalance),
            ["ad_status"] = result,
        });

    /// <summary>
    /// CanBuy is asked while the event is built, so build it before the purchase is carried out, or
    /// the answer may describe the state afterwards.
    /// </summary>
    public static CoreEvent GeneratorPurchaseClick(IGenerator generator) =>
        Event(
            "generator", "purchase_click", new() { ["symbol"] = generator.generatorData.id, ["can_buy"] = generator.CanBuy() });

    public static CoreEvent GeneratorAutomateClick(IGenerator generator) =>
        Event("generator", "automate_click", new()
        {
            ["symbol"] = generator.generatorData.id,
            ["can_automate"] = generator.CanAutomate(),
        });

    public static CoreEvent StageStarted(int stageIndex, bool isRerun) =>
        Event("game_balance", "stage_started", new() { ["stage_index"] = stageIndex, ["is_rerun"] = isRerun });

    public static CoreEvent UI_ShopButton(string currentScreen) =>
        Event("ui", "shop_button", new() { ["current_screen"] = currentScreen });

    private static CoreEvent Event(string category, string name, Dictionary<string, object?> parameters) =>
        new(category, name, parameters);

    /// <summary>
    /// "R" gives text that parses back to the same double, and the invariant culture keeps the
    /// point as decimal separator: 1234.5 becomes "1234.5" on any device.
    /// </summary>
    private static string Exact(double number) => number.ToString("R", CultureInfo.InvariantCulture);
}
