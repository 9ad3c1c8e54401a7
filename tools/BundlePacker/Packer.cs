using System.Runtime.ExceptionServices;
using System.Text.Json;
using Game.Bundles;

namespace BundlePacker;

/// <summary>Turns the content folder into one folder per quality variant, each with its manifest bundle.</summary>
public static class Packer
{
    // The art is drawn from vectors, so one set of archives serves all variants. The other manifests point to this one's.
    private const string ArchiveVariant = "hd";

    /// <summary>Leaves files that would not change untouched, and removes those of bundles that are gone.</summary>
    public static void Pack(string content, string output)
    {
        var bundles = PackAll(BundleSource.FindAll(content), new References(content));
        RejectCycles(bundles);

        var manifest = Archive.Write([(BundleFormat.ManifestFile, WriteManifest(bundles))]);
        var files = bundles.ToDictionary(bundle => Path.Combine(output, ArchiveVariant, bundle.Name), bundle => bundle.Archive);
        foreach (var variant in BundleFormat.Variants)
            files[Path.Combine(output, variant, variant)] = manifest;

        foreach (var (file, bytes) in files)
            WriteIfChanged(file, bytes);
        foreach (var stale in Directory.GetFiles(Path.Combine(output, ArchiveVariant)).Except(files.Keys))
            File.Delete(stale);
    }

    private static PackedBundle[] PackAll(List<BundleSource> sources, References references)
    {
        var names = sources.Select(source => source.Name).ToHashSet();
        try
        {
            return [.. sources.AsParallel().AsOrdered().Select(source => PackedBundle.Pack(source, names, references))];
        }
        catch (AggregateException errors)
        {
            ExceptionDispatchInfo.Throw(errors.InnerExceptions[0]);
            throw;
        }
    }

    /// <summary>Bundles in a ring would hold references on each other and never be unloaded.</summary>
    private static void RejectCycles(PackedBundle[] bundles)
    {
        var unvisited = bundles.ToDictionary(bundle => bundle.Name);
        foreach (var bundle in bundles)
            Visit(bundle.Name, []);

        void Visit(string name, PackedBundle[] path)
        {
            if (path.SkipWhile(step => step.Name != name).ToList() is [var first, ..] ring)
            {
                var steps = string.Join(" -> ", ring.Append(first).Select(step => step.Name));
                throw new ContentException(first.Source.Place, $"{steps} name each other's assets; move what they share apart");
            }
            if (!unvisited.Remove(name, out var bundle))
                return;
            foreach (var dependency in bundle.Dependencies)
                Visit(dependency, [.. path, bundle]);
        }
    }

    private static byte[] WriteManifest(PackedBundle[] bundles) => JsonSerializer.SerializeToUtf8Bytes(new
    {
        variant = ArchiveVariant,
        bundles = bundles.Select(bundle => new
        {
            name = bundle.Name,
            hash = BundleFormat.HashOf(bundle.Archive),
            dependencies = bundle.Dependencies,
            assets = bundle.Assets,
            scenes = bundle.Scenes,
        }),
    });

    private static void WriteIfChanged(string file, byte[] bytes)
    {
        if (File.Exists(file) && File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }
}
