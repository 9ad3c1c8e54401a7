namespace Play.Tests;

public sealed class RequestLogTests
{
    private static CancellationToken Cancellation => TestContext.Current.CancellationToken;

    [Fact]
    public async Task Requests_of_the_game_count_and_those_of_the_test_runner_do_not()
    {
        Assert.Equal("1", Environment.GetEnvironmentVariable(TestRunner.OptOut));

        var runner = ExecutionContext.Capture()!;
        using var requests = new RequestLog();
        ExecutionContext.Run(runner, _ => Ask("127.0.0.2").Wait(Cancellation), null);
        await Ask("127.0.0.3");
        await Task.Run(() => Ask("127.0.0.4"), Cancellation);

        Assert.Equal(["127.0.0.3", "127.0.0.4"], requests.Hosts);
    }

    /// <summary>Nobody listens there, but a request counts when it begins.</summary>
    private static async Task Ask(string host)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        await Assert.ThrowsAsync<HttpRequestException>(() => http.GetAsync($"http://{host}:1/", Cancellation));
    }
}
