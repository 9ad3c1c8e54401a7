using System.Collections;
using Game.Online.Platform.Payments;
using Game.Online.Platform.Sessions;

namespace Game.Online.Platform;

public partial class PlatformService
{
    private const int HeartbeatInterval = 30;
    private const int MaxInitRetries = 4;
    private const string UnknownRefreshToken = "InvalidRefreshTokenError";

    private Promise<Unit>? _initialization;

    /// <summary>Succeeds when the player is signed in. It never fails, but waits for an attempt that works.</summary>
    public Promise<Unit> OnReady { get; } = new();

    public Promise<PaymentDelegate> InitializedPaymentDelegate { get; } = new();

    /// <summary>Null until the platform is ready.</summary>
    public Heartbeat? Heartbeat { get; private set; }

    /// <summary>Whether the last attempt to sign in failed because the platform has never heard of the stored token.</summary>
    public bool IsTokenUnknown { get; private set; }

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

            IsTokenUnknown = outcome.Failure is { Error: UnknownRefreshToken };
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
        if (AccessToken is { } token)
            return token.IsExpired ? Auth.LoginRefreshToken(token.RefreshToken).FlatMap(SaveToken) : Promise.Done;

        Guard.Raise(OnNewUser);
        return Auth.CreateUser().FlatMap(SaveToken);
    }

    private Promise<Unit> InitStepGetAccount() => ReloadUser().ToUnit();

    private Promise<Unit> InitStepStartSession() =>
        AdvertisingIdentifier.GetIdentifier().FlatMap(id => Session.StartSession(id, Requester.Language)).ToUnit();

    private Promise<Unit> InitStepStartAuxiliary()
    {
        RealtimeSubscriptionManager.SubscribeToProvider();
        if (PaymentDelegate is { } payments)
            Promise.Attempt(payments.Initialize).Then(_ => InitializedPaymentDelegate.CompleteSuccess(payments));
        if (_withLocalNote)
            Notification.RegisterForNotifications();

        Heartbeat = new Heartbeat(this, _routines, HeartbeatInterval);
        Heartbeat.Start();
        return Promise.Done;
    }
}
