using Engine.Platform;
using static System.Threading.Tasks.Task;
using HttpStatusCode = System.Net.HttpStatusCode;

namespace Game.Bundles;

/// <summary>
/// One attempt to get a bundle's files: from the cache, or else from its address. Checking and unpacking happen off the main
/// thread.
/// </summary>
internal sealed class BundleRequest : IDisposable
{
    public enum Outcome
    {
        Pending,
        Unpacked,

        /// <summary>There is nothing at the address.</summary>
        NotFound,

        /// <summary>Something arrived, but it is not the bundle.</summary>
        Damaged,

        /// <summary>The network or the server failed, and may recover.</summary>
        Interrupted,
    }

    private readonly BundleCache _cache = BundleCache.OfUser;
    private readonly string _name;
    private readonly string _url;
    private readonly Hash128 _hash;
    private WebRequest? _transfer;
    private bool _isDisposed;

    /// <param name="received">What an interrupted attempt got; only the rest is asked for.</param>
    public BundleRequest(string name, string url, Hash128 hash, byte[] received)
    {
        _name = name;
        _url = url;
        _hash = hash;
        Received = received;
        if (IsCacheable && _cache.Holds(name, hash))
            Runtime.Work.Run(_ => FromResult(_cache.Unpack(name, hash)), OnCacheRead);
        else
            Transfer();
    }

    public Outcome Result { get; private set; }
    public bool IsDone => Result != Outcome.Pending;
    public Dictionary<string, byte[]>? Files { get; private set; }
    public string? Error { get; private set; }

    /// <summary>The beginning of the archive, for the next attempt to go on from.</summary>
    public byte[] Received { get; private set; }

    public long BytesDownloaded => _transfer?.BytesReceived ?? 0;

    public float Progress
    {
        get
        {
            if (Result == Outcome.Unpacked)
                return 1;
            if (IsDone || _transfer is not { Progress: > 0 and var ofRest, BytesReceived: > 0 and var bytes })
                return 0;
            return Math.Min(1, (Received.Length + bytes) / (Received.Length + bytes / ofRest));
        }
    }

    // Without a hash, nothing would tell a stale copy, or the halves of two different archives, from the right one.
    private bool IsCacheable => _hash.IsValid && !IsLocal(_url);

    // Only a server can recover. A file that cannot be read, or an address that is none, stays as it is.
    private bool IsOnAServer => Uri.TryCreate(_url, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";

    public static bool IsLocal(string? url) => url?.StartsWith("file:", StringComparison.Ordinal) == true;

    public void Dispose()
    {
        _isDisposed = true;
        _transfer?.Dispose();
    }

    private void OnCacheRead(Dictionary<string, byte[]>? files)
    {
        if (files is not null)
            (Files, Result) = (files, Outcome.Unpacked);
        else if (!_isDisposed)
            Transfer();
    }

    private void Transfer()
    {
        _transfer = new WebRequest(HttpMethod.Get, _url) { MaxBytes = BundleArchive.MaxBytes };
        if (Received.Length > 0)
            _transfer.Headers["Range"] = $"bytes={Received.Length}-";
        _transfer.Send(OnTransferred);
    }

    private void OnTransferred(WebRequest reply)
    {
        var status = (HttpStatusCode)reply.Status;
        var archive = status switch
        {
            HttpStatusCode.OK => reply.Bytes,
            HttpStatusCode.PartialContent => [.. Received, .. reply.Bytes],
            HttpStatusCode.RequestedRangeNotSatisfiable => [],
            _ => Received,
        };

        if (archive.Length > BundleArchive.MaxBytes)
            Fail(Outcome.Damaged, $"it is larger than {BundleArchive.MaxBytes >> 20} MB");
        else if (reply.Error is null)
            Runtime.Work.Run(_ => FromResult(Unpack(archive)), OnUnpacked);
        else if (status == HttpStatusCode.NotFound || !IsOnAServer)
            Fail(Outcome.NotFound, reply.Error);
        else
            Fail(Outcome.Interrupted, reply.Error, received: IsCacheable ? archive : []);
    }

    private (Dictionary<string, byte[]>? Files, string? Fault) Unpack(byte[] archive)
    {
        try
        {
            var files = BundleArchive.Unpack(archive, _hash);
            if (IsCacheable)
                _cache.Store(_name, _hash, archive);
            return (files, null);
        }
        catch (InvalidDataException problem)
        {
            return (null, problem.Message);
        }
    }

    private void OnUnpacked((Dictionary<string, byte[]>? Files, string? Fault) unpacked)
    {
        if (unpacked.Fault is not null)
            Fail(Outcome.Damaged, unpacked.Fault);
        else
            (Files, Result) = (unpacked.Files, Outcome.Unpacked);
    }

    private void Fail(Outcome outcome, string error, byte[]? received = null)
    {
        Result = outcome;
        Error = error;
        Received = received ?? [];
    }
}
