using Game.Account;
using Game.Idle;
using Game.Rewards;

namespace Game.Social;

/// <summary>
/// Offers to share the moment that its screen celebrates, with the reward on it. It is authored inactive, and is good for one
/// tap each time that its screen activates it.
/// </summary>
public sealed class SocialShareButton : Component
{
    [Authored(Required = true)] public Button button = null!;
    [Authored] public ShareableMomentType shareableMomentType;
    [Authored] private RewardItem? _rewardItem = null;

    /// <summary>The moment's detail, such as the name of who has joined.</summary>
    public string dynamicText { get; private set; } = "";

    /// <summary>Shares without a button at hand.</summary>
    public static void StaticOnClickAuthorize() => Share(ShareableMomentType.NewAgent, "");

    /// <summary>Remembers a shared completion, so that each stage's is offered once.</summary>
    public static void OnShareComplete(ShareableMomentType shareableMomentType)
    {
        if (shareableMomentType == ShareableMomentType.OpComplete && ServiceManager.Find<TickworkService>() is { } host)
            Runtime.Preferences.SetInt(TwitterService.TwitterShare_OpComplete_PlayerPref, host.ServerContent.stagesCompleted);
    }

    public static void PostMessage(string filename) => ScreenshotHandler.CleanupScreenshots(filename);

    /// <summary>A number that makes one signed request to a network differ from the next.</summary>
    public static string GenerateNonce() => $"{Dice.Range(123_400, 9_999_999)}";

    /// <summary>Shows the button, if the player may share and has not switched sharing off.</summary>
    public void SetActiveState(string newDynamicText)
    {
        dynamicText = newDynamicText;
        button.Interactable = true;
        Owner.ActiveSelf = Character.CanShowTwitterSharing();
        if (Owner.ActiveSelf)
            SetRewardImage();
    }

    public void OnClickAuthorize()
    {
        Owner.ActiveSelf = false;
        Share(shareableMomentType, dynamicText);
    }

    /// <summary>Saves a picture of the screen, and then proposes a post. The picture is not sent with it.</summary>
    public void TakeScreenshot()
    {
        var path = ScreenshotHandler.TakeScreenshot();
        ScreenshotHandler.OnScreenshotComplete(path, () =>
        {
            Owner.ActiveSelf = true;
            SocialShareRewardConfirmPopup.OpenWith(TwitterService.GetComposeTweet(shareableMomentType, null), path, null, null);
        });
    }

    protected override void OnCreated() => button.Clicked.Add(OnClickAuthorize);

    private static void Share(ShareableMomentType moment, string detail) => TwitterService.AuthorizeTwitter(
        () => SocialShareRewardConfirmPopup.OpenWith(
            TwitterService.GetComposeTweet(moment, detail), filename: null, rewards: null, () => OnShareComplete(moment)),
        onFailureAction: null);

    private void SetRewardImage()
    {
        var rewards = Character.GetFirst()!.sharingSocialMediaRewards;
        if (rewards.Find(entry => entry.symbol.Contains("twitter", StringComparison.Ordinal)) is { } reward)
            _rewardItem?.Set(reward);
        else
            Log.Error($"SocialShareButton SetRewardImage no reward for Twitter: {rewards.Count}", this);
    }
}
