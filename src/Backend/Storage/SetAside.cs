using System.Text;
using Microsoft.Data.Sqlite;

namespace Backend.Storage;

/// <summary>
/// Deletes a player from the databases that <see cref="DatabaseFiles"/> has set aside. Those are damaged, and may be from before
/// a new beginning, when the ids meant others: a player is found by the address and the tokens.
/// </summary>
internal static class SetAside
{
    /// <param name="tokens">The digests of the player's tokens.</param>
    /// <param name="onFault">Hears of each database that the player may still be in, because it cannot be read or changed.</param>
    public static void Erase(
        DatabaseFiles files, string? email, IReadOnlyCollection<byte[]> tokens, Action<Exception> onFault)
    {
        byte[][] traces = email is null ? [.. tokens] : [.. tokens, Encoding.UTF8.GetBytes(email)];
        foreach (var database in files.SetAside)
        {
            try
            {
                if (!HasTrace(database, traces))
                    continue;

                // Whoever wants to be gone goes before whoever may want to repair the file.
                TryDelete(database, email, tokens);
                if (HasTrace(database, traces))
                    DatabaseFiles.Delete(database);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                // Not thrown: the account itself must be deleted all the same.
                onFault(new IOException($"Somebody who was deleted may still be in {database}: {problem.Message}", problem));
            }
        }
    }

    private static bool HasTrace(string database, byte[][] traces) => DatabaseFiles.PartsOf(database)
        .Select(File.ReadAllBytes)
        .Any(bytes => Array.Exists(traces, trace => bytes.AsSpan().IndexOf(trace) >= 0));

    private static void TryDelete(string database, string? email, IReadOnlyCollection<byte[]> tokens)
    {
        try
        {
            using var db = Database.Connect(database);
            db.Open();
            using var command = new SqliteCommand("""
                PRAGMA secure_delete = ON;
                DELETE FROM accounts
                WHERE email = $email OR id IN (SELECT account FROM secrets WHERE instr($tokens, hex(digest)) > 0)
                """, db);
            command.Parameters.AddWithValue("$email", (object?)email ?? DBNull.Value);
            command.Parameters.AddWithValue("$tokens", string.Join(' ', tokens.Select(Convert.ToHexString)));
            command.ExecuteNonQuery();
        }
        catch (SqliteException)
        {
            // Too damaged to delete from.
        }
    }
}
