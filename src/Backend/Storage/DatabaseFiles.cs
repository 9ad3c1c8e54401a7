using System.Globalization;

namespace Backend.Storage;

/// <summary>The database in a data folder, and its copy. For use while no backend runs.</summary>
public sealed class DatabaseFiles(string folder)
{
    private static readonly string[] Suffixes = ["", "-wal", "-shm", "-journal"];

    /// <summary>When the copy was made; null if there is none.</summary>
    public DateTime? CopyMadeAt => File.Exists(Copy) ? File.GetLastWriteTime(Copy) : null;

    internal string Folder => folder;

    internal string Main => Path.Combine(folder, "backend.db");

    internal string Copy => Path.Combine(folder, "backend.copy.db");

    /// <summary>The next copy, until it is finished.</summary>
    internal string Draft => Copy + ".draft";

    /// <summary>The databases that have been set aside.</summary>
    internal string[] SetAside =>
        Directory.Exists(SetAsideFolder) ? Directory.GetFiles(SetAsideFolder, "*.db", SearchOption.AllDirectories) : [];

    private string SetAsideFolder => Path.Combine(folder, "set-aside");

    /// <summary>Puts the copy in the database's place. The database is set aside.</summary>
    public void RestoreCopy()
    {
        PutAside(Main);
        File.Copy(Copy, Main);
    }

    /// <summary>Sets the database and its copy aside, so that the next start begins with an empty one.</summary>
    public void StartAnew()
    {
        PutAside(Main);
        PutAside(Copy);
    }

    /// <summary>
    /// Deletes SQLite's log if it belongs to another database. That is so if the files of a game that was quit, which leaves none,
    /// have been copied over those of one that was killed. SQLite would apply whatever log it finds.
    /// </summary>
    internal void DeleteForeignLog()
    {
        // Looked for first: a log that appears after this is that of another backend, which opens the database at the same time.
        var log = Main + "-wal";
        if (!File.Exists(log) || !HasNoLog())
            return;

        File.Delete(log);
        File.Delete(Main + "-shm");
    }

    internal void DeleteDraft()
    {
        try
        {
            Delete(Draft);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // The next copy overwrites it.
        }
    }

    /// <summary>The files of a database that exist: it and what SQLite keeps beside it.</summary>
    internal static IEnumerable<string> PartsOf(string database) =>
        Suffixes.Select(suffix => database + suffix).Where(File.Exists);

    internal static void Delete(string database)
    {
        foreach (var file in PartsOf(database))
            File.Delete(file);
    }

    /// <summary>Whether the database's header says that it has no log, as it does while the database is closed.</summary>
    private bool HasNoLog()
    {
        // See "file format write version" in SQLite's documentation of the header. With a log, it is 2.
        const int VersionOffset = 18, VersionWithoutLog = 1;
        using var file = new FileStream(Main, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        file.Position = VersionOffset;
        return file.ReadByte() == VersionWithoutLog;
    }

    /// <summary>Moves a database into a new numbered folder. Nothing is deleted: somebody may yet repair it.</summary>
    private void PutAside(string database)
    {
        var aside = Enumerable.Range(1, int.MaxValue)
            .Select(number => Path.Combine(SetAsideFolder, number.ToString(CultureInfo.InvariantCulture)))
            .First(path => !Path.Exists(path));
        foreach (var file in PartsOf(database))
            File.Move(file, Path.Combine(Directory.CreateDirectory(aside).FullName, Path.GetFileName(file)));
    }
}
