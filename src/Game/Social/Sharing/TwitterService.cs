using System.Collections;
using Game.Analytics;
using Game.Online.GameServer;
using Game.Online.Platform;
using Game.Serialization;
using Game.Ui;

namespace Game.Social;

/// <summary>The moments that can be shared. Their names are part of language keys and preferences.</summary>
public enum ShareableMomentType { NewAgent, OpComplete, Leaderboard }

/// <summary>
/// Links the player to the social network and posts there, both through the game server. Linking happens in the browser, and
/// ends when the server says so over the realtime channel. Replies are never logged, as they can hold the link's code.
/// </summary>
public sealed partial class TwitterService : IDisposable
{
    public const string TwitterShare_PlayerPref_Prefix = "twitter_share_";

    /// <summary>How many stages had been completed when a completion was last shared.</summary>
    public const string TwitterShare_OpComplete_PlayerPref = "twitter_share_OpComplete";

    public const string AnalyticsEvent_Authorization = "authorized";
    public const string AnalyticsEvent_StartAuthorization = "auth_start";
    public const string AnalyticsEvent_FinishAuthorization = "auth_finished";
    public const string AnalyticsEvent_PostStatus = "post_status";
    public const string AnalyticsEvent_PostStatusFinished = "post_status_finished";

    private const float AuthorizationSeconds = 30;

    private readonly TwitterGrantableClaimManager _claimManager = new();
    private Action? _onAuthorization;
    private Action? _onAuthorizationFailed;
    private Routine? _authTimeoutCoroutine;
    private AuthorizationState _processingAuthorization;
    private bool _isTimeoutShown;

    public TwitterService() =>
        ServiceManager.Resolve<PlatformService>().Notification.Subscribe("OAUTH.TWITTER", HandleTwitterOAuth);

    public enum AuthorizationState { None, Processing, Waiting }

    /// <summary>Whether the account is linked. Every update of the character sets it.</summary>
    public static bool Authorized { get; set; }

    /// <summary>Whether the server has yet to answer the last request for a link. Another is dropped meanwhile.</summary>
    public static bool IsAuthorizing => Current._processingAuthorization == AuthorizationState.Processing;

    private static TwitterService Current => ServiceManager.Resolve<TwitterService>();

    /// <summary>Forgets which moments have been shared.</summary>
    public static void ClearPlayerPrefs()
    {
        foreach (var moment in Enum.GetNames<ShareableMomentType>())
            Runtime.Preferences.Delete(TwitterShare_PlayerPref_Prefix + moment);
    }

    /// <summary>
    /// Links the account, unless it is linked. A call while the last one still waits for the server is dropped.
    /// </summary>
    public static void AuthorizeTwitter(Action? onConnectedAction, Action? onFailureAction) =>
        Current.Authorize(onConnectedAction, onFailureAction);

    public void Dispose() => _claimManager.Dispose();

    private void Authorize(Action? onConnected, Action? onFailure)
    {
        if (_processingAuthorization == AuthorizationState.Processing)
            return;

        _onAuthorization = onConnected;
        _onAuthorizationFailed = onFailure;
        TimeoutComplete();
        Log.Info("TwitterGetAuthorization started.");
        if (Authorized)
        {
            Log.Info("TwitterGetAuthorization Already authorized.");
            _processingAuthorization = AuthorizationState.None;
            AuthorizationComplete();
            return;
        }

        _processingAuthorization = AuthorizationState.Processing;
        BeginTimeout();
        EventBuilder.TwitterEvent(AnalyticsEvent_StartAuthorization, true, "").Track();
        NetMsg.Get("oauth/twitter/start").OnSuccess(AuthorizeTwitterSuccess).OnError(AuthorizeTwitterFailed).Send();
    }

    private void AuthorizeTwitterSuccess(Response response)
    {
        EventBuilder.TwitterEvent(AnalyticsEvent_FinishAuthorization, true, "").Track();
        Log.Info($"AuthorizeTwitterSuccess {response.rawRequest.Status}");
        _processingAuthorization = AuthorizationState.Waiting;
        var redirect = new RedirectURLResponse();
        response.payload?.DeserializeInto(redirect);
        if (string.IsNullOrEmpty(redirect.url))
            return;

        // The popup with the address needs an unlocked screen. The wait begins anew once the player has copied it.
        if (!TownPages.Open(redirect.url, onCopied: BeginTimeout, onDeclined: AuthorizationComplete))
            TimeoutComplete();
    }

    private void AuthorizeTwitterFailed(Response response)
    {
        var request = response.rawRequest;
        EventBuilder.TwitterEvent(AnalyticsEvent_FinishAuthorization, false, $"{request.Status}").Track();
        Log.Info($"AuthorizeTwitterFailed\n{request.Error}\n(Code: {request.Status})");
        _processingAuthorization = AuthorizationState.None;
        ParseAndShowTwitterError(response);
        AuthorizationComplete();
    }

    private void HandleTwitterOAuth(object? rawPayload)
    {
        // Reading a payload applies its records.
        _ = new APIPayload(rawPayload);
        Authorized = true;
        EventBuilder.TwitterEvent(AnalyticsEvent_Authorization, true, "").Track();
        AuthorizationComplete();
    }

    private IEnumerator WaitForAuthentication()
    {
        yield return Wait.RealSeconds(AuthorizationSeconds);
        _processingAuthorization = AuthorizationState.None;
        EventBuilder.TwitterEvent(AnalyticsEvent_FinishAuthorization, false, "Timeout").Track();
        TimeoutComplete();
        UIMgr.Current
            .EnsurePanel<SocialShareRewardPendingPopup>(popup =>
            {
                _isTimeoutShown = true;
                popup.OpenThisWith(
                    LanguageManager.Get("TwitterTimeoutTitle"), LanguageManager.Get("TwitterTimeoutText"),
                    AuthenticationTimeoutClosed, AuthenticationTimeoutClosed);
            })
            .Else(AuthorizationComplete);
    }

    /// <summary>A link that was made while the notice was up counts.</summary>
    private void AuthenticationTimeoutClosed()
    {
        _isTimeoutShown = false;
        AuthorizationComplete();
    }

    private void AuthorizationComplete()
    {
        TimeoutComplete();
        if (_isTimeoutShown)
            return;

        Log.Info($"AuthorizationComplete authorized: {Authorized}");
        var callback = Authorized ? _onAuthorization : _onAuthorizationFailed;
        _onAuthorization = _onAuthorizationFailed = null;
        callback?.Invoke();
    }

    private void BeginTimeout()
    {
        UIMgr.Current.AddLock(this);
        _authTimeoutCoroutine = ServiceManager.Resolve<CoroutineService>().StartRoutine(WaitForAuthentication());
    }

    private void TimeoutComplete()
    {
        if (Once.Take(ref _authTimeoutCoroutine) is not { } timeout)
            return;

        timeout.Stop();
        UIMgr.Current.RemoveLock(this);
    }

    /// <summary>The page on which the player agrees to the link.</summary>
    public sealed class RedirectURLResponse : ISerializable
    {
        public string? url;

        public void Serialize(IStreamSerializer s) => s.Serialize("url", ref url);
    }
}
