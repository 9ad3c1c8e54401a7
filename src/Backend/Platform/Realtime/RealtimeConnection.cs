/*
 * Runs one WebSocket with two loops: ReceiveAsync puts frames together and has Obey carry them
 * out, and SendAsync writes what the Send methods have queued. ServeAsync checks the token, admits
 * the connection to realm.Realtime and waits for both loops. When receiving ends, the connection
 * is forgotten and the queue completed, which lets the sending loop finish what is left and close.
 * The topic filter and the count of unsent bytes are shared between the code that sends and the
 * loops.
 */
using System.Net.WebSockets;
using System.Text.Json;
using System.Threading.Channels;
using Backend.GameServer;
using Backend.Http;
using Backend.Platform.Accounts;
using Backend.Platform.Chat;

namespace Backend.Platform.Realtime;

/// <summary>One client's WebSocket. Every frame is a JSON object; docs/backend/backend.md lists them.</summary>
internal sealed class RealtimeConnection(Realm realm, long account, WebSocket socket)
{
    private const int MaxOrderBytes = 4096;
    private const int MaxChannelsInOrder = 64;

    /// <summary>How much may wait for a client that does not read. The longest history of a room has 0.4 MB.</summary>
    private const int MaxUnreadBytes = 4 << 20;

    /// <summary>
    /// The channel itself has no bound; the limit is kept by counting bytes in _unreadBytes.
    /// </summary>
    private readonly Channel<byte[]> _outgoing = Channel.CreateUnbounded<byte[]>();
    private int _unreadBytes;

    /// <summary>
    /// Replaced as a whole by the receiving loop and read through Wants, so volatile lets other
    /// threads see the new filter.
    /// </summary>
    private volatile TopicFilter _filter = TopicFilter.None;

    public long Account => account;

    public static async Task ServeAsync(HttpContext context, Realm realm)
    {
        var request = new Request(context.Request, []);
        var key = request.Bearer ?? request.Query.Optional("auth");
        // The token is checked before the socket is accepted, while a refusal can still be an
        // ordinary HTTP reply.
        var secret = realm.Database.Transact(db => new Secrets(db, realm.Now).Find(SecretKind.Realtime, key))
            ?? throw Refusal.InvalidToken();
        if (!context.WebSockets.IsWebSocketRequest)
            throw Refusal.Malformed("This path speaks WebSocket only.");

        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var connection = new RealtimeConnection(realm, secret.Account, socket);
        realm.Realtime.Admit(connection);
        try
        {
            await Task.WhenAll(connection.ReceiveAsync(context.RequestAborted), connection.SendAsync(context.RequestAborted));
        }
        catch (Exception problem) when (problem is WebSocketException or OperationCanceledException)
        {
            // A client that is killed does not say goodbye.
        }
    }

    public bool Wants(string topic) => _filter.Admits(topic);

    public void Send(object frame) => Send(JsonSerializer.SerializeToUtf8Bytes(frame));

    /// <summary>Never waits. A client that has stopped reading is hung up on.</summary>
    public void Send(byte[] frame)
    {
        // The frame is counted before the comparison, so that concurrent senders cannot each find
        // room for the same bytes. With 4,194,000 bytes waiting, a frame of 304 still fits and one
        // of 305 ends the connection. After the queue is completed TryWrite returns false, and the
        // frame is dropped.
        if (Interlocked.Add(ref _unreadBytes, frame.Length) <= MaxUnreadBytes)
            _outgoing.Writer.TryWrite(frame);
        else
            Abort();
    }

    public void Abort() => socket.Abort();

