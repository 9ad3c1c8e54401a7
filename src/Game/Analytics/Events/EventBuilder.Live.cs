/*
 * Builds the events for thresholds reached in live events and for the player's way through plot
 * points. A threshold report also asks the current TickworkService for its top generators, so that
 * service must be available when the event is built. Loading, starting and closing a plot point
 * share PlotPointEvent, while moving to the next shot has a larger set of parameters of its own.
 * All plot point events carry the time since the start, read as they are built.
 */
using Game.Idle;
using Game.Online.Platform.Events;

namespace Game.Analytics;

// Live events and the story.
public static partial class EventBuilder
{
    /// <summary>
    /// A float holds about seven digits. Between 65,536 and 131,072 seconds it moves in steps of
    /// 1/128 second, which is still fine enough to order a player's clicks.
    /// </summary>
    private static float SecondsFromStart => (float)Time.RealSinceStart;

    public static CoreEvent EventThresholdReached(int thresholdIndex, EventObtain reward)
    {
        var parameters = new Dictionary<string, object?>
        {
            ["threshold_index"] = Digits(thresholdIndex),
            ["reward_earned"] = reward.symbol,
            ["amount_of_reward_earned"] = Digits(reward.count),
        };
        // The local function writes into the dictionary above, so it has to exist before these
        // calls. Each call adds two keys, such as "top_automated_generator" and
        // "top_automated_generator_cps".
        AddTopGenerator("top_automated_generator", isAutomated: true);
        AddTopGenerator("top_not_automated_generator", isAutomated: false);
        return Event("events", "event_threshold_reached", parameters);

        void AddTopGenerator(string key, bool isAutomated)
        {
            // A missing generator or symbol gives an empty text, and so does a missing rate. A
            // rate of zero is still reported, as "0".
            var (generator, perSecond) = TickworkService.Current.GetTopGenerator(isAutomated);
            parameters[key] = generator?.Archetype?.full_resource_symbol ?? "";
            parameters[$"{key}_cps"] = perSecond is { } rate ? General(rate) : "";
        }
    }

    public static CoreEvent PlotPointLoadAssetBundle(string? bundlename, int stageNumber, int plotPointNumber) =>
        PlotPointEvent("plot_point_load", "asset_bundle_name", bundlename, stageNumber, plotPointNumber);

    public static CoreEvent PlotPointStart(string? name, int stageNumber, int plotPointNumber) =>
        PlotPointEvent("plot_point_start", "plot_point_name", name, stageNumber, plotPointNumber);

    public static CoreEvent PlotPointClosed(string? name, int stageNumber, int plotPointNumber) =>
        PlotPointEvent("plot_point_end", "plot_point_name", name, stageNumber, plotPointNumber);

    public static CoreEvent PlotPointNextShot(
        string? name, int shotIndex, int stageNumber, int plotPointNumber, bool clickedToAdvance) =>
        Event("plotpoint", "plot_point_next", new()
        {
            ["plot_point_name"] = name,
            ["stage_number"] = stageNumber,
            ["plot_point_number"] = plotPointNumber,
            ["player_clicked"] = clickedToAdvance.ToString(),
            ["shot_number"] = shotIndex,
            ["seconds_from_start"] = SecondsFromStart,
        });

    /// <summary>
    /// The key of the name varies because loading reports an asset bundle, while starting and
    /// closing report the plot point itself.
    /// </summary>
    private static CoreEvent PlotPointEvent(
        string eventName, string nameKey, string? name, int stageNumber, int plotPointNumber) =>
        Event("plotpoint", eventName, new()
        {
            [nameKey] = name,
            ["stage_number"] = stageNumber,
            ["plot_point_number"] = plotPointNumber,
            ["seconds_from_start"] = SecondsFromStart,
        });
}
