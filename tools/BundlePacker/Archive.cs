/*
 * Packs files into a zip in memory, sorted by ordinal path and stamped with one fixed time, so
 * that neither the order of the input nor the time of the run shows in the bytes.
 */
using System.IO.Compression;

namespace BundlePacker;

/// <summary>Writes zip archives whose bytes depend on the names and contents of their files and on nothing else.</summary>
internal static class Archive
{
    private static readonly DateTimeOffset FixedTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
    private static readonly HashSet<string> AlreadyCompressed = [".ogg", ".png", ".jpg", ".webp"];

    public static byte[] Write(IEnumerable<(string Path, byte[] Bytes)> files)
    {
        using var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create))
        {
            foreach (var (path, bytes) in files.OrderBy(file => file.Path, StringComparer.Ordinal))
            {
                var compress = !AlreadyCompressed.Contains(Path.GetExtension(path));
                var entry = zip.CreateEntry(path, compress ? CompressionLevel.Optimal : CompressionLevel.NoCompression);
                // Has to be set before Open, since a zip being created refuses the change
                // afterwards.
                entry.LastWriteTime = FixedTime;
                using var content = entry.Open();
                content.Write(bytes);
            }
        }
        // The zip's directory is written when the ZipArchive is disposed, so the bytes are
        // complete only after the inner block.
        return archive.ToArray();
    }
}
