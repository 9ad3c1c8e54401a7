using Microsoft.Data.Sqlite;

namespace Backend.Storage;

/// <summary>
/// The one SQLite file. Transactions run one after another: they take a fraction of a millisecond, and nothing that
/// happens inside one needs a lock of its own.
/// </summary>
internal sealed class Database : IDisposable
{
    private readonly Lock _gate = new();
    private readonly DatabaseFiles _files;
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _prepared = [];

    /// <exception cref="StorageException"/>
    public Database(string folder)
    {
        _files = new DatabaseFiles(folder);
        if (new FileInfo(_files.Main) is not { Exists: true, Length: > 0 } && _files.CopyMadeAt is not null)
            throw new StorageException(folder, "The database is missing or empty.", isDamage: true);

        _connection = Connect(_files.Main);
        try
        {
            Open();
        }
        catch (Exception problem)
        {
            _connection.Dispose();
            if (problem is SqliteException failure && StorageException.From(failure, folder) is { } trouble)
                throw trouble;
            if (problem is UnauthorizedAccessException or (IOException and not StorageException))
                throw new StorageException(folder, problem.Message, isDamage: false);
            throw;
        }
    }

    /// <summary>Commits when <paramref name="work"/> returns and rolls back when it throws.</summary>
    public T Transact<T>(Func<Transaction, T> work)
    {
        lock (_gate)
        {
            var transaction = new Transaction(Prepare);
            T result;
            try
            {
                transaction.Execute($"BEGIN IMMEDIATE");
                result = work(transaction);
                if (transaction.IsDiscarded)
                    RollBack(transaction);
                else
                    transaction.Execute($"COMMIT");
            }
            catch (Exception problem)
            {
                RollBack(transaction);
                if (problem is SqliteException failure && StorageException.From(failure, _files.Folder) is { } trouble)
                    throw trouble;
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

    /// <summary>Replaces the copy. Call it outside a transaction.</summary>
    /// <param name="findDamaged">Finds the accounts whose saves are damaged. The copy keeps what it has of theirs.</param>
    public void RenewCopy(Func<Transaction, List<long>> findDamaged)
    {
        lock (_gate)
        {
            var draft = _files.Draft;
            try
            {
                PrivateFile.Open(draft, FileMode.Create).Dispose();
                Prepare($"VACUUM INTO {draft}").ExecuteNonQuery();
                if (Transact(findDamaged) is { Count: > 0 } damaged && File.Exists(_files.Copy))
                    KeepSaves(damaged, draft);
                File.Move(draft, _files.Copy, overwrite: true);
            }
            catch (Exception problem) when (problem is SqliteException or IOException or UnauthorizedAccessException)
            {
                // The older copy stays. If the disk is in trouble, the next write says so.
                _files.DeleteDraft();
            }
        }
    }

    /// <summary>
    /// Moves the changes that lie in SQLite's log into the database, and empties the log: what has been deleted stays readable
    /// there until then. Call it outside a transaction.
    /// </summary>
    public void EmptyLog()
    {
        lock (_gate)
            Run("PRAGMA wal_checkpoint(TRUNCATE)");
    }

    /// <inheritdoc cref="SetAside.Erase"/>
    public void EraseFromSetAside(string? email, IReadOnlyCollection<byte[]> tokens, Action<Exception> onFault) =>
        SetAside.Erase(_files, email, tokens, onFault);

    public void Dispose()
    {
        lock (_gate)
        {
            EndLog();
            _connection.Dispose();
        }
    }

    internal static SqliteConnection Connect(string path) =>
        new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true }.ToString());

    private void Open()
    {
        // If the last run was killed while it made a copy, the draft may be what fills the disk.
        _files.DeleteDraft();
        if (!File.Exists(_files.Main))
            PrivateFile.Open(_files.Main, FileMode.OpenOrCreate).Dispose();
        _files.DeleteForeignLog();
        _connection.Open();

        // A commit survives the death of the process. A power cut may take the last ones back, but only as wholes.
        Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");

        // What a player has deleted must not stay readable in the file's free pages.
        Run("PRAGMA secure_delete = ON");
        Transact(transaction =>
        {
            if (transaction.Value<string>($"PRAGMA quick_check(1)") != "ok")
                throw new StorageException(_files.Folder, "The database is damaged.", isDamage: true);
            Migrate(transaction);
        });

        // If the last run was killed, what it had deleted may still be there.
        EmptyLog();
    }

    /// <summary>
    /// Moves everything from SQLite's log into the database, which then says that it has none. By that
    /// <see cref="DatabaseFiles.DeleteForeignLog"/> can tell the log of another database.
    /// </summary>
    private void EndLog()
    {
        try
        {
            using var command = new SqliteCommand("PRAGMA journal_mode = DELETE", _connection) { CommandTimeout = 1 };
            command.ExecuteNonQuery();
        }
        catch (SqliteException)
        {
            // The disk is full, or another backend still uses the database. Then the log stays, and is its own.
        }
    }

    /// <summary>Takes the saves of these accounts from the present copy over into the next.</summary>
    private void KeepSaves(IEnumerable<long> accounts, string draft)
    {
        using var connection = Connect(draft);
        connection.Open();
        using var command = new SqliteCommand($"""
            ATTACH $copy AS copy;
            UPDATE players SET state = kept.state, format = kept.format, definitions = kept.definitions
            FROM copy.players AS kept
            WHERE players.account = kept.account AND players.account IN ({string.Join(',', accounts)})
            """, connection);
        command.Parameters.AddWithValue("$copy", _files.Copy);
        command.ExecuteNonQuery();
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

        var tables = transaction.Query($"SELECT name FROM sqlite_schema", row => row.GetString(0));
        if (Schema.TablesAfter(version).Except(tables).Any())
            throw new StorageException(_files.Folder, "The database lacks a table.", isDamage: true);

        foreach (var step in Schema.Steps.Skip(version))
            Run(step);

        // Written at every start, so that a database that cannot be written is found now and not in the middle of play.
        Run($"PRAGMA user_version = {Schema.Steps.Count}");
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
