using System.Collections.Concurrent;
using System.Diagnostics.Tracing;

namespace Play.Tests;

/// <summary>
/// The web requests that a played game sends, and to which hosts, whichever of its libraries does. What the test runner sends
/// on its own account does not count: a request belongs to the log in whose <see cref="ExecutionContext"/> it begins.
/// </summary>
internal sealed class RequestLog : EventListener
{
    private static readonly AsyncLocal<RequestLog?> Current = new();

    private readonly ConcurrentDictionary<string, bool> _hosts = [];

    private readonly ConcurrentQueue<string> _paths = [];

    public RequestLog() => Current.Value = this;

    /// <summary>The paths of the requests, in the order in which they were sent.</summary>
    public IReadOnlyCollection<string> Paths => _paths;

    public IEnumerable<string> Hosts => _hosts.Keys.Order();

    protected override void OnEventSourceCreated(EventSource source)
    {
        if (source.Name == "System.Net.Http")
            EnableEvents(source, EventLevel.Informational);
    }

    protected override void OnEventWritten(EventWrittenEventArgs written)
    {
        if (Current.Value == this && written is { EventName: "RequestStart", Payload: [_, string host, _, string path, ..] })
        {
            _hosts[host] = true;
            _paths.Enqueue(path);
        }
    }
}
