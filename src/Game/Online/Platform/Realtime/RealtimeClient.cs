using Game.Serialization;

namespace Game.Online.Platform.Realtime;

/// <summary>
/// The messaging client. It carries out orders one after another, answers them on the main thread, and after a broken
/// connection makes a new one and subscribes to its channels again.
/// </summary>
/// <param name="open">Makes a socket that is not yet connected.</param>
/// <param name="onMessage">Gets the envelope of each message.</param>
/// <param name="onKeyRefused">Should get a new key for the next socket. The client goes on trying meanwhile.</param>
/// <param name="onReturn">Called when all channels are heard again after a break, in which messages may have been lost.</param>
internal sealed class RealtimeClient(
    Func<RealtimeSocket> open, Action<object?> onMessage, Action onKeyRefused, Action onReturn)
{
    private const int MaxRetries = 5;
    private const double RetryInterval = 30;

    private readonly List<Order> _orders = [];
    private readonly List<string> _channels = [];
    private readonly HashSet<long> _acknowledged = [];
    private RealtimeSocket? _socket;
    private bool _isExchanging;
    private bool _isClosing;
    private bool _wasDown;
    private int _failures;
    private double _nextContact;

    /// <summary>Goes to the service with every subscription.</summary>
    public string? Filter
    {
        get;
        set
        {
            field = value;
            Resubscribe();
        }
    }

    /// <summary>
    /// A host that holds time for work sees messages only at a ping, on the game's own clock: which frame gets them then depends
    /// on the seed alone, and not on the threads. Elsewhere they come as they arrive, and a ping only finds a dead line.
    /// </summary>
    private static bool IsLockstep => Runtime.Host.WaitsForWork;

    /// <param name="answered">Called once for each channel, with null if it is now heard.</param>
    public void Subscribe(string channels, Action<string, RealtimeError?> answered) =>
        Enqueue(new Order("subscribe", channels, (channel, _, error) =>
        {
            if (error is null && !_channels.Contains(channel))
                _channels.Add(channel);
            answered(channel, error);
        }));

    /// <param name="answered">Called once for each channel.</param>
    public void Unsubscribe(string channels, Action<string, RealtimeError?> answered) =>
        Enqueue(new Order("unsubscribe", channels, (channel, _, error) =>
        {
            _channels.Remove(channel);
            answered(channel, error);
        }));

    /// <summary>Gets a channel's latest messages. Unlike a subscription, it does not wait for a lost connection.</summary>
    public void History(string channel, int count, Action<IEnumerable<object?>> onEnvelopes, Action<RealtimeError> onError) =>
        Enqueue(new Order("history", channel, Count: count, Answered: (_, frame, error) =>
        {
            if (error is not null)
                onError(error);
            else
                onEnvelopes((frame.Member("messages") as List<object?> ?? []).Select(entry => entry.Member("message")));
        }));

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        if (!IsLockstep && !_isExchanging && _socket is { } socket)
        {
            while (socket.TryRead(out var frame))
                Receive(frame);
            if (socket.HasEnded && !_isExchanging)
                HandleFault("The service has hung up.");
        }
        Advance();
    }

    /// <summary>Hangs up when the waiting orders are through, or at once without a connection.</summary>
    public void Close()
    {
        _isClosing = true;
        Advance();
    }

    private void Enqueue(Order order)
    {
        _orders.Add(order);
        Advance();
    }

    private void Resubscribe()
    {
        if (_channels.Count > 0)
            _orders.Insert(0, new Order("subscribe", string.Join(',', _channels), Answered: null));
    }

    private void Advance()
    {
        if (_isExchanging)
            return;

        if (_isClosing && (_orders is [] || _socket is null))
            HangUp();
        else if (Time.RealSinceStart >= _nextContact || (_socket is not null && _orders is not []))
            BeginExchange();
    }

    private void BeginExchange()
    {
        if (_socket is null)
        {
            _socket = open();
            Resubscribe();
        }

        var (socket, order) = (_socket, _orders.FirstOrDefault());
        var json = order is null
            ? null
            : Wire.Write(new { op = order.Op, channel = order.Channels, count = order.Count, id = order.Id, filter = Filter });
        _isExchanging = true;
        Runtime.Work.Run(stopping => socket.Exchange(json, stopping), outcome =>
        {
            foreach (var frame in outcome.Frames)
                Receive(frame);
            if (socket.IsKeyRefused && !_isClosing)
                Guard.Raise(onKeyRefused);

            if (outcome.Fault is { } fault)
                HandleFault(fault);
            else
                Conclude(order, outcome.Frames);

            _isExchanging = false;
            Advance();
        });
    }

    private void Receive(object frame)
    {
        if (_isClosing || frame.Member("type") is not "message")
            return;

        if (frame.Member("message") is not { } message || frame.Member("channel") is null)
        {
            Log.Error($"OnMessageReceived: ERROR processing result: {Json.Serialize(frame)}");
            return;
        }

        // A message with an id comes again until it is acknowledged, so it may come twice.
        if (frame.Member("id") is long id)
        {
            _orders.Add(new Order("ack", Channels: "", Answered: null, Id: id));
            if (!_acknowledged.Add(id))
                return;
        }

        Guard.Raise(onMessage, message);
    }

    private void Conclude(Order? order, List<object> frames)
    {
        _failures = 0;
        _nextContact = Time.RealSinceStart + (IsLockstep ? 1 : RetryInterval);
        if (order is not null)
            Answer(order, frames, "The service has not answered.");

        if (_wasDown && _orders is [] && !_isClosing)
        {
            _wasDown = false;
            Guard.Raise(onReturn);
        }
    }

    /// <summary>Tries again soon, then less and less often, and never gives up: rewards arrive only this way.</summary>
    private void HandleFault(string fault)
    {
        HangUp();
        _wasDown = true;
        _nextContact = Time.RealSinceStart + Math.Min(Math.Pow(2, _failures), RetryInterval);
        if (++_failures == MaxRetries)
            Log.Warning($"The realtime channel is down: {fault}");

        // A renewal that was cut off is made afresh with the next connection.
        _orders.RemoveAll(order => order.IsRenewal);
        foreach (var order in _orders.FindAll(order => order.Op == "history"))
            Answer(order, [], fault);
    }

    private void Answer(Order order, List<object> frames, string silence)
    {
        _orders.Remove(order);
        foreach (var channel in order.Channels.Split(','))
        {
            var frame = frames.Find(frame => frame.Member("type") is not "message" && channel.Equals(frame.Member("channel")));
            var error = frame?.Member("type") is null or "error"
                ? new RealtimeError(
                    channel, frame.Member("message") as string ?? silence, (int)(frame.Member("status") as long? ?? 0))
                : null;
            Guard.Raise(() => order.Answered?.Invoke(channel, frame, error));
        }
    }

    private void HangUp()
    {
        _socket?.Dispose();
        _socket = null;
    }

    private sealed record Order(
        string Op, string Channels, Action<string, object?, RealtimeError?>? Answered, int Count = 0, long Id = 0)
    {
        /// <summary>The client's own repetition of its subscriptions, for which nobody waits.</summary>
        public bool IsRenewal => Op == "subscribe" && Answered is null;
    }
}
