using System.Text;

namespace Engine.Platform;

/// <summary>
/// One HTTP request, or the reading of a <c>file:</c> address. It always ends, is never repeated, and its outcome appears
/// on the main thread: yield it in a routine, poll <see cref="IsDone"/>, or pass a callback.
/// </summary>
public sealed class WebRequest(HttpMethod method, string address) : IWait, IDisposable
{
    private sealed record Reply(
        int Status, string? Error, byte[] Bytes, Dictionary<string, string> Headers, bool IsUnsent = false);

    // A proxy that the user has set up for the web cannot reach a server on this machine, and must not see what it is told.
    private static readonly HttpClient Local = CreateClient(useProxy: false), Remote = CreateClient(useProxy: true);

    private readonly CancellationTokenSource _cancelled = new();
    private Reply? _reply;
    private bool _isSent;
    private long _received;
    private long _expected;

    public HttpMethod Method => method;

    public string Address => address;

    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    public byte[]? Body { get; init; }

    public string? ContentType { get; init; }

    /// <summary>The longest silence, in real time: before the reply begins, and between two of its pieces.</summary>
    public TimeSpan Timeout { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>A reply that grows beyond this is broken off with an error.</summary>
    public int MaxBytes { get; init; } = int.MaxValue;

    public bool IsDone => _reply is not null;

    /// <summary>0 if no reply came.</summary>
    public int Status => _reply?.Status ?? 0;

    /// <summary>Set if the transfer failed, and for a status of 400 or more.</summary>
    public string? Error => _reply?.Error;

    /// <summary>Whether no connection came about, so that the server cannot have acted on it.</summary>
    public bool IsUnsent => _reply is { IsUnsent: true };

    /// <summary>The reply's body; after a broken connection, as much of it as came.</summary>
    public byte[] Bytes => _reply?.Bytes ?? [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    public long BytesReceived => Volatile.Read(ref _received);

    /// <summary>
    /// How much of the reply has come, from 0 to 1. It stays 0 to the end if the server does not say how long that is.
    /// </summary>
    public float Progress =>
        IsDone ? 1 : Volatile.Read(ref _expected) is > 0 and var expected ? (float)BytesReceived / expected : 0;

    bool IWait.KeepWaiting => !IsDone;

    /// <summary>A GET that is on its way.</summary>
    public static WebRequest Get(string address) => new WebRequest(HttpMethod.Get, address).Send();

    /// <summary>Null until it is done.</summary>
    public IReadOnlyDictionary<string, string>? ReplyHeaders => _reply?.Headers;

    public string? ReplyHeader(string name) => _reply?.Headers.GetValueOrDefault(name);

    /// <param name="done">Called once, unless the request is cancelled first.</param>
    public WebRequest Send(Action<WebRequest>? done = null)
    {
        if (_isSent)
            throw new InvalidOperationException("A request is sent once.");

        _isSent = true;
        Runtime.Work.Run(Transfer, reply =>
        {
            if (IsDone)
                return;

            _reply = reply;
            done?.Invoke(this);
        });
        return this;
    }

    /// <summary>Ends it at once, with an error. The server may have acted on it all the same.</summary>
    public void Cancel()
    {
        _reply ??= new Reply(0, "The request was cancelled.", [], []);
        _cancelled.Cancel();
    }

    public void Dispose() => Cancel();

    private static HttpClient CreateClient(bool useProxy) =>
        new(new SocketsHttpHandler { UseProxy = useProxy, UseCookies = false })
        {
            Timeout = System.Threading.Timeout.InfiniteTimeSpan,
        };

    private async Task<Reply> Transfer(CancellationToken stopping)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(stopping, _cancelled.Token);
        patience.CancelAfter(Timeout);
        var body = new MemoryStream();
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var status = 0;
        try
        {
            var uri = new Uri(address, UriKind.Absolute);
            if (uri.IsFile)
                return new Reply(200, null, await File.ReadAllBytesAsync(uri.LocalPath, patience.Token), headers);

            using var request = Compose(uri);
            var client = uri.IsLoopback ? Local : Remote;
            using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
            status = (int)response.StatusCode;
            foreach (var (name, values) in response.Headers.Concat(response.Content.Headers))
                headers[name] = string.Join(", ", values);
            await Receive(response.Content, body, patience);
            return new Reply(status, status >= 400 ? $"HTTP {status} {response.ReasonPhrase}" : null, body.ToArray(), headers);
        }
        catch (Exception problem)
        {
            var error = problem is OperationCanceledException
                ? FormattableString.Invariant($"No answer within {Timeout.TotalSeconds} s.")
                : problem.Message;
            return new Reply(
                problem is FileNotFoundException or DirectoryNotFoundException ? 404 : status, error, body.ToArray(), headers,
                IsUnsent: problem is HttpRequestException
                {
                    HttpRequestError: HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError,
                });
        }
    }

    private HttpRequestMessage Compose(Uri uri)
    {
        var request = new HttpRequestMessage(method, uri) { Content = Body is null ? null : new ByteArrayContent(Body) };
        if (ContentType is not null)
            request.Content?.Headers.Add("Content-Type", ContentType);
        foreach (var (name, value) in Headers)
        {
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content?.Headers.TryAddWithoutValidation(name, value);
        }
        return request;
    }

    private async Task Receive(HttpContent content, MemoryStream body, CancellationTokenSource patience)
    {
        Volatile.Write(ref _expected, content.Headers.ContentLength ?? 0);
        await using var stream = await content.ReadAsStreamAsync(patience.Token);
        var piece = new byte[16 * 1024];
        while (await stream.ReadAsync(piece, patience.Token) is > 0 and var length)
        {
            body.Write(piece, 0, length);
            Volatile.Write(ref _received, body.Length);
            if (body.Length > MaxBytes)
                throw new InvalidDataException($"The reply is longer than {MaxBytes} bytes.");
            patience.CancelAfter(Timeout);
        }
    }
}
