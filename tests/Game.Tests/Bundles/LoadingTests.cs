/*
 * Runs AssetBundleManager against packed sample content and follows bundles, assets and scenes
 * from the request to the release. Most tests call Start first, which packs and initialises, then
 * wait for loads with Await and compare Loaded, the names of the bundles held at that moment. Each
 * load counts as a reference to its bundle and to what that depends on, so a test hands back every
 * load before it expects Loaded to be empty. Several tests bend the frame budget, the clock or the
 * packed files to reach the rarer paths.
 */
using Engine;
using Engine.Assets;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Platform;
using Game.Bundles;
using Game.Framework;
using Game.Serialization;
using static Game.Bundles.AssetBundleManager;

namespace Game.Tests.Bundles;

/// <summary>Loading and releasing, from the complete copy beside the program.</summary>
public sealed class LoadingTests : BundleTest
{
    /// <summary>
    /// Packs before Init, since the manager needs a copy to start from and otherwise ends up not
    /// ready. The returned folder holds the packed files of the hd variant, so that a test can
    /// delete or damage one of them.
    /// </summary>
    private string Start()
    {
        var folder = Content.PackInto($"{Shipped}/{Platform}/asset_bundles");
        Init(new AssetConfig());
        return Path.Combine(folder, "hd");
    }

    [Theory]
    [InlineData(BundleVariantLevel.hd)]
    [InlineData(BundleVariantLevel.sd)]
    public void The_build_ships_every_bundle_for_every_variant(BundleVariantLevel variant)
    {
        AssetBundleManager.variantLevel = variant;
        // Points the manager at the bundles that ship with the build instead of the sample content
        // that Start packs.
        Manager.StreamingAssetsPath = ContentFolder.Shipped;
        Init(new AssetConfig());

        Assert.All(Manager.GetAllAssetBundleNames(), name => Assert.Null(Await(Manager.LoadAssetBundle(name)).Error));
        Assert.NotNull(Await(new AssetBundleReference("language_de").Load()).GetAsset<LanguageTable>());
        // With every bundle loaded already, the preloader has nothing left to fetch.
        Assert.False(AssetBundlePreloader.Start(Manager.GetAllAssetBundleNames()).HasLoads);
    }

