using Game.Account;
using Game.Collection;
using Game.Live;
using Game.Social;
using Game.Ui;

namespace Game.Shell;

/// <summary>The menu behind the cog: settings, account, help, bulletins, review and the makers' channels.</summary>
public sealed class GameSettingsMenu : UIPanel
{
    [Authored(Required = true)] public Button settingsButton = null!;
    [Authored(Required = true)] public Button accountButton = null!;
    [Authored(Required = true)] public Button helpButton = null!;
    [Authored(Required = true)] public Button bulletinButton = null!;
    [Authored(Required = true)] public Button reviewButton = null!;

    /// <summary>The channels with their heading.</summary>
    [Authored(Required = true)] public SceneObject socialMediaSection = null!;

    [Authored(Required = true)] public SceneObject socialMediaContainer = null!;
    [Authored(Required = true)] public SocialMediaLinkComponent socialMediaButtonTemplate = null!;
    [Authored(Required = true)] public SocialMediaData socialMediaData = null!;
    [Authored] public Text? versionText;
    [Authored] public AtomNotificationIcon? helpNotification;
    [Authored] public AtomNotificationIcon? bulletinNotification;

    public static string Version => BuildVersion.Revision.Contains('(')
        ? $"{BuildVersion.ClientVersion} {BuildVersion.Revision}"
        : $"{BuildVersion.ClientVersion} ({BuildVersion.Revision})";

    public void OnSettingsClick() => GiveWayTo<GameSettingsPanel>();

    public void OnAccountClick() => GiveWayTo<AccountSettingsPanel>();

    public void OnBulletinClick() => GiveWayTo<BulletinPanel>();

    public static void OnHelpClick() => ServiceManager.Find<HelpshiftService>()?.ShowFaqs();

    public static void OnReviewClick() => AppReviewManager.OpenReviewPromptPanel(callback: null);

    protected override void OnCreated()
    {
        base.OnCreated();
        versionText?.Value = Version;
        settingsButton.Clicked.Add(OnSettingsClick);
        accountButton.Clicked.Add(OnAccountClick);
        helpButton.Clicked.Add(OnHelpClick);
        bulletinButton.Clicked.Add(OnBulletinClick);
        reviewButton.Clicked.Add(OnReviewClick);
        AddChannels();

        var desk = ServiceManager.Find<HelpshiftService>();
        helpButton.Owner.ActiveSelf = desk is { IsInstalled: true };
        helpNotification?.Set(desk?.Notification);
        bulletinNotification?.Set(ServiceManager.Find<NotificationStateTracker>()?.AnnouncementsNotication);
    }

    private void AddChannels()
    {
        var channels = socialMediaData.socialMediaItems.FindAll(item => item.url.Length > 0);
        socialMediaSection.ActiveSelf = channels.Count > 0;
        foreach (var channel in channels)
            socialMediaButtonTemplate.Instantiate(socialMediaContainer).Set(channel);
    }
}
