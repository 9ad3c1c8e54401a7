using Game.Analytics;
using Game.Online.Platform.Announcements;
using Game.Online.Platform.Auth;
using Game.Online.Platform.Calendars;
using Game.Online.Platform.Chat;
using Game.Online.Platform.Commerce;
using Game.Online.Platform.Entitlements;
using Game.Online.Platform.Events;
using Game.Online.Platform.Groups;
using Game.Online.Platform.Inventory;
using Game.Online.Platform.Leaderboards;
using Game.Online.Platform.Mail;
using Game.Online.Platform.Notifications;
using Game.Online.Platform.Payments;
using Game.Online.Platform.QA;
using Game.Online.Platform.Realtime;
using Game.Online.Platform.Sessions;
using Game.Online.Platform.Social;
using Game.Online.Platform.Stats;

namespace Game.Online.Platform;

/// <summary>
/// The client of the platform: who is signed in, and the services that speak for them. Making it sends nothing and needs the
/// <see cref="CoroutineService"/>; <see cref="Initialize"/> signs the player in.
/// </summary>
public partial class PlatformService : IDisposable
{
    private static readonly AccessTokenStorage Storage = new();

    private readonly CoroutineService _routines = ServiceManager.Resolve<CoroutineService>();
    private readonly SceneObject _owner = new("PlatformService");
    private readonly bool _withLocalNote;

    /// <param name="withLocalNote">Whether the device may show the game's notifications.</param>
    public PlatformService(bool debugMode = false, bool withLocalNote = true)
    {
        (DebugMode, _withLocalNote) = (debugMode, withLocalNote);
        _owner.KeepAcrossScenes();

        // First, because the other services subscribe to its topics.
        Notification = _owner.Add<NotificationService>();
        Analytics = new AnalyticsTracker(this, Requester, _routines, batchTimeoutSeconds: 30, batchMaxSize: 10);
        Announcements = new AnnouncementsService(this, Requester);
        Auth = new AuthService(Requester);
        Calendars = new CalendarsService(this, Requester);
        Commerce = new CommerceService(this, Requester);
        Entitlements = new EntitlementService(Requester);
        EntitlementSubscriber = new EntitlementSubscriber(this);
        Chat = new ChatService(this, Requester);
        Events = new EventsService(this, Requester);
        Inventory = new InventoryService(this, Requester);
        Payments = new PaymentService(this, Requester);
        Groups = new GroupsService(this, Requester);
        Leaderboard = new LeaderboardService(this, Requester);
        Mail = new MailService(this, Requester);
        RealtimeNotificationService = new RealtimeNotificationService(Requester);
        RealtimeSubscriptionManager = _owner.Add<RealtimeSubscriptionManager>();
        RealtimeSubscriptionManager.Initialize(this);
        Push = new PushService(Requester);
        QA = new QAService(Requester);
        Session = new SessionService(Requester);
        Social = new SocialListService(this, Requester);
        Stats = new StatsService(this, Requester);
        Tag = new TagService(this, Requester);
    }

    /// <summary>Raised before a guest account is asked for, because the device has no token.</summary>
    public event Action? OnNewUser;

    public event Action? OnShutdown;

    public event Action? TimeOverrideChanged;

    /// <summary>Whether the player's progress is kept by a server that they have chosen, and not by the game itself.</summary>
    public static bool IsElsewhere => Time.Clock is ServerClock;

    public bool DebugMode { get; }

    public PlatformRequester Requester { get; } = new("", Storage);

    /// <summary>An empty account until the start-up has read the real one.</summary>
    public User User { get; private set; } = new();

    /// <summary>Replaced at every refresh and sign-in: read it anew for each request.</summary>
    public AccessToken? AccessToken => Requester.Token;

    /// <summary>The platform's address.</summary>
    public string platform { get => Requester.Host; set => Requester.Host = value; }

    public string Cid { get => Requester.Cid; set => Requester.Cid = value; }

    public string Pid { get => Requester.Pid; set => Requester.Pid = value; }

    public string? Shard { get => Requester.Shard; set => Requester.Shard = value; }

    /// <inheritdoc cref="PlatformRequester.TimeOverride"/>
    /// <exception cref="FormatException">The text is not a time.</exception>
    public string? TimeOverride
    {
        get => Requester.TimeOverride;
        set
        {
            Requester.TimeOverride = value is null
                ? null
                : PlatformTime.Format(PlatformTime.Parse(value) ?? throw new FormatException($"\"{value}\" is not a time."));
            Guard.Raise(TimeOverrideChanged);
        }
    }

    public PaymentDelegate? PaymentDelegate => ServiceManager.Find<PaymentDelegate>();

    public AnalyticsTracker Analytics { get; }
    public AnnouncementsService Announcements { get; }
    public AuthService Auth { get; }
    public CalendarsService Calendars { get; }
    public ChatService Chat { get; }
    public CommerceService Commerce { get; }
    public EntitlementService Entitlements { get; }
    public EntitlementSubscriber EntitlementSubscriber { get; }
    public EventsService Events { get; }
    public GroupsService Groups { get; }
    public InventoryService Inventory { get; }
    public LeaderboardService Leaderboard { get; }
    public MailService Mail { get; }
    public NotificationService Notification { get; }
    public PaymentService Payments { get; }
    public PushService Push { get; }
    public QAService QA { get; }
    public RealtimeNotificationService RealtimeNotificationService { get; }
    public RealtimeSubscriptionManager RealtimeSubscriptionManager { get; }
    public SessionService Session { get; }
    public SocialListService Social { get; }
    public StatsService Stats { get; }
    public TagService Tag { get; }

    /// <summary>Signs in with this pair from now on. The services follow another account only after a restart.</summary>
    public Promise<Unit> SaveToken(TokenResponse rsp)
    {
        Requester.DeleteToken();
        return Requester.Adopt(rsp);
    }

    /// <summary>Signs out, so that the next start makes a new guest.</summary>
    public void ClearToken()
    {
        Requester.Token = null;
        Storage.DeleteTokenForRealm(Cid, Pid);
    }

    public Promise<User> ReloadUser() => Auth.GetUser().Then(SetUser);

    public void SetUser(User user) => User = user;

    /// <summary>The accounts that have signed in on this device.</summary>
    public Promise<HashSet<UserBundle>> GetDeviceUsers()
    {
        var bundles = Array.ConvertAll(
            Storage.RetrieveDeviceRefreshTokens(), token => Auth.GetUser(token).Map(user => new UserBundle(user, token)));
        return Promise.Sequence(bundles).Map(all => all.ToHashSet());
    }

    public void RemoveDeviceUsers(TokenResponse token) => Storage.RemoveDeviceRefreshToken(token);

    public void ClearDeviceUsers() => Storage.ClearDeviceRefreshTokens();

    public void Dispose()
    {
        Guard.Raise(OnShutdown);
        StatsService.AbandonRequests();
        Requester.Dispose();
        if (ApplicationLifetime.isQuitting)
            return;

        // The object lasts to the end of the frame, and no message may reach the services that are already gone.
        RealtimeSubscriptionManager.Reset();
        _owner.Destroy();
    }
}
