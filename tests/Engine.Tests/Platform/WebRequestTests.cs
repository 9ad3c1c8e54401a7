/*
 * Tests web requests against a small server on this machine. Serve starts the listener, answers
 * one connection from a background task with the given raw reply, and returns the address to ask.
 * The test then runs the host until the request is done and compares status, text and error.
 * Dispose releases connections that were deliberately left open.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine.Hosting;
using WebRequest = Engine.Platform.WebRequest;

namespace Engine.Tests.Platform;

public sealed class WebRequestTests() : EngineTest(new HeadlessOptions { WaitsForWork = false })
{
    // Port 0 lets the system pick a free one.
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    // Holds a connection open for as long as the test lasts, so that silence is not taken for a
    // hang-up.
    private readonly TaskCompletionSource _testEnded = new();
    // Set by the server's task before it replies, so it is filled once a reply has come in.
    private string _heard = "";

    // Every request here goes to this machine, and would fail if it went by way of the user's proxy.
    static WebRequestTests() => HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");

    [Theory]
    [InlineData("200 OK\r\nContent-Length: 4\r\n\r\nglim", 200, "glim", false)]
    [InlineData("403 Forbidden\r\nContent-Length: 3\r\n\r\nban", 403, "ban", true)]
    [InlineData("200 OK\r\nContent-Length: 9\r\n\r\nhalf", 200, "half", true)]
    [InlineData("nonsense", 0, "", true)]
    public void Every_reply_ends_the_request_on_the_main_thread(string reply, int status, string text, bool isError)
    {
        // Stays 0 if the callback does not run, and then differs from the main thread's number.
        var thread = 0;
        var request = new WebRequest(HttpMethod.Delete, Serve(reply, hangsUp: true))
        {
            Body = [],
            ContentType = "text/plain",
            Headers = { ["X-Lamp"] = "lit" },
        }.Send(_ => thread = Environment.CurrentManagedThreadId);
        Host.RunInRealTimeUntil(() => request.IsDone);

        // A reply cut off after 4 of 9 bytes keeps its status and the text that came, but is an
        // error; one with no readable status line gives 0 and no text.
        Assert.Equal((status, text, isError), (request.Status, request.Text, request.Error is not null));
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
        // The (?s) lets the dots run across line ends. The content type has to be sent although
        // the body is empty.
        Assert.Matches("(?s)^DELETE /.*X-Lamp: lit.*Content-Type: text/plain", _heard);
    }

    [Fact]
    public void A_silent_server_ends_in_a_timeout()
    {
        // The reply "200" has no line end, so the client goes on waiting for the rest of the
        // headers.
        var request = new WebRequest(HttpMethod.Get, Serve("200", hangsUp: false)) { Timeout = TimeSpan.FromMilliseconds(50) }
            .Send();
        Host.RunInRealTimeUntil(() => request.IsDone);
        Assert.Equal((0, "No answer within 0.05 s."), (request.Status, request.Error));
    }

    [Fact]
    public void Progress_is_seen_on_the_way_and_a_cancelled_request_calls_nobody()
    {
        var address = Serve("200 OK\r\nContent-Length: 8\r\n\r\nhalf", hangsUp: false);
        var request = new WebRequest(HttpMethod.Get, address).Send(_ => Log.Error("It was called back."));
        // Four of the eight announced bytes have arrived, which is exactly one half.
        Host.RunInRealTimeUntil(() => request.Progress == 0.5f);
        request.Cancel();
        Assert.True(request is { IsDone: true, Error: not null });
        // Gives a callback that was already on its way the time to arrive and log its error.
        Host.RunInRealTimeUntil(() => Runtime.Work.IsIdle);
    }

    [Fact]
    public void A_file_is_read_like_a_page_and_a_wrong_address_is_an_error()
    {
        var path = Path.Combine(Host.Folders.Data, "a note.txt");
        File.WriteAllText(path, "glim");
        // The space in the name is escaped in the address and has to be read back. A file that is
        // absent counts as 404, while "::" is no address at all and has status 0.
        WebRequest[] requests =
            [WebRequest.Get(new Uri(path).AbsoluteUri), WebRequest.Get(new Uri(path + "x").AbsoluteUri), WebRequest.Get("::")];
        Runtime.Work.Finish(TimeSpan.FromMinutes(1));
        Assert.Equal([(200, "glim", false), (404, "", true), (0, "", true)],
            requests.Select(done => (done.Status, done.Text, done.Error is not null)));
    }

    public override void Dispose()
    {
        // Comes first, so that waiting server tasks can finish and close their sockets.
        _testEnded.SetResult();
        _server.Dispose();
        base.Dispose();
    }

    private string Serve(string reply, bool hangsUp)
    {
        // The real port is known after this call, and the address returned below needs it.
        _server.Start();
        _ = Task.Run(async () =>
        {
            using var client = await _server.AcceptSocketAsync();
            var request = new byte[4096];
            _heard = Encoding.ASCII.GetString(request, 0, await client.ReceiveAsync(request));
            await client.SendAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {reply}"));
            // Without this wait the socket is closed as soon as the reply is sent, which cuts
            // short a reply that promised more.
            if (!hangsUp)
                await _testEnded.Task;
        });
        return $"http://{_server.LocalEndpoint}/";
    }
}
