using Microsoft.Data.Sqlite;

namespace Backend.Storage;

/// <summary>Runs SQL. It only takes interpolated strings, and every hole in one becomes a parameter.</summary>
internal sealed class Transaction(Func<FormattableString, SqliteCommand> prepare)
{
    /// <summary>
    /// Raised once the changes are certain, for what must not be seen outside before, such as a realtime message.
    /// </summary>
    public event Action? Committed;

    /// <summary>Whether it is to be rolled back even though its work succeeds.</summary>
    public bool IsDiscarded { get; set; }

    /// <summary>Returns how many rows it has changed.</summary>
    public int Execute(FormattableString sql) => prepare(sql).ExecuteNonQuery();

    /// <summary>The first column of the first row; null when there is no row.</summary>
    public T? Value<T>(FormattableString sql) => prepare(sql).ExecuteScalar() is T value ? value : default;

    public List<T> Query<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using var reader = prepare(sql).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    public void AnnounceCommit() => (IsDiscarded ? null : Committed)?.Invoke();
}
