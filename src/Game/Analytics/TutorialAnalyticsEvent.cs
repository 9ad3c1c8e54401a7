namespace Game.Analytics;

/// <summary>Reports the state that a player has reached in a tutorial.</summary>
public sealed class TutorialAnalyticsEvent(string symbol, string? state, int order, string? customData)
    : CoreEvent("tutorial", "tutorial_event", new Dictionary<string, object?>
    {
        ["tutorial_symbol"] = symbol,
        ["tutorial_state"] = state,
        ["order"] = order,
        ["custom_data"] = customData,
        ["tutorial_step"] = FormattableString.Invariant($"{order}_{symbol}"),
    });
