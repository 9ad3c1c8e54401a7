using Game.Bundles;

namespace BundlePacker;

/// <summary>The authored files of one bundle: for each path inside the bundle, the file on disk.</summary>
internal sealed record BundleSource(string Name, string Place, IReadOnlyDictionary<string, string> Files)
{
    /// <summary>Every folder in "bundles" is a bundle, and so is every table in "languages", under its own name.</summary>
    public static List<BundleSource> FindAll(string content)
    {
        var folders = EntriesOf(Path.Combine(content, "bundles")).Where(Directory.Exists).Select(FromFolder);
        var tables = EntriesOf(Path.Combine(content, "languages"), "language_*").Where(File.Exists).Select(FromFile);
        var bundles = folders.Concat(tables).OrderBy(bundle => bundle.Name, StringComparer.Ordinal).ToList();

        // Ignoring case, because some file systems do.
        var names = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, place, _) in bundles)
        {
            if (!BundleFormat.IsValidName(name))
                throw new ContentException(place, $"a name is {BundleFormat.NameRule}, and no variant's; not \"{name}\"");
            if (!names.Add(name))
                throw new ContentException(place, $"there is another bundle named \"{name}\"");
        }
        return bundles;
    }

    private static BundleSource FromFolder(string folder) => new(
        Path.GetFileName(folder),
        folder,
        Directory.EnumerateFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true })
            .Where(IsAuthored)
            .ToDictionary(file => Path.GetRelativePath(folder, file).Replace('\\', '/')));

    private static BundleSource FromFile(string file) =>
        new(Path.GetFileNameWithoutExtension(file), file, new Dictionary<string, string> { [Path.GetFileName(file)] = file });

    private static IEnumerable<string> EntriesOf(string folder, string pattern = "*") =>
        Directory.Exists(folder) ? Directory.EnumerateFileSystemEntries(folder, pattern).Where(IsAuthored) : [];

    private static bool IsAuthored(string path) => Path.GetFileName(path) is not (['.', ..] or [.., '~']);
}