    private async Task SendAsync(CancellationToken aborted)
    {
        // A WebSocket allows one send at a time, so this loop alone writes frames to it, in the
        // order of the queue.
        await foreach (var frame in _outgoing.Reader.ReadAllAsync(aborted))
        {
            await socket.SendAsync(frame, WebSocketMessageType.Text, true, aborted);
            // Lowered only after the send, so a frame that is stuck on its way still counts as
            // unread.
            Interlocked.Add(ref _unreadBytes, -frame.Length);
        }

        // Reached once the queue is completed and empty, so the client gets the last frames before
        // the close.
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, aborted);
    }

    private async Task ReceiveAsync(CancellationToken aborted)
    {
        try
        {
            var buffer = new byte[MaxOrderBytes];
            var length = 0;
            // A message may arrive in pieces, which gather in the buffer until EndOfMessage. One
            // that ends just as it fills the 4096 bytes is obeyed; if the buffer is full and the
            // message goes on, the loop ends and so does the connection.
            while (length < buffer.Length)
            {
                var piece = await socket.ReceiveAsync(buffer.AsMemory(length), aborted);
                if (piece.MessageType == WebSocketMessageType.Close)
                    return;

                length += piece.Count;
                if (!piece.EndOfMessage)
                    continue;

                Obey(buffer.AsSpan(0, length));
                length = 0;
            }

            SendError("", $"A frame has at most {MaxOrderBytes} bytes.");
        }
        finally
        {
            // Runs however receiving ends. Without completing the queue, SendAsync would go on
            // waiting for frames after the client has said goodbye.
            realm.Realtime.Forget(this);
            _outgoing.Writer.Complete();
        }
    }

    private void Obey(ReadOnlySpan<byte> json)
    {
        var order = Order.Parse(json);
        if (order is { Op: "ping" })
        {
            // The pong promises that all that was due has been sent, also where the clock runs faster than any timer.
            realm.Phases.Look();
            Send(new { type = "pong" });
            return;
        }

        if (order is { Op: "ack" })
        {
            Turn.AcknowledgeGift(realm, account, order.Id);
            return;
        }

        // Unreadable JSON gives a null order, which matches none of the patterns above and is
        // answered here.
        if (order is not { Op: { } op, Channel: { } names })
        {
            SendError("", "Expected an object with \"op\" and \"channel\".");
            return;
        }

        var channels = names.Split(',').Distinct().ToList();
        if (channels.Count > (op == "history" ? 1 : MaxChannelsInOrder))
        {
            SendError("", $"An order names at most {MaxChannelsInOrder} channels, and a history is of one.");
            return;
        }

        // The connection has one filter for all its channels, so the latest valid subscription
        // decides for the earlier ones too. A filter that cannot be parsed leaves the old one in
        // place, and each channel named gets an error instead of a subscription.
        var filter = op == "subscribe" ? TopicFilter.Parse(order.Filter) : _filter;
        _filter = filter ?? _filter;
        // Unsubscribing comes before the question of access, so a player who has lost a room can
        // still leave its channel. A channel that is not open to the account is treated as a chat
        // room, where membership decides.
        foreach (var channel in channels)
        {
            if (filter is null)
                SendError(channel, "A filter is made of comparisons like context == 'TOPIC', joined by && and ||.");
            else if (op == "unsubscribe")
                realm.Realtime.Unsubscribe(channel, this);
            else if (!Channels.IsOpenTo(channel, account))
                ObeyInRoom(order, channel);
            else if (op == "subscribe")
                Subscribe(channel);
            else if (op == "history")
                Send(new { type = "history", channel, messages = realm.Realtime.History(channel, order.Count) });
            else
                SendError(channel, $"There is no operation {Refusal.Quote(op)}.");
        }
    }

    /// <summary>
    /// Obeys in one transaction, so that nobody is removed from the room between the check and the subscription.
    /// </summary>
    private void ObeyInRoom(Order order, string channel) => realm.Database.Transact(db =>
    {
        // The replies are only queued by Send, so the transaction does not wait for a slow client.
        if (ChatRoom.Find(db, channel, account) is not { } room)
            SendError(channel, "This channel is not yours.", StatusCodes.Status403Forbidden);
        else if (order.Op == "subscribe")
            Subscribe(channel);
        else if (order.Op == "history")
            Send(new { type = "history", channel, messages = room.History(db, order.Count) });
        else
            SendError(channel, "A room can be subscribed to, or asked for its history.");
    });

    private void Subscribe(string channel)
    {
        // Subscribing comes first, so that this connection is already listening when the gifts are
        // delivered.
        realm.Realtime.Subscribe(channel, this);
        if (channel == Channels.PlayerInRealm(account))
            Turn.DeliverGifts(realm, account);
    }

    /// <summary>
    /// An empty channel marks an error that concerns the whole frame rather than one channel.
    /// </summary>
    private void SendError(string channel, string message, int status = StatusCodes.Status400BadRequest) =>
        Send(new { type = "error", channel, status, message });

    private sealed record Order(string? Op, string? Channel, int Count, long Id, string? Filter)
    {
        public static Order? Parse(ReadOnlySpan<byte> json)
        {
            try
            {
                // The web options ignore case, so "op" fills Op. Fields left out become null or 0.
                return JsonSerializer.Deserialize<Order>(json, JsonSerializerOptions.Web);
            }
            catch (JsonException)
            {
                return null;
            }
        }
    }
}
