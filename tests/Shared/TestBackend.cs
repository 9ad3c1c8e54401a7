using System.Collections.Concurrent;
using Backend;

namespace Tests.Shared;

/// <summary>The real backend for a test that cannot await. It can be stopped, and started again on the same data.</summary>
public sealed class TestBackend(BackendOptions options)
{
    private readonly ConcurrentQueue<Exception> _faults = [];

    /// <summary>The one that was started last.</summary>
    public LocalBackend Server { get; private set; } = null!;

    /// <summary>What has gone wrong inside it, over all its starts. A refusal is no fault.</summary>
    public IEnumerable<Exception> Faults => _faults;

    /// <summary>A second start takes the port of the first, so that a client that is still running finds it again.</summary>
    public void Start() => Server = LocalBackend
        .StartAsync(options with { Port = Server?.Address.Port ?? 0, OnFault = _faults.Enqueue })
        .GetAwaiter().GetResult();

    public void Stop() => Server.DisposeAsync().AsTask().GetAwaiter().GetResult();
}
