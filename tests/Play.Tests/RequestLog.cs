using System.Collections.Concurrent;
using System.Diagnostics.Tracing;

namespace Play.Tests;

/// <summary>Notes the hosts to which this process sends web requests, whoever in it does.</summary>
internal sealed class RequestLog : EventListener
{
    private readonly ConcurrentDictionary<string, bool> _hosts = [];

    public IEnumerable<string> Hosts => _hosts.Keys.Order();

    protected override void OnEventSourceCreated(EventSource source)
    {
        if (source.Name == "System.Net.Http")
            EnableEvents(source, EventLevel.Informational);
    }

    protected override void OnEventWritten(EventWrittenEventArgs written)
    {
        if (written is { EventName: "RequestStart", Payload: [_, string host, ..] })
            _hosts[host] = true;
    }
}
