/*
 * Builds the events for review prompts, followed accounts, the offer wall and Twitter actions.
 * Apart from the review prompts, which count as "kpi", they share the category "social" and are
 * told apart by name. The methods only arrange their arguments and keep no state, so the order of
 * prompt and answer, or of click and claim, is up to the caller.
 */
namespace Game.Analytics;

// Following, sharing, the offer wall and the review prompt.
public static partial class EventBuilder
{
    public static CoreEvent ReviewPrompt(string? reason) => Event("kpi", "review_prompt", new() { ["prompt_name"] = reason });

    /// <summary>
    /// The answer is sent as the text "1" or "0", not as a boolean.
    /// </summary>
    public static CoreEvent ReviewPromptEnd(string? reason, bool accepted) =>
        Event("kpi", "review_prompt_end", new() { ["prompt_name"] = reason, ["user_action"] = accepted ? "1" : "0" });

    public static CoreEvent SocialMediaClicked(string socialMediaType) =>
        Event("social", "follow_clicked", new() { ["type"] = socialMediaType });

    public static CoreEvent SocialMediaRewardClaimed(string socialMediaType) =>
        Event("social", "follow_claimed", new() { ["type"] = socialMediaType });

    public static CoreEvent SocialMediaRewardError(string socialMediaType, string errorCode, string? errorMsg) =>
        Event("social", "follow_error", new()
        {
            ["type"] = socialMediaType,
            ["error_code"] = errorCode,
            ["error_message"] = errorMsg,
        });

    public static CoreEvent SocialMediaOfferwallOpened(bool offerwallPlacementExists, bool isReady) =>
        Event("social", "offerwall_opened", new() { ["exists"] = offerwallPlacementExists, ["ready"] = isReady });

    /// <summary>
    /// The caller supplies the end of the name, so "login" is reported as "twitter_login". A null
    /// code stays in the parameters as null.
    /// </summary>
    public static CoreEvent TwitterEvent(string eventName, bool result, string? code) =>
        Event("social", $"twitter_{eventName}", new() { ["result"] = result, ["code"] = code });

    /// <summary>
    /// It uses the same prefix as TwitterEvent, so an equal eventName gives an equal name with
    /// different parameters.
    /// </summary>
    public static CoreEvent TwitterPostStatus(string eventName, bool image, string? card_uri) =>
        Event("social", $"twitter_{eventName}", new() { ["has_image"] = image, ["card"] = card_uri });

    public static CoreEvent TwitterStatusEvent(string eventName, bool result, string? code) =>
        TwitterEvent(eventName, result, code);
}
