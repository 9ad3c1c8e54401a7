/*
 * Accepts connections in a loop and answers one request on each, recording it before the reply, so
 * failed requests are counted too. Replies can run on other threads while the test reads Requests,
 * hence the concurrent collections. Mishaps are looked up by the last segment of the path and used
 * up in order, after which the bundle is served normally. Disposing the listener ends the loop,
 * because the pending accept then throws.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Game.Tests.Bundles;

/// <summary>
/// Serves a folder over HTTP on loopback, and misbehaves as told. It speaks to the socket itself, because no finished server
/// will hang up after exactly so many bytes.
/// </summary>
internal sealed class ContentServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one, so Address is of use only after Start.
    /// </summary>
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentDictionary<string, ConcurrentQueue<Mishap>> _mishaps = [];
    private readonly ConcurrentQueue<Request> _requests = [];
    private readonly string _root;

    public ContentServer(string root)
    {
        _root = root;
        _listener.Start();
        _ = AcceptAsync();
    }

    public string Address => $"http://{_listener.LocalEndpoint}/";

    public IReadOnlyCollection<Request> Requests => _requests;

    public List<Request> RequestsFor(string bundle) => [.. _requests.Where(request => Path.GetFileName(request.Path) == bundle)];

    /// <summary>The next requests for the bundle meet these, one each.</summary>
    public void Plan(string bundle, params Mishap[] mishaps) => _mishaps[bundle] = new ConcurrentQueue<Mishap>(mishaps);

    public void Dispose() => _listener.Dispose();

    private async Task AcceptAsync()
    {
        // The reply is not awaited, so a slow one does not hold up the next connection.
        while (true)
            _ = ServeAsync(await _listener.AcceptTcpClientAsync().ConfigureAwait(false));
    }

    private async Task ServeAsync(TcpClient client)
    {
        using var _ = client;
        var stream = client.GetStream();
        var request = await ReadRequestAsync(new StreamReader(stream));
        _requests.Enqueue(request);

        var planned = _mishaps.GetValueOrDefault(Path.GetFileName(request.Path));
        var mishap = planned is not null && planned.TryDequeue(out var next) ? next : new Mishap();
        var file = Path.Join(_root, request.Path);
        // A planned status comes first, then 404, then 206 for a range that starts above 0, and
        // otherwise 200. A request from 1000 in a file of 3000 bytes is answered with "bytes
        // 1000-2999/3000".
        var status = mishap.Status ?? (!File.Exists(file) ? 404 : request.From > 0 && !mishap.IgnoresRange ? 206 : 200);
        var whole = status >= 400 ? [] : mishap.Body ?? await File.ReadAllBytesAsync(file);
        var body = whole.AsMemory(status == 206 ? request.From : 0);

        var range = status == 206 ? $"Content-Range: bytes {request.From}-{whole.Length - 1}/{whole.Length}\r\n" : "";
        var head = $"HTTP/1.1 {status} {(HttpStatusCode)status}\r\n"
            + $"Content-Length: {body.Length}\r\n{range}Connection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head));
        // Content-Length has promised the whole body, so sending less and closing looks like a
        // broken connection. The count begins with this reply: one that starts at 1000 and hangs
        // up after 500 ends at 1500 of the file.
        await stream.WriteAsync(body[..(mishap.HangsUpAfter ?? body.Length)]);
    }

    private static async Task<Request> ReadRequestAsync(StreamReader reader)
    {
        const string Range = "Range: bytes=";

        var request = new Request((await reader.ReadLineAsync())!.Split(' ')[1], From: 0);
        while (await reader.ReadLineAsync() is { Length: > 0 } header)
        {
            // This reads the open-ended form: in "Range: bytes=1000-" the slice drops the closing
            // dash and leaves 1000.
            if (header.StartsWith(Range, StringComparison.Ordinal))
                request = request with { From = int.Parse(header[Range.Length..^1]) };
        }
        return request;
    }

    public sealed record Request(string Path, int From);

    public sealed record Mishap(int? Status = null, int? HangsUpAfter = null, byte[]? Body = null, bool IgnoresRange = false);
}
