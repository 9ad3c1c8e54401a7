using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Net.WebSockets;
using System.Threading.Channels;
using System.Threading.Tasks;
using Game.Serialization;

namespace Game.Online.Platform.Realtime;

/// <summary>
/// One WebSocket to the messaging service, from its opening to its first fault: the part of the realtime channel that works
/// away from the main thread. Frames wait in an inbox until they are asked for.
/// </summary>
internal sealed class RealtimeSocket(string address, string? authenticationKey) : IDisposable
{
    private const int MaxFrameBytes = 4 << 20;
    private const int MaxBacklog = 1000;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(45);
    private static readonly byte[] Ping = Wire.Write(new { op = "ping" });

    private readonly ClientWebSocket _socket = new();
    private readonly Channel<object> _inbox = System.Threading.Channels.Channel.CreateBounded<object>(MaxBacklog);
    private Task? _listening;

    /// <summary>The connection is over, and nothing is left to read.</summary>
    public bool HasEnded => _inbox.Reader.Completion.IsCompleted;

    /// <summary>The service did not accept the authentication key.</summary>
    public bool IsKeyRefused => _socket.HttpStatusCode == System.Net.HttpStatusCode.Unauthorized;

    /// <summary>Reads a frame that has arrived. Not to be called while an exchange is under way.</summary>
    public bool TryRead([NotNullWhen(true)] out object? frame) => _inbox.Reader.TryRead(out frame);

    /// <summary>
    /// Connects if need be, sends the order with a ping behind it, and reads up to the pong. The service keeps its order, so
    /// that yields every answer to the order, and every message that was published before. One exchange at a time.
    /// </summary>
    /// <param name="stopping">That of the first exchange also ends the connection.</param>
    /// <returns>The frames, and what went wrong if the pong never came.</returns>
    public async Task<(List<object> Frames, string? Fault)> Exchange(byte[]? order, CancellationToken stopping)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(stopping);
        patience.CancelAfter(Patience);
        var frames = new List<object>();
        try
        {
            if (_listening is null)
            {
                _socket.Options.CollectHttpResponseDetails = true;
                _socket.Options.SetRequestHeader("Authorization", "Bearer " + authenticationKey);
                var server = new Uri(address);
                if (server.IsLoopback)
                    _socket.Options.Proxy = null;
                await _socket.ConnectAsync(server, patience.Token);
                _listening = Listen(stopping);
            }

            if (order is not null)
                await _socket.SendAsync(order, WebSocketMessageType.Text, endOfMessage: true, patience.Token);
            await _socket.SendAsync(Ping, WebSocketMessageType.Text, endOfMessage: true, patience.Token);

            while (await _inbox.Reader.ReadAsync(patience.Token) is var frame && frame.Member("type") is not "pong")
                frames.Add(frame);
            return (frames, null);
        }
        catch (Exception problem)
        {
            while (TryRead(out var frame))
                frames.Add(frame);
            return (frames, problem.Message);
        }
    }

    public void Dispose() => _socket.Dispose();

    private async Task Listen(CancellationToken stopping)
    {
        var text = new ArrayBufferWriter<byte>();
        try
        {
            while (text.WrittenCount <= MaxFrameBytes)
            {
                var piece = await _socket.ReceiveAsync(text.GetMemory(4096), stopping);
                if (piece.MessageType == WebSocketMessageType.Close)
                    return;

                text.Advance(piece.Count);
                if (!piece.EndOfMessage)
                    continue;

                if (Json.Deserialize(text.WrittenSpan.ToArray()) is { } frame)
                    await _inbox.Writer.WriteAsync(frame, stopping);
                text.ResetWrittenCount();
            }
        }
        catch (Exception problem) when (problem is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // However it ended, the closed inbox tells the main thread.
        }
        finally
        {
            _inbox.Writer.Complete();
        }
    }
}
