using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;

namespace Play.Tests;

/// <summary>
/// A line to the backend on which nothing that may change something gets through at once: the request is lost first, then the
/// reply. The third attempt is answered.
/// </summary>
public sealed class LossyLine(string backend) : Gateway(backend)
{
    private readonly ConcurrentDictionary<string, int> _attempts = [];

    /// <summary>Method and path of whatever has got through in the end, and the status of the answer.</summary>
    public ConcurrentQueue<(string Request, int Status)> Answered { get; } = [];

    /// <summary>
    /// No reply comes back at all to the requests whose path contains this, although all but the first attempts arrive.
    /// </summary>
    public string? Mute { get; set; }

    /// <summary>The realtime channel goes straight to the backend.</summary>
    protected override void AnswerUpgrade(HttpRequest request) => PassUpgradeOn(request);

    protected override async Task<(int Status, string Body)> AnswerAsync(Call call)
    {
        // Signing in is tried again as a whole, under a new id.
        var path = call.Url.Split('?')[0];
        if (call.Method == "GET" || path is "/basic/auth/token" || !call.Headers.TryGetValue("X-Request-Id", out var id))
            return await PassOnAsync(call);

        var attempt = _attempts.AddOrUpdate(id, 1, (_, earlier) => earlier + 1);
        if (attempt == 1)
            return (Broken, "");

        var reply = await PassOnAsync(call);
        if (attempt == 2 || (Mute is { } part && path.Contains(part)))
            return (Broken, "");

        Answered.Enqueue(($"{call.Method} {path}", reply.Status));
        return reply;
    }
}
