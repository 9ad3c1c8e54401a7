using Microsoft.Data.Sqlite;

namespace Backend.Storage;

/// <summary>The database cannot be read or written. The message names the cause and the folder.</summary>
public sealed class StorageException(string folder, string cause, bool isDamage) : IOException($"{cause} ({folder})")
{
    private const int ReadOnly = 8, InputOutput = 10, Corrupt = 11, Full = 13, CannotOpen = 14, NotADatabase = 26;

    public string Folder => folder;

    public string Cause => cause;

    /// <summary>Whether the file's content is at fault, and not the disk or the rights.</summary>
    public bool IsDamage => isDamage;

    /// <summary>Null for a failure that is the code's own mistake, such as a broken constraint.</summary>
    internal static StorageException? From(SqliteException failure, string folder) => failure.SqliteErrorCode switch
    {
        Corrupt or NotADatabase => new(folder, "The database is damaged.", isDamage: true),
        Full => new(folder, "The disk is full.", isDamage: false),
        ReadOnly or CannotOpen => new(folder, "The database may not be written.", isDamage: false),
        InputOutput => new(folder, "The disk is full or reports an error.", isDamage: false),
        _ => null,
    };
}
