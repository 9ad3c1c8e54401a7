using System.Text;
using System.Text.Json.Nodes;
using Backend;
using BenchmarkDotNet.Attributes;

namespace Bench;

/// <summary>
/// Whole requests over loopback, commit included, against a heartbeat as the least that a request can cost. A batch has the
/// time of three heartbeats, a log-in 50 ms, a batch of 100 commands 10 ms.
/// </summary>
[MemoryDiagnoser]
public class BackendBenchmarks
{
    private readonly HttpClient _http = new(new SocketsHttpHandler { UseProxy = false });
    private BackendOptions _options = null!;
    private LocalBackend _backend = null!;
    private string _token = "";
    private long _content;
    private string _collect = "";
    private long _requests;

    [GlobalSetup]
    public async Task Start()
    {
        _options = new BackendOptions { DataFolder = Directory.CreateTempSubdirectory("varrow-bench-").FullName };
        _backend = await LocalBackend.StartAsync(_options);
        _http.BaseAddress = _backend.Address;
        _token = (string)JsonNode.Parse(await Post("basic/auth/token", "", "grant_type=guest"))!["access_token"]!;

        var content = JsonNode.Parse(await LogIn())![0]!["user"]!["character"]!["main_content"]!;
        _content = (long)content["id"]!;
        var target = $"generator_id={content["generators"]![0]!["id"]} time={_options.Clock.GetUtcNow().ToUnixTimeSeconds()}";
        await Process(Command($"cmd=purchase {target}"));

        // A tiny part of a cycle: whole ones would soon be more than the machine can have made.
        _collect = Command($"cmd=collect {target} client_per_collect=10 client_unit=1 count=1e-7 payout=1e-6");
    }

    [GlobalCleanup]
    public async Task Stop()
    {
        _http.Dispose();
        await _backend.DisposeAsync();
        Directory.Delete(_options.DataFolder, recursive: true);
    }

    [Benchmark(Baseline = true)]
    public Task<string> Heartbeat() => Post("basic/session/heartbeat", _token, "");

    [Benchmark]
    public Task<string> LogIn() => _http.GetStringAsync($"game/user?client_api=11&access_token={_token}");

    [Benchmark]
    public Task<string> Batch() => Process(_collect);

    [Benchmark]
    public Task<string> HundredCommands() => Process(string.Concat(Enumerable.Repeat(_collect, 100)));

    [Benchmark]
    public async Task StartAndStop() => await (await LocalBackend.StartAsync(_options)).DisposeAsync();

    private static string Command(string fields) =>
        string.Concat(fields.Split(' ').Select(field => $"commands%5B%5D%5B{field.Replace("=", "%5D=")}&"));

    private Task<string> Process(string commands) => Post(
        "game/idle/process_commands",
        Convert.ToBase64String(Encoding.UTF8.GetBytes(_token)),
        $"{commands}time=0&content_id={_content}&client_api=11");

    private async Task<string> Post(string path, string bearer, string form)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, path);
        request.Headers.TryAddWithoutValidation("Authorization", $"Bearer {bearer}");
        request.Headers.Add("X-Request-Id", $"{++_requests}");
        request.Content = new StringContent(form, null, "application/x-www-form-urlencoded");
        using var response = await _http.SendAsync(request);
        return await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
    }
}
