using System.Text.Json;

namespace Backend.Platform.Realtime;

/// <summary>
/// Passes messages to the connections that listen to their channel. Of those to everybody it keeps the last few, as a history.
/// </summary>
internal sealed class RealtimeHub
{
    private const int HistoryLength = 100;

    private readonly Lock _gate = new();
    private readonly HashSet<(string Channel, RealtimeConnection Connection)> _listeners = [];
    private readonly HashSet<RealtimeConnection> _connections = [];
    private readonly Queue<object> _history = [];
    private long _lastTimeToken;

    /// <summary>A message as it travels: its topic, and its payload as JSON text.</summary>
    public static object Envelope(string topic, object payload) =>
        new { context = topic, messageFull = JsonSerializer.Serialize(payload) };

    /// <summary>A message with an <paramref name="id"/> is to be acknowledged by the client.</summary>
    public void Publish(string channel, string topic, object payload, long? id = null)
    {
        var message = Envelope(topic, payload);
        lock (_gate)
        {
            var timetoken = ++_lastTimeToken;
            var frame = JsonSerializer.SerializeToUtf8Bytes(new { type = "message", channel, timetoken, id, message });
            foreach (var listener in _listeners.Where(listener =>
                listener.Channel == channel && listener.Connection.Wants(topic)))
                listener.Connection.Send(frame);

            if (channel != Channels.Game)
                return;

            _history.Enqueue(new { timetoken, message });
            if (_history.Count > HistoryLength)
                _history.Dequeue();
        }
    }

    /// <summary>
    /// The last messages on a channel. A player's own have no history, since memory would grow with every player who ever came;
    /// a room's is in the database.
    /// </summary>
    public object[] History(string channel, int count)
    {
        lock (_gate)
            return channel == Channels.Game ? [.. _history.TakeLast(count)] : [];
    }

    public bool IsHeard(string channel)
    {
        lock (_gate)
            return _listeners.Any(listener => listener.Channel == channel);
    }

    /// <summary>The confirmation comes before the channel's first message, and no message after it is missed.</summary>
    public void Subscribe(string channel, RealtimeConnection connection)
    {
        lock (_gate)
        {
            _listeners.Add((channel, connection));
            connection.Send(new { type = "connected", channel });
        }
    }

    public void Unsubscribe(string channel, RealtimeConnection connection)
    {
        lock (_gate)
        {
            _listeners.Remove((channel, connection));
            connection.Send(new { type = "disconnected", channel });
        }
    }

    /// <summary>Ends a player's subscriptions to a channel that is no longer open to them.</summary>
    public void Evict(string channel, long account)
    {
        lock (_gate)
            _listeners.RemoveWhere(listener => listener.Channel == channel && listener.Connection.Account == account);
    }

    public void Admit(RealtimeConnection connection)
    {
        lock (_gate)
            _connections.Add(connection);
    }

    /// <summary>Closes all connections of an account whose keys have been revoked.</summary>
    public void HangUp(long account)
    {
        lock (_gate)
            _connections.Where(connection => connection.Account == account).ToList().ForEach(connection => connection.Abort());
    }

    public void Forget(RealtimeConnection connection)
    {
        lock (_gate)
        {
            _connections.Remove(connection);
            _listeners.RemoveWhere(listener => listener.Connection == connection);
        }
    }
}
