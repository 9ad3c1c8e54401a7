using System.Collections.Concurrent;
using Backend;

namespace Tests.Shared;

/// <summary>The real backend for a test that cannot await. It can be stopped, and started again on the same data.</summary>
public sealed class TestBackend(BackendOptions options)
{
    private readonly ConcurrentQueue<Exception> _faults = [];
    private readonly WireCheck _wire = new();
    private HeadStart _headStart = new();

    /// <summary>The one that was started last.</summary>
    public LocalBackend Server { get; private set; } = null!;

    /// <summary>What the next start uses.</summary>
    public BackendOptions Options { get; set; } = options;

    /// <summary>A second start takes the port of the first, so that a client that is still running finds it again.</summary>
    public void Start()
    {
        Server = LocalBackend
            .StartAsync(Options with { Port = Server?.Address.Port ?? 0, OnFault = _faults.Enqueue })
            .GetAwaiter().GetResult();
        Server.BeginNewPlayers(_headStart);
    }

    /// <summary>Without a call, they begin in the first stage, with tutorials completed and the story seen.</summary>
    public void BeginNewPlayers(HeadStart start) => Server.BeginNewPlayers(_headStart = start);

    /// <summary>Fails the test if the backend had a fault, or sent a key that the client never read.</summary>
    public void Verify()
    {
        _wire.Finish();
        Assert.Empty(_faults);
    }

    public void Stop() => Server.DisposeAsync().AsTask().GetAwaiter().GetResult();
}
