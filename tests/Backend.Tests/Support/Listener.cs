/*
 * Holds a websocket open for a player and exchanges JSON text frames over it. Connect first
 * fetches the subscriber details, which supply the key for the address and the channel names. Ask
 * takes whatever frame comes next as its answer, so frames that are already waiting must be read
 * before it. The listener owns the socket and disposes of it.
 */
using System.Net.WebSockets;
using System.Text;

namespace Backend.Tests.Support;

/// <summary>A player's realtime connection.</summary>
public sealed class Listener(ClientWebSocket socket, JsonNode details) : IDisposable
{
    public string OwnChannel => details.Text("playerForRealmChannel");

    public string GameChannel => details.Text("gameNotificationChannel");

    /// <summary>
    /// A given key replaces the one in the details, which are still fetched for the channel names.
    /// </summary>
    public static async Task<Listener> Connect(Uri backend, Client client, string? key = null)
    {
        var details = (await client.Platform("GET", "/basic/chat/subscriberDetails").Ok()).Json;
        var socket = new ClientWebSocket { Options = { Proxy = null } };
        var address = new Uri($"ws://{backend.Authority}/realtime?auth={key ?? details.Text("authenticationKey")}");
        await socket.ConnectAsync(address, CancellationToken.None);
        return new Listener(socket, details);
    }

    /// <summary>Sends a frame and answers the next one that comes.</summary>
    public async Task<JsonNode> Ask(string frame)
    {
        await Send(frame);
        return await Next();
    }

    public Task<JsonNode> Ask(string op, string channel) => Ask($$"""{"op":"{{op}}","channel":"{{channel}}","count":10}""");

    public async Task<JsonNode> Next()
    {
        // The minute covers the whole frame, not each piece. When it is over the receive throws,
        // so a missing frame fails the test instead of hanging it.
        using var patience = new CancellationTokenSource(TimeSpan.FromMinutes(1));
        using var frame = new MemoryStream();
        var buffer = new byte[4096];
        WebSocketReceiveResult piece;
        // A frame longer than the buffer comes in pieces, and can be parsed only when the last has
        // arrived.
        do
        {
            piece = await socket.ReceiveAsync(buffer, patience.Token);
            frame.Write(buffer, 0, piece.Count);
        }
        while (!piece.EndOfMessage);
        return JsonNode.Parse(frame.ToArray())!;
    }

    /// <summary>The next frame, which must be a grant. It is acknowledged.</summary>
    public async Task<Reply> NextGrant()
    {
        var frame = await Next();
        var message = frame["message"]!;
        // Checked before the acknowledgement, so that a frame of another kind is not acknowledged.
        Assert.Equal("GAME_REWARD.ISSUED", message.Text("context"));
        await Send($$"""{"op":"ack","id":{{frame.Id}}}""");
        // The grant is itself JSON inside a string. Wrapping it as a reply lets tests read its
        // records with All and Single.
        return new Reply(200, message.Text("messageFull"));
    }

    public void Dispose() => socket.Dispose();

    private Task Send(string frame) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(frame), WebSocketMessageType.Text, true, CancellationToken.None);
}
