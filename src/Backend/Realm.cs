using Backend.Definitions;
using Backend.GameServer.Saves;
using Backend.Platform.Accounts;
using Backend.Platform.Realtime;
using Backend.Storage;

namespace Backend;

/// <summary>What all requests to one running backend share.</summary>
internal sealed class Realm(BackendOptions options) : IDisposable
{
    public BackendOptions Options => options;

    public Catalog Catalog { get; } = DefinitionCheck.Load(options.ContentFolder);

    public Database Database { get; } = new(options.DataFolder);

    public PlayerStore Players => field ??= new PlayerStore(Catalog);

    public RealtimeHub Realtime { get; } = new();

    public PasswordAttempts PasswordAttempts { get; } = new();

    /// <summary>Where new players begin; null outside tests and tools.</summary>
    public HeadStart? HeadStart { get; set; }

    /// <summary>Seconds since 1970, the unit of every time on the wire and on disk.</summary>
    public double Now => (options.Clock.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds;

    public void Dispose() => Database.Dispose();
}
