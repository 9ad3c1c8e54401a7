using Backend.Definitions;
using Backend.GameServer.Events;
using Backend.GameServer.Saves;
using Backend.Platform.Accounts;
using Backend.Platform.Realtime;
using Backend.Storage;

namespace Backend;

/// <summary>What all requests to one running backend share.</summary>
internal sealed class Realm : IDisposable
{
    public Realm(BackendOptions options)
    {
        Options = options;
        Catalog = DefinitionCheck.Load(options.ContentFolder);
        Database = new Database(options.DataFolder);
        Phases = new PhaseWatch(this);
    }

    public BackendOptions Options { get; }

    public Catalog Catalog { get; }

    public Database Database { get; }

    public PlayerStore Players => field ??= new PlayerStore(Catalog);

    public RealtimeHub Realtime { get; } = new();

    public PasswordAttempts PasswordAttempts { get; } = new();

    public PhaseWatch Phases { get; }

    /// <summary>Where new players begin; null outside tests and tools.</summary>
    public HeadStart? HeadStart { get; set; }

    /// <summary>Seconds since 1970, the unit of every time on the wire and on disk.</summary>
    public double Now => (Options.Clock.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds;

    public void Dispose()
    {
        Phases.Dispose();
        Database.Dispose();
    }
}
