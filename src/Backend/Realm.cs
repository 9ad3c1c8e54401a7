using Backend.Definitions;
using Backend.GameServer;
using Backend.GameServer.Events;
using Backend.GameServer.Saves;
using Backend.Platform.Accounts;
using Backend.Platform.Realtime;
using Backend.Storage;
using Microsoft.Data.Sqlite;

namespace Backend;

/// <summary>What all requests to one running backend share.</summary>
internal sealed class Realm : IDisposable
{
    private const double SecondsBetweenNotesOfTime = 1;

    /// <summary>The year 3000, to which nobody sets a computer.</summary>
    private const double LatestTime = 32_503_680_000;

    private double _timeNoted;

    public Realm(BackendOptions options)
    {
        Options = options;
        Clock = options.Clock as GameClock ?? new GameClock(options.Clock);
        Catalog = DefinitionCheck.Load(options.ContentFolder);
        Database = new Database(options.DataFolder);
        try
        {
            Database.Transact(LookForDamagedSaves);
            Clock.Resume(Database.Transact(ReadTime));
        }
        catch
        {
            // The player may want to replace the file.
            Database.Dispose();
            throw;
        }

        Copy = new SafetyCopy(this);
        Phases = new PhaseWatch(this);
    }

    public BackendOptions Options { get; }

    public GameClock Clock { get; }

    /// <summary>Whether the client goes by the same <see cref="Clock"/>, and need not be told the time.</summary>
    public bool SharesClock => Options.Clock is GameClock;

    public Catalog Catalog { get; }

    public Database Database { get; }

    public SafetyCopy Copy { get; }

    public PlayerStore Players => field ??= new PlayerStore(Catalog);

    public RealtimeHub Realtime { get; } = new();

    public PasswordAttempts PasswordAttempts { get; } = new();

    public PhaseWatch Phases { get; }

    /// <summary>Where new players begin; null outside tests and tools.</summary>
    public HeadStart? HeadStart { get; set; }

    /// <summary>Seconds since 1970, the unit of every time on the wire and on disk.</summary>
    /// <remarks>No two readings are the same. What belongs together needs one, such as <see cref="Turn.Now"/>.</remarks>
    public double Now => Seconds(Clock.GetUtcNow());

    /// <summary>Stores the time, from which the next start goes on. It is called with each change of a player.</summary>
    public void NoteTime(Transaction db)
    {
        var now = Now;
        if (now - _timeNoted < SecondsBetweenNotesOfTime)
            return;

        WriteTime(db);
        db.Committed += () => _timeNoted = now;
    }

    public void Dispose()
    {
        Phases.Dispose();
        try
        {
            Database.Transact(WriteTime);
        }
        catch (StorageException)
        {
            // Then the next start goes on from the last change of a player.
        }

        Database.Dispose();
    }

    private static double Seconds(DateTimeOffset time) => (time - DateTimeOffset.UnixEpoch).TotalSeconds;

    private SavedTime? ReadTime(Transaction db)
    {
        return db.Query($"SELECT now, date, boot, uptime FROM clock", Read).SingleOrDefault();

        SavedTime Read(SqliteDataReader row) => new(
            DateTimeOffset.UnixEpoch.AddSeconds(Sound(row, 0)),
            DateTimeOffset.UnixEpoch.AddSeconds(Sound(row, 1)),
            row.IsDBNull(2) ? null : new Uptime(row.GetString(2), TimeSpan.FromSeconds(Sound(row, 3))));

        double Sound(SqliteDataReader row, int column) =>
            !row.IsDBNull(column) && row.GetDouble(column) is var seconds && Math.Abs(seconds) < LatestTime
                ? seconds
                : throw new StorageException(Options.DataFolder, "The stored time is damaged.", isDamage: true);
    }

    private void WriteTime(Transaction db)
    {
        var (now, date, uptime) = Clock.Save();
        db.Execute($"""
            REPLACE INTO clock VALUES (1, {Seconds(now)}, {Seconds(date)}, {uptime?.Boot}, {uptime?.Length.TotalSeconds})
            """);
    }

    /// <exception cref="StorageException">The save of whoever played last is damaged, and they can be asked.</exception>
    private void LookForDamagedSaves(Transaction db)
    {
        var damaged = Players.FindDamaged(db);
        if (!Options.IsShared && Account.LastPlayed(db) is { } owner && damaged.Contains(owner))
            throw new StorageException(Options.DataFolder, "The saved game is damaged.", isDamage: true);
        if (Options.IsShared && damaged.Count > 0)
            Options.OnFault(new InvalidDataException($"These players' saves are damaged: {string.Join(", ", damaged)}."));
    }
}
