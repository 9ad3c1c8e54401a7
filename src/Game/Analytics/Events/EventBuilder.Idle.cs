/*
 * Builds the events for generator clicks, stage starts, trades, and values on which client and
 * server differ. The two generator clicks share GeneratorClick, which takes the symbol from
 * AddGeneratorSymbol and adds one ability flag. Trades are described by joined data of their
 * offers and by the resource asked for. The desync events report numbers as text, with doubles in
 * the current culture and the goal's id in the invariant one.
 */
using Game.Collection;
using Game.Idle;
using IGenerator = Tickwork.IGenerator;

namespace Game.Analytics;

// Generators, stages, trades, and disagreements with the server.
public static partial class EventBuilder
{
    public enum TradeCompletionStatus { Accept, Reject, Wait }

    /// <summary>
    /// Add throws if the dictionary already holds "symbol", so call this at most once for each set
    /// of parameters.
    /// </summary>
    public static void AddGeneratorSymbol(IDictionary<string, object?> eventParams, IGenerator generator) =>
        eventParams.Add("symbol", generator.generatorData.id);

    /// <summary>
    /// The ability is read when the event is built, so this belongs before the purchase, which
    /// could change the answer.
    /// </summary>
    public static CoreEvent GeneratorPurchaseClick(IGenerator generator) =>
        GeneratorClick("purchase_click", generator, "can_buy", generator.CanBuy());

    public static CoreEvent GeneratorAutomateClick(IGenerator generator) =>
        GeneratorClick("automate_click", generator, "can_automate", generator.CanAutomate());

    public static CoreEvent StageStarted(int stageIndex, bool isRerun) =>
        Event("game_balance", "stage_started", new() { ["stage_index"] = stageIndex, ["is_rerun"] = isRerun });

    /// <summary>
    /// All offers are listed, since none has been chosen yet. The requested symbol is null if the
    /// ask, its Resource or the symbol is missing.
    /// </summary>
    public static CoreEvent TradePresented(TradeStatus trade) =>
        Event("kpi", "trade_presented", new()
        {
            ["reward_offered"] = trade.receives.GetSymbols(),
            ["trade_requested"] = trade.ask?.Resource?.full_resource_symbol,
        });

    /// <param name="recieveIndex">The offer that was chosen. Without it, all offers are listed.</param>
    public static CoreEvent TradeCompleted(TradeCompletionStatus status, TradeStatus trade, int? recieveIndex = null)
    {
        // Index 0 counts as a choice, because the pattern tests for null and not for zero. An
        // index outside the offers throws.
        var offered = recieveIndex is { } index ? [trade.receives[index]] : trade.receives;
        // The quantity sums the offers that are listed. With amounts 5, 10 and 20, no index
        // reports 35, and index 1 reports 10.
        return Event("kpi", "trade_completed", new()
        {
            ["trade_status"] = status.ToString(),
            ["reward_offered"] = offered.GetSymbols(),
            ["reward_quantity"] = offered.Sum(offer => offer.amount),
            ["trade_requested"] = trade.ask?.Resource?.full_resource_symbol,
        });
    }

    /// <summary>
    /// The doubles keep full precision but use the culture's decimal separator: 0.25 is "0.25" in
    /// US English and "0,25" in German.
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
            ["goal_id"] = Digits(goalID),
        });

    /// <summary>
    /// The caller names the ability, so the purchase click carries "can_buy" and the automate click
    /// "can_automate", never both.
    /// </summary>
    private static CoreEvent GeneratorClick(string name, IGenerator generator, string abilityKey, bool isAble)
    {
        var parameters = new Dictionary<string, object?>();
        AddGeneratorSymbol(parameters, generator);
        parameters[abilityKey] = isAble;
        return Event("generator", name, parameters);
    }
}
