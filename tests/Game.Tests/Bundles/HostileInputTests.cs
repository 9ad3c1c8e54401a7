/*
 * Damages archives and manifests on purpose and checks that BundleArchive.Unpack and
 * AssetBundleManifest.Parse turn them down with an InvalidDataException and a telling message. Zip
 * builds a small archive in memory, Refusal unpacks it and hands back the message of the refusal,
 * and Manifest parses JSON written in a shorthand.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;
using Game.Bundles;

namespace Game.Tests.Bundles;

public sealed class HostileInputTests
{
    private static byte[] Zip(params string[] paths)
    {
        using var archive = new MemoryStream();
        // Closing the ZipArchive writes the central directory, so this block must end before
        // ToArray is called, or the bytes would not form a whole archive.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create))
        {
            foreach (var path in paths)
            {
                using var content = zip.CreateEntry(path).Open();
                content.Write("some text, some text, some text"u8);
            }
        }
        return archive.ToArray();
    }

    private static string Refusal(byte[] archive, Hash128 hash = default) =>
        Assert.Throws<InvalidDataException>(() => BundleArchive.Unpack(archive, hash)).Message;

    /// <summary>
    /// HASH is expanded first because its replacement holds single quotes too, which the second
    /// Replace then turns into double ones.
    /// </summary>
    private static AssetBundleManifest Manifest(string json) => AssetBundleManifest.Parse(
        Encoding.UTF8.GetBytes(json.Replace("HASH", $"'hash':'{new string('a', 32)}'").Replace('\'', '"')));

    [Fact]
    public void An_archive_cut_off_anywhere_is_refused()
    {
        var archive = Zip("a.txt", "b.txt");
        for (var length = 0; length < archive.Length; length++)
            Refusal(archive[..length]);
    }

    [Fact]
    public void Damage_to_any_byte_is_caught_by_the_hash_and_without_one_raises_nothing_unexpected()
    {
        var sound = Zip("a.txt", "b.txt");
        for (var i = 0; i < sound.Length; i++)
        {
            var damaged = sound.ToArray();
            // Flipping all eight bits guarantees that the byte differs from what it was.
            damaged[i] ^= 0xFF;
            Assert.StartsWith("expected the hash", Refusal(damaged, Hash128.Of(sound)));
            // Without a hash the damage may go unnoticed, for instance in a timestamp, so a
            // successful unpacking is accepted here as well.
            Assert.True(Record.Exception(() => BundleArchive.Unpack(damaged, default)) is null or InvalidDataException);
        }
    }

    [Theory]
    [InlineData("../outside.txt")]
    [InlineData("/etc/outside.txt")]
    [InlineData(@"a\..\..\outside.txt")]
    [InlineData("a.txt")]
    public void An_archive_with_a_path_that_leaves_it_or_repeats_is_refused(string path) =>
        Assert.Contains(path, Refusal(Zip("a.txt", path)));

    [Fact]
    public void An_archive_that_would_fill_the_memory_is_refused()
    {
        // Only the size stated in the central directory is raised, to about 2 GB, while the entry
        // still holds 31 bytes.
        const int UnpackedSizeOffset = 24;

        var archive = Zip("a.txt");
        var directoryEntry = archive.AsSpan().IndexOf("PK\x01\x02"u8);
        BinaryPrimitives.WriteInt32LittleEndian(archive.AsSpan(directoryEntry + UnpackedSizeOffset), int.MaxValue);
        Assert.Equal("it unpacks to more than 256 MB", Refusal(archive));
    }

    [Theory]
    [InlineData("{'variant':'hd','bundles':[{'name':'a'", "a JSON object")]
    [InlineData("{'variant':'../x','bundles':[]}", "\"variant\"")]
    [InlineData("{'variant':'hd','bundles':[7]}", "\"name\"")]
    [InlineData("{'variant':'hd','bundles':[{'name':'../a',HASH,'dependencies':[]}]}", "\"name\"")]
    [InlineData("{'variant':'hd','bundles':[{'name':'a','hash':'12','dependencies':[]}]}", "\"hash\"")]
    [InlineData("{'variant':'hd','bundles':[{'name':'a',HASH,'dependencies':[1]}]}", "\"dependencies\"")]
    [InlineData("{'variant':'hd','bundles':[{'name':'a',HASH,'dependencies':['b']}]}", "a depends on b")]
    public void An_unsound_manifest_is_refused_with_the_reason(string json, string reason) =>
        Assert.Contains(reason, Assert.Throws<InvalidDataException>(() => Manifest(json)).Message);

    /// <summary>
    /// The bundle that the walk starts from is not listed among its own dependencies, although b
    /// leads back to it.
    /// </summary>
    [Fact]
    public void A_ring_of_dependencies_is_walked_once() => Assert.Equal(
        ["b"],
        Manifest("{'variant':'hd','bundles':[{'name':'a',HASH,'dependencies':['b']},{'name':'b',HASH,'dependencies':['a']}]}")
            .GetAllDependencies("a"));
}
