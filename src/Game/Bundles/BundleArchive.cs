using System.IO.Compression;

namespace Game.Bundles;

/// <summary>Unpacks a bundle's zip archive whole, so that a damaged one is refused before anything is loaded from it.</summary>
internal static class BundleArchive
{
    /// <summary>Far more than any bundle needs, packed or unpacked; an archive that claims more means harm.</summary>
    public const int MaxBytes = 256 << 20;

    /// <summary>The files by their path. With a valid <paramref name="hash"/>, the archive must have it.</summary>
    /// <exception cref="InvalidDataException">The archive is damaged, is another one, or is hostile.</exception>
    public static Dictionary<string, byte[]> Unpack(byte[] archive, Hash128 hash)
    {
        if (hash.IsValid && Hash128.Of(archive) is var actual && actual != hash)
            throw new InvalidDataException($"expected the hash {hash}, but the {archive.Length} bytes have {actual}");

        try
        {
            using var zip = new ZipArchive(new MemoryStream(archive, writable: false));
            return ReadFiles(zip);
        }
        catch (Exception error) when (error is IOException or NotSupportedException or ArgumentException)
        {
            throw new InvalidDataException(error.Message, error);
        }
    }

    private static Dictionary<string, byte[]> ReadFiles(ZipArchive zip)
    {
        var files = new Dictionary<string, byte[]>();
        long room = MaxBytes;
        foreach (var entry in zip.Entries)
        {
            if (entry.Length < 0 || (room -= entry.Length) < 0)
                throw new InvalidDataException($"it unpacks to more than {MaxBytes >> 20} MB");
            if (entry.FullName.Split('/', '\\').Any(segment => segment is "" or "." or ".."))
                throw new InvalidDataException($"\"{entry.FullName}\" is not the path of a file inside it");

            var bytes = new byte[entry.Length];
            using (var content = entry.Open())
                content.ReadExactly(bytes);
            if (!files.TryAdd(entry.FullName, bytes))
                throw new InvalidDataException($"it holds \"{entry.FullName}\" twice");
        }
        return files;
    }
}