    [Fact]
    public void A_bundle_stays_mounted_until_its_last_reference_goes()
    {
        Start();
        var (first, second) = (Manager.LoadAssetBundle("shop"), Manager.LoadAssetBundle("shop"));
        var ui = Manager.LoadAssetBundle("ui");
        // Three loads need only three downloads: shop, icons and ui. The second load shares shop
        // with the first, and ui is a dependency of shop anyway.
        Assert.Equal(3, Manager.DownloadCount);
        Await(first);
        Assert.Equal("icons shop ui", Loaded);

        Release(first);
        Assert.Equal("icons shop ui", Loaded);
        Release(second);
        // The last reference to shop is gone, but icons stays because ui, which is still held,
        // depends on it.
        Assert.Equal("icons ui", Loaded);
        Assert.False(Runtime.Assets.IsMounted("shop"));
        Assert.NotNull(Runtime.Assets.Find<Template>("icons/tick"));

        Release(ui);
        Assert.Equal("", Loaded);
        Assert.False(Manager.isLoading);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void A_load_that_is_unloaded_early_finishes_first()
    {
        Start();
        var load = Manager.LoadAssetBundle("shop");
        // The unload comes before the load has finished. The load still completes without an
        // error, and only then is its reference given up, so nothing stays behind.
        load.Unload();
        Assert.Null(Await(load).Error);
        Assert.Equal("", Loaded);
    }

    [Fact]
    public void A_bundle_can_be_loaded_without_what_it_depends_on()
    {
        Start();
        var load = Await(Manager.LoadAssetBundleWithoutDependencies("shop"));
        Assert.Equal(("shop", 3), (Loaded, Manager.FileCount("shop")));
        Release(load);
        Assert.Equal("", Loaded);
    }

    [Fact]
    public void A_release_counts_while_the_bundle_waits_for_what_it_depends_on()
    {
        Start();
        var alone = Await(Manager.LoadAssetBundleWithoutDependencies("shop"));
        var whole = Manager.LoadAssetBundle("shop");
        // At this point shop is mounted through the first load while the second still waits for ui
        // and icons. The release must be counted now, or shop would keep one reference too many
        // after the last release.
        Release(alone);
        Release(Await(whole));

        Assert.Equal("", Loaded);
        Assert.Empty(Warnings);
    }

    [Theory]
    [InlineData("parts/Button")]
    [InlineData("button")]
    public void An_asset_is_found_by_path_or_file_name_and_goes_with_its_bundle(string name)
    {
        Start();
        var load = Await(Manager.LoadAssetAsync("ui", name));
        // Both names lead to the very instance that the full path gives, so a bare file name is
        // enough and its case does not matter.
        Assert.Same(Runtime.Assets.Load<Template>("ui/parts/Button"), load.GetAsset());
        // One template can be read as its root object or as a component on that object, while a
        // type that it does not have gives null.
        Assert.Same(load.GetAsset<SceneObject>(), load.GetAsset<CanvasGroup>()!.Owner);
        Assert.Null(load.GetAsset<TextAsset>());
        Assert.True(Manager.ExistsAndBundleIsDownloaded("ui", name));

        Release(load);
        Assert.Null(load.GetAsset());
        Assert.StartsWith("GET: Loaded asset bundle exists", Assert.Single(TakeErrors()));
    }

    [Theory]
    [InlineData("nowhere", "a", "nowhere is not in the manifest : nowhere/a")]
    [InlineData("ui", "missing", "There is no such asset : ui/missing")]
    [InlineData("ui", "wrong", "ui/wrong.xml(1)")]
    public void A_load_that_fails_ends_and_says_why_once(string bundle, string asset, string error)
    {
        // Must be written before Start, which packs it. The bad component only matters to the case
        // that asks for this asset.
        Content.Write("bundles/ui/wrong.xml", "<object><NoSuchComponent/></object>");
        Start();
        var load = Await(Manager.LoadAssetAsync(bundle, asset));
        // The extra frames give a repeated error the chance to show up, since exactly one is
        // expected below.
        Host.RunFrames(3);

        Assert.Null(load.GetAsset());
        Assert.StartsWith(error, Assert.Single(TakeErrors()));
        Assert.False(Manager.isLoading);
    }

    [Fact]
    public void Scenes_are_added_or_take_the_place_of_the_others()
    {
        Start();
        Await(Manager.LoadAllLevelsAsyncAddative("shop"));
        Assert.NotNull(Runtime.Scenes.FindRoot("Buy"));
        Assert.NotNull(Runtime.Scenes.FindRoot("Crates"));

        // A load that is not additive removes the scenes that were there, so Buy is gone
        // afterwards.
        var back = Await(Manager.LoadLevelAsync("shop", "Back", isAdditive: false));
        Assert.Same(Runtime.Scenes.Active, back.Scene);
        Assert.Null(Runtime.Scenes.FindRoot("Buy"));

        Assert.NotNull(Await(Manager.LoadLevelAsync("shop", "Attic", isAdditive: true)).Error);
        Assert.NotNull(Await(Manager.LoadLevelAsync("nowhere", "Attic", isAdditive: true)).Error);
        // One error for a scene missing from a known bundle and one for a bundle that does not
        // exist.
        Assert.Equal(2, TakeErrors().Count);
        Assert.False(Manager.isLoading);
    }

    [Fact]
    public void All_assets_of_a_kind_are_loaded_together()
    {
        Start();
        // The old entry shows that the list is emptied before it is filled.
        List<TextAsset> texts = [new("left over")];
        Finish(Manager.LoadAllFromAssetBundle("shop", texts));
        Assert.Equal("[1, 2]", Assert.Single(texts).Text);
    }

    [Fact]
    public void Decoding_goes_on_in_the_next_frame_when_the_time_of_this_one_is_used_up()
    {
        Start();
        Await(Manager.LoadAssetBundle("shop"));
        var budget = AssetBundleManager.maxMsPerFrame;
        // A budget below zero is used up at once, so each frame decodes a single asset: prices is
        // done after the first step and Button only after the second. The field is static, hence
        // the finally block, without which later tests would inherit the value.
        AssetBundleManager.maxMsPerFrame = -1;
        try
        {
            var (first, second) = (Manager.LoadAssetAsync("shop", "prices")!, Manager.LoadAssetAsync("ui", "Button")!);
            Host.Step();
            Assert.Equal((true, false), (first.IsDone, second.IsDone));
            Host.Step();
            Assert.NotNull(second.GetAsset());

            List<TextAsset> texts = [];
            Manager.StartRoutine(Manager.LoadAllFromAssetBundle("shop", texts));
            Host.Step();
            Assert.Empty(texts);
            Host.RunUntil(() => texts.Count == 1);
        }
        finally
        {
            AssetBundleManager.maxMsPerFrame = budget;
        }
    }

    [Fact]
    public void An_asset_is_still_loaded_when_a_dependency_is_missing()
    {
        // Start has already packed everything, so the manifest still lists icons as a dependency
        // while its file is gone. The load of shop reports that, yet shop itself is mounted and
        // its assets can be read.
        File.Delete(Path.Combine(Start(), "icons"));
        var (bundle, asset) = (Await(Manager.LoadAssetBundle("shop")), Await(Manager.LoadAssetAsync("shop", "prices")));
        Assert.Contains("icons", bundle.Error);
        Assert.NotNull(asset.GetAsset());

        Release(bundle, asset);
        Assert.Equal("", Loaded);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void A_truncated_bundle_is_an_error_that_leaves_nothing_behind_and_does_not_spoil_the_next_load()
    {
        var file = Path.Combine(Start(), "shop");
        var archive = File.ReadAllBytes(file);
        // Dropping the last 40 bytes changes the hash, which is compared with the one in the
        // manifest.
        File.WriteAllBytes(file, archive[..^40]);

        var failed = Await(Manager.LoadAssetBundle("shop"));
        Assert.Contains("expected the hash", failed.Error);
        Assert.Equal(2, TakeErrors().Count);
        // A failed load is released like any other.
        Release(failed);
        Assert.Equal("", Loaded);

        failed = Await(Manager.LoadAssetBundle("shop"));
        TakeErrors();
        File.WriteAllBytes(file, archive);
        // The failed load is given up right before the new one starts, with no frame in between.
        // The step after the new load lets any late clean-up run, which must not take the repaired
        // bundle away.
        failed.Unload();
        var repaired = Await(Manager.LoadAssetBundle("shop"));
        Host.Step();
        Assert.Equal((null, "icons shop ui"), (repaired.Error, Loaded));
        Release(repaired);
        Assert.Equal("", Loaded);
    }

    [Fact]
    public void Taking_in_bundles_stops_for_the_frame_when_its_time_is_used_up()
    {
        Start();
        var frames = new List<int>();
        Manager.OnDownloadFinished += (_, _) =>
        {
            frames.Add(Time.Frame);
            // Each bundle taken in costs 6 ms on the test clock. Two fit into the first frame, and
            // after 12 ms the third has to wait for the next one.
            Host.Clock.Advance(TimeSpan.FromMilliseconds(6));
        };
        Await(Manager.LoadAssetBundle("shop"));
        Assert.Equal([0, 0, 1], frames.Select(frame => frame - frames[0]));
    }

    [Fact]
    public void A_cleared_manager_refuses_loads_until_it_is_started_again()
    {
        Start();
        Await(Manager.LoadAssetBundle("ui"));
        // Still under way when everything is unloaded; the frames that follow check that it does
        // not mount shop after all.
        Manager.LoadAssetBundle("shop");
        Manager.UnloadAllBundles();
        Host.RunFrames(3);

        Assert.False(Manager.isReady || Runtime.Assets.IsMounted("ui") || Runtime.Assets.IsMounted("shop"));
        // A refused request gives null at once, not a load that fails later.
        Assert.Null(Manager.LoadAssetAsync("ui", "Button"));
        Assert.Equal(["baseDownloadUrl not provided"], TakeErrors());

        Manager.Init(new AssetConfig());
        Finish(AssetBundleManager.WaitUntilReady());
        Assert.NotNull(Await(Manager.LoadAssetAsync("ui", "Button")).GetAsset());
    }

    [Fact]
    public void Without_a_copy_and_without_a_server_the_start_ends_in_an_error()
    {
        Init(new AssetConfig());
        Assert.False(Manager.isReady);
        Assert.NotEmpty(TakeErrors());
    }

    /// <summary>
    /// The value 0 selects ld, while 4 and -1 both end at hd.
    /// </summary>
    [Theory]
    [InlineData(0, BundleVariantLevel.ld)]
    [InlineData(4, BundleVariantLevel.hd)]
    [InlineData(-1, BundleVariantLevel.hd)]
    public void The_configuration_overrides_the_variant_with_one_that_exists(int value, BundleVariantLevel read)
    {
        Configure($$"""{"asset_variant_override": {{value}}}""");
        Assert.Equal(read, AssetBundleManager.variantLevel);
    }

    [Fact]
    public void References_are_equal_when_both_names_are()
    {
        var read = new SerializableAssetBundleReference();
        JsonSerializable.Deserialize(read, (ArrayDict)Json.Deserialize("""{"asset":"x","bundle":"x"}""")!);

        // The lookup in a set needs equal hash codes as well as Equals, here between the
        // deserialised type and the plain one. A single name given to the constructor stands for
        // both bundle and asset.
        Assert.Contains(read, new HashSet<AssetBundleReference> { new("x") });
        // A difference in the case of one name is enough to make two references unequal.
        Assert.NotEqual(new AssetBundleReference("X", "x"), read);
    }
}
