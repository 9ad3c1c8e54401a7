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
