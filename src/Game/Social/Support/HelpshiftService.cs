using System.Globalization;
using Game.Online.Platform.Auth;
using Game.Ui;

namespace Game.Social;

/// <summary>
/// Installs the registered <see cref="ISupportDeskSdk"/>, signs the player in to it, and keeps the badge for unread messages.
/// If the desk cannot be installed, the game goes on without it.
/// </summary>
public sealed class HelpshiftService : SceneLoadedServiceResolver<HelpshiftService>, ISupportDeskListener
{
    private ISupportDeskSdk? _sdk;

    /// <summary>The atom that is on while a message is unread.</summary>
    public NotificationAtom Notification { get; } = new();

    public bool IsInstalled => _sdk is not null;

    public void Initialize(User user) => Guard.Raise(() =>
    {
        _sdk?.Login(user.id.ToString(CultureInfo.InvariantCulture), user.email);
        _sdk?.RegisterDelegates(this);
        _sdk?.RequestUnreadMessagesCount(isAsync: true);
    });

    public void ShowFaqs() => _sdk?.ShowFaqs();

    public void didReceiveUnreadMessagesCount(string count)
    {
        if (int.TryParse(count, CultureInfo.InvariantCulture, out var unread))
            Notification.Set(unread > 0);
    }

    public void didReceiveInAppNotificationCount(string count) => didReceiveUnreadMessagesCount(count);

    public void helpshiftSessionEnded() => _sdk?.RequestUnreadMessagesCount(isAsync: false);

    protected override void OnFirstFrame()
    {
        var sdk = ServiceManager.Find<ISupportDeskSdk>();
        var configuration = new Dictionary<string, string>
        {
            ["callbackObject"] = Owner.Name,
            ["enableInAppNotification"] = "yes",
            ["enableAutomaticThemeSwitching"] = "no",
        };
        sdk?.Install(Setting("support_api_key"), Setting("support_domain"), Setting("support_app_id"), configuration);
        _sdk = sdk;

        static string Setting(string key) => ConfigDatabase.Find(key) ?? "";
    }
}
