/*
 * Packs small content folders and reads the result back to check the bundle names, dependencies,
 * files and refusals. Each test writes its sources through SampleContent, packs them and then
 * looks into the manifest or the output folder. The test framework makes a new instance for every
 * test, so each has its own temporary folder, which Dispose deletes.
 */
using BundlePacker;
using Game.Bundles;

namespace Game.Tests.Bundles;

public sealed class PackerTests : IDisposable
{
    private readonly SampleContent _content = new();

    public void Dispose() => _content.Dispose();

    private static Dictionary<string, byte[]> Unpack(string file, Hash128 hash = default) =>
        BundleArchive.Unpack(File.ReadAllBytes(file), hash);

    /// <summary>
    /// The manifest lies in an archive that bears the name of the variant, next to the bundles of
    /// that variant.
    /// </summary>
    private static AssetBundleManifest ManifestIn(string output) =>
        AssetBundleManifest.Parse(Unpack($"{output}/hd/hd")[BundleFormat.ManifestFile]);

    [Fact]
    public void Folders_and_language_tables_become_bundles_that_depend_on_what_they_name()
    {
        // The text names ui, and ui names icons in an attribute, so shop depends on both. The
        // names in the XML comment and in the svg must not count, as they would close a ring,
        // which the packer refuses. The dot file is left out of the bundle.
        _content.Write("bundles/shop/Shop.xml", """<a picture="shop/sign" note="and/or icons"><b>x, ui/click</b></a>""");
        _content.Write("bundles/shop/.swap", "");
        _content.Write("bundles/ui/parts/Button.xml", """<a><!-- not shop/sign --><b picture="icons/tick"/></a>""");
        _content.Write("bundles/icons/tick.svg", """<svg id="shop/sign"/>""");
        _content.Write("languages/language_de.txt", "Yes = Ja");
        var output = _content.PackInto("out");

        var manifest = ManifestIn(output);
        Assert.Equal(["icons", "language_de", "shop", "ui"], manifest.GetAllAssetBundles());
        Assert.Equal(["ui", "icons"], manifest.GetAllDependencies("shop"));
        Assert.Equal(
            ["tick.svg", "language_de.txt", "Shop.xml", "parts/Button.xml"],
            manifest.GetAllAssetBundles()
                .SelectMany(name => Unpack($"{output}/hd/{name}", manifest.GetAssetBundleHash(name)).Keys));
    }

    [Fact]
    public void A_bundle_also_depends_on_what_the_built_in_templates_that_it_uses_name()
    {
        _content.Write("bundles/shop/Shop.xml", """<use template="kit/stepper"/>""");
        _content.Write("resources/kit/stepper.xml", """<use template="kit/plus"/>""");
        // Closes a ring between the two templates, which the search must survive, and names the
        // icon with a part after the # that is no part of the bundle name.
        _content.Write("resources/kit/plus.xml", """<a picture="icons/all#plus" like="kit/stepper"/>""");
        _content.Write("bundles/icons/all.svg", "<svg/>");

        Assert.Equal(["icons"], ManifestIn(_content.PackInto("out")).GetAllDependencies("shop"));
    }

    [Fact]
    public void Packing_again_touches_only_what_changed()
    {
        foreach (var name in new[] { "same", "edited", "removed" })
            _content.Write($"bundles/{name}/a.txt", "first");
        var output = _content.PackInto("out");
        var before = ManifestIn(output);
        var longAgo = new DateTime(2001, 2, 3, 0, 0, 0, DateTimeKind.Utc);
        // An old date on the output reveals whether the file is written again.
        File.SetLastWriteTimeUtc($"{output}/hd/same", longAgo);

        // Only the date of this source changes, not its text, so its bundle has to stay untouched.
        File.SetLastWriteTimeUtc(_content.PathOf("bundles/same/a.txt"), longAgo);
        _content.Write("bundles/edited/a.txt", "second");
        Directory.Delete(_content.PathOf("bundles/removed"), recursive: true);
        _content.PackInto("out");

        Assert.Equal(["edited", "hd", "same"], Directory.GetFiles($"{output}/hd").Select(Path.GetFileName).Order());
        Assert.Equal(longAgo, File.GetLastWriteTimeUtc($"{output}/hd/same"));
        Assert.NotEqual(before.GetAssetBundleHash("edited"), ManifestIn(output).GetAssetBundleHash("edited"));
    }

    [Theory]
    [InlineData("b/back.xml", """<object picture="a/x"/>""", "a -> b -> a")]
    [InlineData("b/broken.xml", "<object>\n</other>", "broken.xml(2,3)")]
    [InlineData("my bundle/x.txt", "", "not \"my bundle\"")]
    [InlineData("sd/x.txt", "", "not \"sd\"")]
    public void Faulty_content_is_refused_with_its_place(string file, string text, string expected)
    {
        // Names bundle b, which closes the ring in the first case. In the second, (2,3) is the
        // line and column where the name in the wrong end tag starts.
        _content.Write("bundles/a/x.xml", """<object picture="b/x"/>""");
        _content.Write($"bundles/{file}", text);

        var error = Assert.Throws<ContentException>(() => _content.PackInto("out"));
        Assert.Contains(expected, $"{error.Place}: {error.Message}");
    }
}
