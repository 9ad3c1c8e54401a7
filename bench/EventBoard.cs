using System.Text.Json.Nodes;
using Backend;
using BenchmarkDotNet.Attributes;
using Microsoft.Data.Sqlite;

namespace Bench;

/// <summary>
/// The request that opens an event's standings: the first 200 rows and the player's own, which lies far down. A board of 10,000
/// accounts may take ten times as long as one of 40.
/// </summary>
[MemoryDiagnoser]
public class EventBoard
{
    private const string SmallBoard = "regatta_1";
    private const string LargeBoard = "regatta_2";

    private readonly HttpClient _http = new(new SocketsHttpHandler { UseProxy = false });
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("varrow-bench-");
    private LocalBackend _backend = null!;

    [GlobalSetup]
    public async Task Start()
    {
        _backend = await LocalBackend.StartAsync(new BackendOptions { DataFolder = _folder.FullName });
        _http.BaseAddress = _backend.Address;
        using var guest = new FormUrlEncodedContent([new("grant_type", "guest")]);
        using var tokens = await _http.PostAsync("basic/auth/token", guest);
        var token = (string)JsonNode.Parse(await tokens.Content.ReadAsStringAsync())!["access_token"]!;
        _http.DefaultRequestHeaders.Authorization = new("Bearer", token);

        // Written straight into the database: ten thousand entries by request would take minutes.
        using var database = new SqliteConnection($"Data Source={Path.Combine(_folder.FullName, "backend.db")};Pooling=false");
        database.Open();
        using var fill = database.CreateCommand();
        fill.CommandText = $"""
            WITH RECURSIVE numbers(id) AS (SELECT 1 UNION ALL SELECT id + 1 FROM numbers WHERE id < 10000)
            INSERT OR IGNORE INTO accounts (id, language) SELECT id, 'EN' FROM numbers;
            INSERT INTO stats SELECT id, 'game.public', 'alias', 'Player ' || id FROM accounts;
            INSERT INTO race_scores
                SELECT '{LargeBoard}', id, id * 7919 % 10007 * 1e13, id * 104729 % 997 * 1e8, 1.3e6, id FROM accounts;
            INSERT INTO race_scores SELECT '{SmallBoard}', account, score, rate, 7e5, entered
                FROM race_scores WHERE account <= 40
            """;
        fill.ExecuteNonQuery();
    }

    [GlobalCleanup]
    public async Task Stop()
    {
        _http.Dispose();
        await _backend.DisposeAsync();
        _folder.Delete(recursive: true);
    }

    [Benchmark(Baseline = true)]
    public Task<byte[]> FortyAccounts() => View(SmallBoard);

    [Benchmark]
    public Task<byte[]> TenThousandAccounts() => View(LargeBoard);

    private Task<byte[]> View(string board) =>
        _http.GetByteArrayAsync($"object/leaderboards/{board}/view?from=0&max=200&outlier=1");
}
