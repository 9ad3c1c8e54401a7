using System.Collections;
using Game.Online.Platform.Payments;
using Game.Online.Platform.Sessions;

namespace Game.Online.Platform;

public partial class PlatformService
{
    private const int HeartbeatInterval = 30;
    private const int MaxInitRetries = 4;

    /// <summary>The name of the error when the platform has never heard of the stored token.</summary>
    public const string UnknownRefreshToken = "InvalidRefreshTokenError";

    /// <summary>The name of the error when a token has been stored on this device, and can no longer be read.</summary>
    public const string LostToken = "LostTokenError";

    private Promise<Unit>? _initialization;

    /// <summary>Succeeds when the player is signed in. It never fails, but waits for an attempt that works.</summary>
    public Promise<Unit> OnReady { get; } = new();

    public Promise<PaymentDelegate> InitializedPaymentDelegate { get; } = new();

    /// <summary>Null until the platform is ready.</summary>
    public Heartbeat? Heartbeat { get; private set; }

    /// <summary>Why the last attempt to sign in failed; null if it has not.</summary>
    public ErrorCode? SignInFailure { get; private set; }

    /// <summary>
    /// Asked for a refresh token when the device has none and has not signed out, or has one that the platform does not know. The
    /// program sets it when the backend is its own, so that neither a lost file nor a move to another computer costs the player the
    /// account.
    /// </summary>
    public static Func<string?>? RecoverToken { get; set; }

    private Queue<Func<Promise<Unit>>> StepsLeft => field ??= new(
        [InitStepLoadToken, InitStepRefreshAccount, InitStepGetAccount, InitStepStartSession, InitStepStartAuxiliary]);

    /// <summary>
    /// Signs the player in and opens the session. After a failure, call it again: it reads the configuration anew and goes on
    /// with the step that failed.
    /// </summary>
    /// <param name="language">Such as "EN".</param>
    public virtual Promise<Unit> Initialize(string language)
    {
        platform = ConfigDatabase.GetString("platform");
        Cid = ConfigDatabase.GetString("cid");
        Pid = ConfigDatabase.GetString("pid");
        Requester.Language = language;

        // Two attempts side by side would each make a guest account.
        if (_initialization is { Failure: null })
            return _initialization;

        var attempt = _initialization = new Promise<Unit>();
        _routines.StartNew("Platform", ContinueInitialize(attempt));
        return attempt;
    }

    private IEnumerator ContinueInitialize(Promise<Unit> attempt)
    {
        var failures = 0;
        while (StepsLeft.TryPeek(out var step))
        {
            var outcome = Promise.Attempt(step);
            while (!outcome.IsCompleted)
                yield return Yielders.EndOfFrame;

            SignInFailure = outcome.Failure;
            if (outcome.Failure is null)
            {
                StepsLeft.Dequeue();
                failures = 0;
            }
            else if (++failures == MaxInitRetries)
            {
                attempt.CompleteError(outcome.Failure);
                yield break;
            }
        }

        OnReady.CompleteSuccess(PromiseBase.Unit);
        attempt.CompleteSuccess(PromiseBase.Unit);
    }

    private Promise<Unit> InitStepLoadToken() =>
        Storage.LoadTokenForRealm(Cid, Pid).Then(token => Requester.Token = token).ToUnit();

    // A token that cannot be refreshed is never given up for a new guest: the fault may pass, the player's progress would not.
    private Promise<Unit> InitStepRefreshAccount()
    {
        // Read again: the player may have put a missing key back since the last attempt.
        if (AccessToken is null)
            InitStepLoadToken();
        if (AccessToken is not null)
            return Requester.RenewTokenIfDue().RecoverWith(ReplaceUnknownToken);
        if (!Storage.IsSignedOut(Cid, Pid) && RecoverToken?.Invoke() is { } recovered)
            return Auth.LoginRefreshToken(recovered).FlatMap(SaveToken);
        if (Storage.HasLostToken(Cid, Pid))
            return Promise<Unit>.Failed(new ErrorCode(0, error: LostToken));

        Guard.Raise(OnNewUser);
        return Auth.CreateUser().FlatMap(SaveToken);
    }

    // A token that is not due for renewal is first used here.
    private Promise<Unit> InitStepGetAccount() => ReloadUser().ToUnit()
        .RecoverWith(error => ReplaceUnknownToken(error).FlatMap(_ => ReloadUser().ToUnit()));

    /// <summary>
    /// The data of the game's own backend may have been brought from another computer. The token that lies on this one is then for
    /// the game that was played here before.
    /// </summary>
    private Promise<Unit> ReplaceUnknownToken(ErrorCode error) =>
        error.Error == UnknownRefreshToken && RecoverToken?.Invoke() is { } recovered
            ? Auth.LoginRefreshToken(recovered).FlatMap(SaveToken)
            : Promise<Unit>.Failed(error);

    private Promise<Unit> InitStepStartSession() =>
        AdvertisingIdentifier.GetIdentifier().FlatMap(id => Session.StartSession(id, Requester.Language)).ToUnit();

    private Promise<Unit> InitStepStartAuxiliary()
    {
        RealtimeSubscriptionManager.SubscribeToProvider();
        if (PaymentDelegate is { } payments)
            Promise.Attempt(payments.Initialize).Then(_ => InitializedPaymentDelegate.CompleteSuccess(payments));
        if (_withLocalNote)
            Notification.RegisterForNotifications(this);

        Heartbeat = new Heartbeat(this, _routines, HeartbeatInterval);
        Heartbeat.Start();
        return Promise.Done;
    }
}
