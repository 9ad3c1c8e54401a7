/*
 * Runs a Kestrel server inside the test process, which a game under test can use as its backend's
 * address. ServeAsync takes each request: an upgrade goes to AnswerUpgrade and is not recorded,
 * while anything else becomes a Call that AnswerAsync queues and then settles from a plan or
 * through PassOnAsync. ServeAsync then turns the resulting status and body into a reply, a silence
 * or a broken connection. The test's thread and the server's threads share the calls and the
 * plans, so both are concurrent collections. Subclasses can replace the upgrade and answer steps.
 */
using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Tests.Shared;

/// <summary>
/// Stands between the game and the real backend. It notes each request and passes it on, unless the test has planned
/// another answer for its path. It carries no WebSocket.
/// </summary>
public class Gateway : IDisposable
{
    /// <summary>As a planned status: no answer ever comes.</summary>
    public const int Silence = 0;

    /// <summary>As a planned status: the connection breaks, in the middle of the body if there is one.</summary>
    public const int Broken = -1;

    /// <summary>
    /// Ignores the machine's proxy settings, so that requests to the backend go straight there.
    /// </summary>
    private static readonly HttpClient Client = new(new SocketsHttpHandler { UseProxy = false });

    private readonly ConcurrentQueue<Call> _calls = [];
    /// <summary>
    /// Keyed by the beginning of a path. A queue stays here once it is used up, and matching
    /// requests then go to the backend.
    /// </summary>
    private readonly ConcurrentDictionary<string, ConcurrentQueue<(int Status, string Body)>> _plans = [];
    private readonly WebApplication _app;

    /// <summary>
    /// Returns only when the server has started, because Address can be read only once the port is
    /// known.
    /// </summary>
    public Gateway(string backend)
    {
        BackendAddress = backend;
        var builder = WebApplication.CreateEmptyBuilder(new());
        // Port 0 lets the system pick a free one, so gateways can run side by side.
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        builder.Services.AddSingleton<IHostLifetime, QuietLifetime>();
        _app = builder.Build();
        _app.Run(ServeAsync);
        // Task.Run keeps the start off the caller's synchronization context, on which the blocking
        // Wait could otherwise deadlock.
        Task.Run(() => _app.StartAsync()).Wait();
    }

    public string Address => _app.Urls.Single();

    protected string BackendAddress { get; }

    /// <summary>The next requests whose path begins like this get the answer.</summary>
    public void Plan(string path, int status, string body = "", int times = 1)
    {
        // Answers for one path line up and are used in order, one per request, so two plans for
        // the same path make a sequence.
        for (var count = 0; count < times; count++)
            _plans.GetOrAdd(path, _ => []).Enqueue((status, body));
    }

    public void DropPlans() => _plans.Clear();

    /// <summary>
    /// Url includes the query, so the prefix may reach into it. The list is a copy that later
    /// requests do not change.
    /// </summary>
    public List<Call> Calls(string path) => [.. _calls.Where(call => call.Url.StartsWith(path, StringComparison.Ordinal))];

    public void Forget() => _calls.Clear();

    /// <summary>
    /// The token is cancelled from the start, so that stopping does not wait for open requests,
    /// such as one held by a planned Silence.
    /// </summary>
    public void Dispose() => Task.Run(async () =>
    {
        await _app.StopAsync(new CancellationToken(canceled: true));
        await _app.DisposeAsync();
    }).Wait();

    private async Task ServeAsync(HttpContext context)
    {
        var request = context.Request;
        if (request.Headers.Upgrade.Count > 0)
        {
            AnswerUpgrade(request);
            return;
        }

        // The body is read to its end before any answer is chosen, so a Call is complete even if
        // the reply is then broken. Header names are looked up without regard to case, as HTTP has
        // it.
        var call = new Call(
            request.Method,
            request.Path + request.QueryString,
            request.Headers.ToDictionary(
                header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase),
            await new StreamReader(request.Body).ReadToEndAsync());
        var (status, body) = await AnswerAsync(call);
        // The delay can end only by cancellation, when the request is aborted. That throws, so
        // Silence never reaches the code below as a status.
        if (status == Silence)
            await Task.Delay(Timeout.Infinite, context.RequestAborted);
        if (status != Broken)
        {
            context.Response.StatusCode = status;
            await context.Response.WriteAsync(body);
        }
        else if (body.Length > 0)
        {
            // Promises more than it sends: a body of 10 ASCII characters announces 20 bytes and
            // delivers 5, so the client sees the reply end too early.
            context.Response.ContentLength = body.Length * 2;
            await context.Response.WriteAsync(body[..(body.Length / 2)]);
        }
        else
        {
            context.Abort();
        }
    }

    protected virtual void AnswerUpgrade(HttpRequest request) =>
        request.HttpContext.Response.StatusCode = StatusCodes.Status501NotImplemented;

    /// <summary>Sends a WebSocket straight to the backend. A redirect loses the headers, so the key moves.</summary>
    protected void PassUpgradeOn(HttpRequest request) => request.HttpContext.Response.Redirect(
        $"{BackendAddress}{request.Path}?auth={Uri.EscapeDataString($"{request.Headers.Authorization}".Split(' ')[^1])}");

    protected virtual async Task<(int Status, string Body)> AnswerAsync(Call call)
    {
        // Noted before the answer is known, so that silent and broken requests are found in Calls
        // too.
        _calls.Enqueue(call);
        // Without a match the default pair has a null Value, which the next line treats like an
        // empty queue. One matching prefix alone is consulted, and dictionaries promise no order,
        // so a test should not rely on overlapping prefixes.
        var plan = _plans.FirstOrDefault(plan => call.Url.StartsWith(plan.Key, StringComparison.Ordinal)).Value;
        return plan?.TryDequeue(out var planned) == true ? planned : await PassOnAsync(call);
    }

    protected async Task<(int Status, string Body)> PassOnAsync(Call call)
    {
        using var request = new HttpRequestMessage(new HttpMethod(call.Method), BackendAddress + call.Url);
        // Removes the text/plain that StringContent sets by itself, so that the backend sees the
        // game's own content type or none.
        request.Content = new StringContent(call.Body) { Headers = { ContentType = null } };
        foreach (var (name, value) in call.Headers)
        {
            // HttpClient keeps content headers, such as Content-Type, apart and refuses them on
            // the request, so these go to the content instead.
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content.Headers.TryAddWithoutValidation(name, value);
        }

        using var reply = await Client.SendAsync(request);
        // Status and text are all that comes back; the backend's reply headers do not reach the
        // game.
        return ((int)reply.StatusCode, await reply.Content.ReadAsStringAsync());
    }

    public sealed record Call(string Method, string Url, Dictionary<string, string> Headers, string Body);

    /// <summary>The default one would swallow the signal that ends a test run.</summary>
    private sealed class QuietLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
