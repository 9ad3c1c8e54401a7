using System.Collections;

namespace Game.Online.Platform.Realtime;

/// <summary>
/// Listens to the player's realtime channels and publishes what arrives under its topic, so that no feature needs to know a
/// channel. Subscriptions are made and ended one operation at a time. After a break, what may have been missed is fetched anew.
/// </summary>
public sealed class RealtimeSubscriptionManager : Component
{
    private const string DeviceIdKey = "DeviceID";
    private const int LongestPause = 30;

    private readonly Queue<RealtimeOp> _pendingOps = [];
    private readonly HashSet<Channel> _activeChannels = [];
    private PlatformService _platform = null!;
    private SubscriberDetailsResponse _details = null!;
    private RealtimeClient? _client;
    private int _answersAwaited;
    private bool _isShuttingDown;

    /// <summary>Made up when it is first asked for, and then kept.</summary>
    public static string deviceId
    {
        get
        {
            if (!Runtime.Preferences.Has(DeviceIdKey))
                Runtime.Preferences.SetString(DeviceIdKey, Guid.NewGuid().ToString());
            return Runtime.Preferences.GetString(DeviceIdKey);
        }
    }

    /// <summary>Whether there is a client, which sees to the connection by itself.</summary>
    public bool IsConnected => _client is not null;

    public int NumActiveChannels => _activeChannels.Count;

    /// <summary>
    /// Asks the service to send only the messages that match. A change is not answered, so its errors are ignored.
    /// </summary>
    public string? FilterExpression
    {
        get => _client?.Filter;
        set => _client?.Filter = value;
    }

    public void Initialize(PlatformService platform) => _platform = platform;

    /// <summary>Opens the channels of whoever is signed in now, with a new client in the place of any earlier one.</summary>
    public void SubscribeToProvider()
    {
        _isShuttingDown = false;
        ServiceManager.Resolve<CoroutineService>().StartRoutine(FetchDetails());
    }

    public void EnqueueOperation(RealtimeOp op, bool shouldRunNextOp = false)
    {
        _pendingOps.Enqueue(op);
        if (shouldRunNextOp)
            RunNextOperation();
    }

    public void RunNextOperation()
    {
        while (_client is { } client && _answersAwaited == 0 && _pendingOps.TryDequeue(out var op))
        {
            if (op is { operation: not RealtimeOp.Kind.OpNone, channel: { Length: > 0 } channels })
            {
                _answersAwaited = channels.Count(',') + 1;
                if (op.operation == RealtimeOp.Kind.OpSubscribe)
                    client.Subscribe(channels, (channel, error) => OnAnswer(client, op, channel, error));
                else
                    client.Unsubscribe(channels, (channel, error) => OnAnswer(client, op, channel, error));
            }
            if (op.onProcessCallback is { } issued)
                Guard.Raise(issued.Invoke, this);
        }
    }

    public void UnsubscribeAll()
    {
        if (_activeChannels.Count > 0)
        {
            var all = new RealtimeOp(RealtimeOp.Kind.OpUnsubscribe, Names(ofPresence: false), Names(ofPresence: true));
            EnqueueOperation(all, shouldRunNextOp: _pendingOps.Count == 0);
        }

        string Names(bool ofPresence) =>
            string.Join(',', _activeChannels.Where(open => open is PresenceChannel == ofPresence).Select(open => open.channel));
    }

    /// <summary>Leaves all channels and hangs up. No message is published after this.</summary>
    public void Reset()
    {
        _isShuttingDown = true;
        _pendingOps.Clear();
        UnsubscribeAll();
        _client?.Close();
        _client = null;
    }

    /// <param name="onHistory">Gets the payloads of the channel's newest messages, the oldest first.</param>
    public void LoadChannelHistory(
        string channel, int msgLimit, Action<List<object?>> onHistory, Action<RealtimeError> onHistoryError)
    {
        if (_client is null)
        {
            Log.Error("ERROR - LoadChannelHistory: no connection");
            return;
        }

        _client.History(channel, msgLimit, Unpack, onHistoryError);

        void Unpack(IEnumerable<object?> messages)
        {
            var payloads = new List<object?>();
            foreach (var message in messages)
            {
                if (Envelope.Open(message, nameof(LoadChannelHistory)) is not { } envelope)
                    return;
                payloads.Add(envelope.Payload);
            }
            onHistory(payloads);
        }
    }

    protected override void OnFrame() => _client?.Update();

    protected override void OnDisabled() => Reset();

    internal void OnMessageReceived(object? message)
    {
        if (Envelope.Open(message, nameof(OnMessageReceived)) is { Topic: { } topic } envelope)
            _platform.Notification.Publish(topic, envelope.Payload ?? envelope.MessageFull);
    }

    /// <summary>Asks until it is answered: a claim's rewards arrive only over the channel.</summary>
    private IEnumerator FetchDetails()
    {
        for (var pause = 1; !_isShuttingDown; pause = Math.Min(2 * pause, LongestPause))
        {
            var details = _platform.RealtimeNotificationService.GetSubscriberDetails()
                .Then(DoSubscribe)
                .Error(error => Log.Error($"ERROR - Subscriber Details Failure: {error}"));
            yield return details;
            if (details.Failure is null)
                yield break;

            yield return Wait.RealSeconds(pause);
        }
    }

    private void DoSubscribe(SubscriberDetailsResponse details)
    {
        if (_isShuttingDown)
            return;

        string?[] channels =
        [
            details.playerForRealmChannel, details.playerChannel,
            details.gameNotificationChannel, details.gameGlobalNotificationChannel,
        ];
        foreach (var channel in channels.OfType<string>())
            EnqueueOperation(new RealtimeOp(RealtimeOp.Kind.OpSubscribe, channel));

        if (string.IsNullOrEmpty(details.subscribeKey))
        {
            Log.Error("Missing Subscription Key");
            return;
        }

        _details = details;
        _client?.Close();
        _activeChannels.Clear();
        _answersAwaited = 0;
        _client = new RealtimeClient(
            OpenSocket, OnMessageReceived, RenewKey, onReturn: _platform.Notification.MakeUpForMissedHints);
        RunNextOperation();
    }

    /// <summary>
    /// The platform keeps only a player's newest keys. The client stays, and with it the channels it has open.
    /// </summary>
    private void RenewKey() => _platform.RealtimeNotificationService.GetSubscriberDetails()
        .Then(details => _details.authenticationKey = details.authenticationKey);

    private RealtimeSocket OpenSocket()
    {
        var clientId = $"{_platform.User.id}.{deviceId}";
        var host = _platform.platform.Replace("http://", "ws://").Replace("https://", "wss://");
        var path = Wire.Url($"/realtime?key={_details.subscribeKey}&client={clientId}");
        return new RealtimeSocket(host + path, _details.authenticationKey);
    }

    private void OnAnswer(RealtimeClient client, RealtimeOp op, string channel, RealtimeError? error)
    {
        // The answers of a client that has been replaced are not about the channels of the new one.
        if (_client is not null && _client != client)
            return;

        var isSubscription = op.operation == RealtimeOp.Kind.OpSubscribe;
        if (!isSubscription)
            _activeChannels.Remove(new Channel(channel));
        else if (error is null)
            _activeChannels.Add(new Channel(channel));

        if (error is { Severity: RealtimeError.Level.Critical })
            Log.Error(error.Describe(isSubscription ? "Subscribe" : "Unsubscribe"));

        _answersAwaited--;
        RunNextOperation();
    }
}
