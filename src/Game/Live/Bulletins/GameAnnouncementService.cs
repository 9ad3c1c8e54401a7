using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Online.Platform.Announcements;
using Game.Online.Resources;
using Game.Rewards;
using Game.Ui;

namespace Game.Live;

/// <summary>
/// The game's view of the platform's announcements: the latest list, what waits in it, and the claiming of gifts.
/// </summary>
public sealed class GameAnnouncementService : IDisposable
{
    /// <summary>The event buffer's key for every delivery of the list.</summary>
    public const string ChangedAnnouncements = "announcements.changed";

    public const string AnyChannel = "any";
    public const string DowntimeChannel = "downtime";
    public const string EventPromoChannel = "eventpromo";
    public const string GameUpdateChannel = "gameupdate";
    public const string ServerMaintenanceChannel = "servermaintenance";

    private TimedClaimManager? _claimManager;

    /// <summary>Null until the first delivery.</summary>
    public List<AnnouncementView>? Announcements { get; private set; }

    public AnnouncementsService AnnouncementsService => ServiceManager.Resolve<PlatformService>().Announcements;

    public static bool HasUnreadAnnouncements(List<AnnouncementView>? views) => views?.Exists(view => !view.isRead) is true;

    public static bool HasUnclaimedAnnouncements(List<AnnouncementView>? views) =>
        views?.Exists(view => view.HasClaimsAvailable()) is true;

    /// <summary>Counts those that are read and have nothing left to claim.</summary>
    public static int GetReadAnnouncementsCount(List<AnnouncementView> views) => views.Count(view => !view.NeedsAttention());

    public void Initialize()
    {
        AnnouncementsService.Subscribe(OnAnnouncementsChanged);
        _claimManager = new TimedClaimManager("announcements");
    }

    public bool HasUnreadAnnouncements() => HasUnreadAnnouncements(Announcements);

    public bool HasUnclaimedAnnouncements() => HasUnclaimedAnnouncements(Announcements);

    public void ClaimAnnouncement(AnnouncementView view) => ClaimAnnouncements([view]);

    /// <summary>Claims their gifts in one request and shows them together. The interface is locked until then.</summary>
    public void ClaimAnnouncements(IEnumerable<AnnouncementView> views)
    {
        var claims = _claimManager ?? throw new InvalidOperationException("The announcements are not initialized.");
        var uiMgr = UIMgr.Current;
        uiMgr.AddLock(this);
        claims.BeginClaim();
        AnnouncementsService.Claim([.. views.Select(view => view.id)])
            .FlatMap(_ => claims.WaitForGrant())
            .Then(rewards =>
            {
                uiMgr.RemoveLock(this);
                RewardFlow.ShowBasic(rewards, next: null);
            })
            .Error(error =>
            {
                ShowClaimError(error);
                uiMgr.RemoveLock(this);
                AnnouncementsService.Refresh();
            });
    }

    public void Dispose() => _claimManager?.Dispose();

    private static void ShowClaimError(ErrorCode error)
    {
        var message = error.Error == TimedClaimManager.LateError
            ? LanguageManager.Get("Error.rewards.GrantIsLate")
            : LanguageManager.Get("BulletinClaimErrorMessage", Text.Escape(error.ToString()));
        ErrorLogger.Tell(error, LanguageManager.Get("BulletinClaimErrorTitle"), message);
    }

    private void OnAnnouncementsChanged(AnnouncementQueryResponse response)
    {
        Announcements = response.announcements;

        // The cells of the bulletin board only look into the cache.
        var definitions = ServiceManager.Find<ResourceCache>();
        foreach (var attachment in Announcements.SelectMany(view => view.attachments))
            definitions?.FetchBySymbol(attachment.symbol, null);
        EventBuffer.TryNotify(ChangedAnnouncements);
    }
}
