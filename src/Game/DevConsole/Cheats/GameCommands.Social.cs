/*
 * Opens the review, reward and sharing screens directly, and tries out real posts to Twitter. Some
 * of this ends long after the handler has answered, so AsyncCommandInProcess must be set while a
 * script should wait and cleared on every way out. Requests made through StandardGet or Awaited
 * see to that themselves, while the authorization and the screenshot set the flag by hand. A post
 * with or without a picture ends in PostWelcome.
 */
using Game.Account;
using Game.Online.GameServer;
using Game.Rewards;
using Game.Social;

namespace Game.DevConsole;

// Cheats on sharing, follow rewards and the review prompt.
public sealed partial class GameCommands
{
    private static string InAppReview(string[] args)
    {
        if (args is ["show", ..])
        {
            ReviewPromptPanel.OpenWith(reason: null, next: null);
            return "Showing review popup...";
        }

        ServiceManager.Resolve<CoroutineService>().StartRoutine(AppReviewManager.LaunchInAppReview(null));
        return "Triggering in-app review...";
    }

    private string OpenSocialRewardPanel(string[] args)
    {
        Log.Warning("OpenSocialRewardPanel");
        switch (Array.ConvertAll(args, word => word.ToLowerInvariant()))
        {
            // Must stand before the one-word case, which would otherwise send "cheat" to the
            // server as a reward type. Without a second word the type is "website".
            case ["cheat"] or ["cheat", _]:
                SocialRewardPanel.OpenByCheat(args.ElementAtOrDefault(1)?.ToLowerInvariant() ?? "website");
                return "social reward cheat implemented!";
            case [var type]:
                // Both callbacks replace the standard ones and carry the type along, since the
                // panel needs it for either result.
                StandardGet(
                        "socialreward",
                        response => SocialRewardPanel.OnRewardSuccess(response, type),
                        response => SocialRewardPanel.OnRewardFailed(response, type))
                    .Param("reward_type", type).Send();
                return "social reward request sent!";
            default:
                return Help("SocialRewards");
        }
    }

    private string GetTwitterRedirect(string[] args)
    {
        Log.Warning("GetTwitterRedirect Started");
        // None or several words lead to the help, as one word exactly is expected.
        switch (args is [var word] ? word.ToLowerInvariant() : "")
        {
            case "init":
                // Set before the call, because a callback that came at once would clear the flag
                // first and leave a script waiting for good. It stays down if an authorization is
                // already under way.
                AsyncCommandInProcess = !TwitterService.IsAuthorizing;
                TwitterService.AuthorizeTwitter(AsyncCommandFinished, AsyncCommandFinished);
                return "twitter init: authorization";
            // Cases are tried in order, so this one catches both words before their own cases
            // while there is no authorization.
            case "post" or "picture" when !TwitterService.Authorized:
                return "Nothing was posted. Use TWITTER init first.";
            case "post":
                PostWelcome(picture: null);
                return "twitter post";
            case "picture":
                // The wait begins with the screenshot, before there is any request. PostWelcome
                // later hands it over to the request or ends it.
                AsyncCommandInProcess = true;
                var picture = ScreenshotHandler.TakeScreenshot();
                ScreenshotHandler.OnScreenshotComplete(picture, () => PostWelcome(picture));
                return "twitter picture";
            case "popup":
                var text = TwitterService.GetComposeTweet(Dice.Pick(Enum.GetValues<ShareableMomentType>()), null);
                SocialShareRewardConfirmPopup.OpenWith(text, filename: null, rewards: null, onConfirm: null);
                return "twitter opened popup";
            case "share":
                SocialShareButton.StaticOnClickAuthorize();
                return "twitter share";
            case "timeout":
                SocialShareRewardPendingPopup.OpenWith(
                    LanguageManager.Get("TwitterRewardsPendingTitle"), LanguageManager.Get("TwitterRewardsPendingBody"),
                    null, null);
                return "twitter timeout popup";
            case "rewards":
                GenericRewardPanel.OpenWith(
                    LanguageManager.Get("TwitterRewardsTitle"), LanguageManager.Get("TwitterRewardsBody"), new ContextRewards());
                return "twitter post shared reward popup";
            default:
                return Help("Twitter");
        }
    }

    private void PostWelcome(string? picture)
    {
        var card = Character.GetTwitterSharingCardUri();
        var post = TwitterService.TwitterPostStatus("Welcome to Varrow", picture, card, null, null);
        // The picture is cleaned up only after the post has been built with it.
        if (picture is not null)
            ScreenshotHandler.CleanupScreenshots(picture);
        // Without a post there is no reply that could end the wait, so it is ended here.
        if (post is null)
            AsyncCommandFinished();
        else
            Awaited(post, TwitterService.TwitterPostSuccess, TwitterService.TwitterPostFailure).Send();
    }
}
