namespace Engine.Platform;

/// <summary>Replaces files in one step: a crash, or a reader who comes too early, finds the old content or the new.</summary>
public static class AtomicFile
{
    /// <summary>Writes a file that can be made again: a power cut may leave it empty.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content) =>
        File.Move(WriteDraft(path, content, isPrecious: false), path, overwrite: true);

    /// <summary>Writes a file that only the user may read, and waits until its content is on the disk.</summary>
    /// <param name="previous">Where the file that is replaced is kept, if anywhere.</param>
    public static void WriteDurably(string path, ReadOnlySpan<byte> content, string? previous = null)
    {
        var draft = WriteDraft(path, content, isPrecious: true);
        if (previous is not null && File.Exists(path))
            File.Replace(draft, path, previous);
        else
            File.Move(draft, path, overwrite: true);
    }

    /// <summary>Renames a file, if there is one, to the first free of NAME.damaged, NAME.damaged2 and so on.</summary>
    public static void SetAside(string path)
    {
        if (File.Exists(path))
            File.Move(path, FreeName(path + ".damaged"));
    }

    internal static string FreeName(string path) => Enumerable.Range(1, int.MaxValue)
        .Select(number => number == 1 ? path : FormattableString.Invariant($"{path}{number}"))
        .First(name => !Path.Exists(name));

    private static string WriteDraft(string path, ReadOnlySpan<byte> content, bool isPrecious)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isPrecious && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;

        var draft = path + ".draft";
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = new FileStream(draft, options);
        file.Write(content);
        file.Flush(flushToDisk: isPrecious);
        return draft;
    }
}
