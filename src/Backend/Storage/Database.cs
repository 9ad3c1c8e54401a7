using Microsoft.Data.Sqlite;

namespace Backend.Storage;

/// <summary>
/// The one SQLite file. Transactions run one after another: they take a fraction of a millisecond, and nothing that
/// happens inside one needs a lock of its own.
/// </summary>
internal sealed class Database : IDisposable
{
    private readonly Lock _gate = new();
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _prepared = [];

    public Database(string folder)
    {
        var path = Path.Combine(folder, "backend.db");
        if (!File.Exists(path))
            PrivateFile.Open(path, FileMode.OpenOrCreate).Dispose();

        var settings = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true };
        _connection = new SqliteConnection(settings.ToString());
        _connection.Open();

        // A commit survives the death of the process. A power cut may take the last ones back, but only as wholes.
        Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");

        // What a player has deleted must not stay readable in the file's free pages.
        Run("PRAGMA secure_delete = ON");
        Transact(Migrate);
    }

    /// <summary>Commits when <paramref name="work"/> returns and rolls back when it throws.</summary>
    public T Transact<T>(Func<Transaction, T> work)
    {
        lock (_gate)
        {
            var transaction = new Transaction(Prepare);
            T result;
            transaction.Execute($"BEGIN IMMEDIATE");
            try
            {
                result = work(transaction);
                transaction.Execute($"COMMIT");
            }
            catch
            {
                RollBack(transaction);
                throw;
            }

            transaction.AnnounceCommit();
            return result;
        }
    }

    public void Transact(Action<Transaction> work) => Transact(transaction =>
    {
        work(transaction);
        return true;
    });

    /// <summary>Does the work and takes it back.</summary>
    public void Rehearse(Action<Transaction> work)
    {
        lock (_gate)
        {
            var transaction = new Transaction(Prepare);
            transaction.Execute($"BEGIN IMMEDIATE");
            try
            {
                work(transaction);
            }
            finally
            {
                RollBack(transaction);
            }
        }
    }

    public void Dispose()
    {
        lock (_gate)
            _connection.Dispose();
    }

    private void RollBack(Transaction transaction)
    {
        // After some failures, a full disk among them, SQLite has rolled back by itself.
        if (SQLitePCL.raw.sqlite3_get_autocommit(_connection.Handle) == 0)
            transaction.Execute($"ROLLBACK");
    }

    private void Migrate(Transaction transaction)
    {
        var version = transaction.Query($"PRAGMA user_version", row => row.GetInt32(0)).Single();
        if (version > Schema.Steps.Count)
            throw new InvalidDataException($"{_connection.DataSource} was written by a newer version of the game.");

        foreach (var step in Schema.Steps.Skip(version))
            Run($"{step}; PRAGMA user_version = {++version}");
    }

    private void Run(string script)
    {
        using var command = new SqliteCommand(script, _connection);
        command.ExecuteNonQuery();
    }

    private SqliteCommand Prepare(FormattableString sql)
    {
        if (!_prepared.TryGetValue(sql.Format, out var command))
        {
            var names = Enumerable.Range(0, sql.ArgumentCount).Select(index => $"$p{index}").ToArray();
            command = _prepared[sql.Format] = new SqliteCommand(string.Format(sql.Format, names), _connection);
            command.Parameters.AddRange(names.Select(name => new SqliteParameter { ParameterName = name }));
        }

        for (var index = 0; index < sql.ArgumentCount; index++)
            command.Parameters[index].Value = sql.GetArgument(index) ?? DBNull.Value;
        return command;
    }
}
