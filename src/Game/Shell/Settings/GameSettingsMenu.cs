using Game.Account;
using Game.Collection;
using Game.Live;
using Game.Social;
using Game.Ui;

namespace Game.Shell;

/// <summary>The menu behind the cog. It shows only the entries that lead somewhere.</summary>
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

    protected override void OnCreated()
    {
        base.OnCreated();
        versionText?.Value = Version;
        LeadTo<GameSettingsPanel>(settingsButton);
        LeadTo<AccountSettingsPanel>(accountButton);
        LeadTo<BulletinPanel>(bulletinButton);
        reviewButton.Clicked.Add(() => AppReviewManager.OpenReviewPromptPanel(callback: null));
        ConnectSupportDesk();
        AddChannels();
        if (ServiceManager.Find<NotificationStateTracker>() is { } tracker)
            bulletinNotification?.Set(tracker.AnnouncementsNotication);
    }

    private void LeadTo<T>(Button entry) where T : UIPanel
    {
        entry.Owner.ActiveSelf = !UnfinishedPanel.Is<T>();
        entry.Clicked.Add(() =>
        {
            uiMgr.GotoPanel<T>();
            Close();
        });
    }

    private void ConnectSupportDesk()
    {
        var desk = ServiceManager.Find<HelpshiftService>();
        helpButton.Owner.ActiveSelf = desk is { IsInstalled: true };
        if (desk is null)
            return;

        helpButton.Clicked.Add(desk.ShowFaqs);
        helpNotification?.Set(desk.Notification);
    }

    private void AddChannels()
    {
        var channels = socialMediaData.socialMediaItems.FindAll(item => item.url.Length > 0);
        socialMediaSection.ActiveSelf = channels.Count > 0;
        foreach (var channel in channels)
            socialMediaButtonTemplate.Instantiate(socialMediaContainer).Set(channel);
    }
}
