using System.Collections.Concurrent;

namespace Backend.Tests.Support;

/// <summary>Gives each test a real backend in a folder of its own, on a clock that moves only when it is told to.</summary>
public abstract class BackendTest : IAsyncLifetime
{
    private readonly ConcurrentQueue<Exception> _faults = [];
    private readonly List<Client> _clients = [];
    private GameClock? _gameClock;
    private LocalBackend? _backend;

    protected static CancellationToken Cancellation => TestContext.Current.CancellationToken;

    protected string Folder { get; } = Directory.CreateTempSubdirectory("varrow-backend-").FullName;

    protected string DataFolder => Path.Combine(Folder, "data");

    /// <summary>The computer's clock. The game goes by its own, which is the same until this one is set back.</summary>
    protected ManualClock Clock { get; } = new();

    protected double GameTime => (_gameClock!.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds;

    protected LocalBackend Backend => _backend!;

    public async ValueTask InitializeAsync() => await Restart();

    public async ValueTask DisposeAsync()
    {
        _clients.ForEach(client => client.Dispose());
        await Backend.DisposeAsync();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
        Assert.Empty(_faults);
    }

    protected async Task Restart(Func<BackendOptions, BackendOptions>? change = null)
    {
        if (_backend is not null)
            await _backend.DisposeAsync();

        _gameClock = new GameClock(Clock);
        var options = new BackendOptions { DataFolder = DataFolder, Clock = _gameClock, OnFault = _faults.Enqueue };
        _backend = await LocalBackend.StartAsync(change?.Invoke(options) ?? options);
    }

    /// <summary>The messages of the backend's faults so far, which thereby count as expected.</summary>
    protected List<string> TakeFaults()
    {
        var messages = _faults.Select(fault => fault.Message).ToList();
        _faults.Clear();
        return messages;
    }

    protected Task OpenAllAds()
    {
        var content = Path.Combine(Folder, "content");
        EditedDefinitions.WriteWithAllAdsOpen(content);
        return Restart(options => options with { ContentFolder = content });
    }

    protected Client Stranger()
    {
        _clients.Add(new Client(() => Backend.Address, Clock));
        return _clients[^1];
    }

    protected async Task<Client> NewPlayer(string language = "EN")
    {
        var client = Stranger();
        await client.SignUp(language);
        await client.LogIn();
        return client;
    }

    /// <summary>A player in the middle of the game. Later players of this backend begin there too.</summary>
    protected Task<Client> NewPlayer(HeadStart start)
    {
        Backend.BeginNewPlayers(start);
        return NewPlayer();
    }

    /// <summary>A player who has bought the first generator, for 100 of the 300 that one starts with.</summary>
    protected async Task<(Client Client, long Generator)> PlayerWithAGenerator()
    {
        var client = await NewPlayer();
        var generator = client.Generators[0].Id;
        await client.Process(Purchase(generator, Clock.Now)).Ok();
        return (client, generator);
    }

    /// <summary>A content folder for a restart, with one piece of the definitions replaced.</summary>
    protected string EditedContent(string file, string text, string replacement)
    {
        var content = Path.Combine(Folder, "content");
        EditedDefinitions.Write(content, file, text, replacement);
        return content;
    }
}
