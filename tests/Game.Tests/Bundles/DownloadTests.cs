/*
 * Takes the bundle manager through published versions of the content and checks what it requests,
 * caches, retries and reports. Start packs the content under a version, unloads the bundles in
 * memory and initializes the manager again, while the cache on disk stays, so a second Start acts
 * as a restart. A mishap for a bundle has to be planned before its load, and one for the manifest
 * before Start. The server's log of requests shows whether a bundle came from the network or from
 * a local copy.
 */
using System.IO.Compression;
using Engine;
using Engine.Assets;
using Engine.Platform;
using Game.Bundles;
using static Game.Tests.Bundles.ContentServer;

namespace Game.Tests.Bundles;

/// <summary>A build without a copy of its own, against a content server on loopback.</summary>
public sealed class DownloadTests : BundleTest
{
    private readonly ContentServer _server;

    public DownloadTests() => _server = new ContentServer(Path.Combine(Content.Root, "server"));

    private string CacheOfMusic => Path.Combine(Host.Folders.Cache, "bundles", "music");

    public override void Dispose()
    {
        _server.Dispose();
        base.Dispose();
    }

    /// <summary>Publishes the content as a version and starts the manager on it, as a new run of the game would.</summary>
    private string Start(string version = "7")
    {
        // The content is packed as it stands now, so a test changes it before the call. With
        // nothing changed, the new version holds the same content under another number.
        var folder = Content.PackInto($"server/bundles/{Platform}/1.0/{version}");
        Manager.UnloadAllBundles();
        Init(new AssetConfig { assetServer = _server.Address, clientVersion = "1.0", assetBundleVersion = version });
        return Path.Combine(folder, "hd");
    }

    private string LoadNotes() => Await(Manager.LoadAssetAsync("music", "notes")).GetAsset<TextAsset>()!.Text;

    [Fact]
    public void A_variant_has_its_own_manifest_which_leads_to_the_archives()
    {
        AssetBundleManager.variantLevel = AssetBundleManager.BundleVariantLevel.sd;
        var events = new List<string>();
        Start();
        Manager.trackingOn = true;
        // The handlers are added after Start, so the events are those of the bundle and not of the
        // manifest.
        Manager.OnDownloadBegin += name => events.Add($"begin {name}");
        Manager.OnDownloadProgress += (name, progress) => events.Add($"{name} {progress}");
        Manager.OnDownloadFinished += (name, error) => events.Add($"finished {name}{error}");
        LoadNotes();

        var version = $"/bundles/{Platform}/1.0/7";
        // The manifest comes from the sd folder but leads to the archive of music in the hd
        // folder, so one run touches both.
        Assert.Equal([$"{version}/sd/sd", $"{version}/hd/music"], _server.Requests.Select(request => request.Path));
        Assert.Equal(["begin music", "music 1", "finished music"], events);
        Assert.Equal(new FileInfo(Directory.GetFiles(CacheOfMusic).Single()).Length, (long)Manager.trackingData["music"].size);
    }

    [Fact]
    public void The_cache_serves_a_bundle_until_its_content_changes()
    {
        Start();
        Assert.True(Manager.IsBundleUncached("music"));
        var notes = LoadNotes();

        // Version 8 holds the same notes, so the cached file still serves and there is no second
        // request. Version 9 changes them, and its file takes the place of the old one.
        Start(version: "8");
        Assert.False(Manager.IsBundleUncached("music"));
        Assert.Equal(notes, LoadNotes());
        Assert.Single(_server.RequestsFor("music"));

        Content.Write("bundles/music/notes.json", "a new tune");
        Start(version: "9");
        Assert.Equal("a new tune", LoadNotes());
        Assert.Single(Directory.GetFiles(CacheOfMusic));
    }

    [Fact]
    public void A_damaged_cache_is_mended_by_a_download()
    {
        var archive = File.ReadAllBytes(Path.Combine(Start(), "music"));
        LoadNotes();
        var cached = Directory.GetFiles(CacheOfMusic).Single();
        // The cached archive keeps its name but is cut to 100 bytes, so its presence alone must
        // not be enough.
        File.WriteAllBytes(cached, archive[..100]);

        Start();
        LoadNotes();
        Assert.Equal(archive, File.ReadAllBytes(cached));
    }

    [Fact]
    public void What_is_not_found_is_asked_for_three_times_and_reported_once()
    {
        // The file is deleted after packing, so the manifest still lists music while the server
        // answers 404.
        File.Delete(Path.Combine(Start(), "music"));
        var reports = new List<string?>();
        Manager.OnDownloadError += (_, error) => reports.Add(error);
        Manager.OnDownloadFinished += (_, error) => reports.Add(error);

        var load = Await(Manager.LoadAssetBundle("music"));
        Assert.StartsWith("HTTP 404", load.Error);
        // The two entries come from the two events, one each. The three attempts are not reported
        // singly.
        Assert.Equal([load.Error, load.Error], reports);
        Assert.Equal(3, _server.RequestsFor("music").Count);
    }

    [Fact]
    public void Another_archive_than_the_manifest_names_is_neither_mounted_nor_cached()
    {
        var folder = Start();
        // This is a valid archive of another bundle, so being readable is not enough: its hash
        // gives it away.
        File.Copy(Path.Combine(folder, "icons"), Path.Combine(folder, "music"), overwrite: true);

        Assert.Contains("expected the hash", Await(Manager.LoadAssetBundle("music")).Error);
        Assert.Equal((2, 2), (_server.RequestsFor("music").Count, TakeErrors().Count));
        Assert.False(Runtime.Assets.IsMounted("music") || Directory.Exists(CacheOfMusic));
    }

    [Fact]
    public void A_failing_server_is_asked_again_after_longer_and_longer_pauses()
    {
        Start();
        _server.Plan("music", [.. Enumerable.Repeat(new Mishap(Status: 503), 7)]);
        var load = Manager.LoadAssetBundle("music");

        var times = new List<double>();
        for (var count = 1; count <= 8; count++)
        {
            Host.RunUntil(() => _server.RequestsFor("music").Count == count);
            times.Add(Time.RealSinceStart);
        }
        // Eight requests have seven pauses between them. They double from 1 s, and the sixth,
        // which would be 32 s, is held at 30. The eighth request meets no mishap and succeeds.
        Assert.Equal([1, 2, 4, 8, 16, 30, 30], times.Zip(times.Skip(1), (earlier, later) => Math.Round(later - earlier)));
        Assert.Null(Await(load).Error);
    }

    /// <summary>
    /// The expected starts are the From values in turn. After 1000 bytes and 500 more, the next
    /// start is 1500. A 503 brings no bytes, so the start stays at 1000. A reply that ignores the
    /// range carries the whole file and needs no third request. A 416 leads to a new start from 0.
    /// </summary>
    [Theory]
    [InlineData("breaks again", new[] { 0, 1000, 1500 })]
    [InlineData("is busy", new[] { 0, 1000, 1000 })]
    [InlineData("ignores the range", new[] { 0, 1000 })]
    [InlineData("refuses the range", new[] { 0, 1000, 0 })]
    public void A_broken_download_goes_on_where_it_stopped(string nextTimeTheServer, int[] expectedStarts)
    {
        Start();
        _server.Plan("music", new Mishap(HangsUpAfter: 1000), nextTimeTheServer switch
        {
            "breaks again" => new Mishap(HangsUpAfter: 500),
            "is busy" => new Mishap(Status: 503),
            "ignores the range" => new Mishap(IgnoresRange: true),
            _ => new Mishap(Status: 416),
        });

        Assert.EndsWith("1998 1999", LoadNotes());
        Assert.Equal(expectedStarts, _server.RequestsFor("music").Select(request => request.From));
    }

    [Fact]
    public void A_reply_that_is_longer_than_allowed_is_broken_off()
    {
        Start();
        using var request = new WebRequest(HttpMethod.Get, Manager.baseDownloadUrl + "music") { MaxBytes = 100 }.Send();
        Host.RunUntil(() => request.IsDone);
        Assert.Equal("The reply is longer than 100 bytes.", request.Error);
    }

    [Fact]
    public void Eight_downloads_run_at_once_and_one_that_nobody_wants_any_more_is_dropped()
    {
        var names = Enumerable.Range(0, 10).Select(number => $"b{number}").ToList();
        names.ForEach(name => Content.Write($"bundles/{name}/a.json", name));
        Start();
        var loads = names.ConvertAll(Manager.LoadAssetBundle);
        var (running, queued) = ("b0", "b9");
        // b0 is among the first eight, while b8 and b9 wait for a place. With b0 and b9 given up,
        // b8 gets its turn and b9 is not requested, which leaves b1 to b8, or names[1..9].
        Manager.Unload(new AssetBundleUnloadOperation(running));
        Manager.Unload(new AssetBundleUnloadOperation(queued));
        Host.Step();
        Assert.Equal(8, names.Sum(name => _server.RequestsFor(name).Count));

        Await(loads[8]);
        Assert.Equal(string.Join(' ', names[1..9]), Loaded);
        Assert.Empty(_server.RequestsFor(queued));
        Assert.Equal(0, Manager.DownloadCount);
    }

    [Fact]
    public void An_inline_copy_is_used_only_while_it_is_the_newest()
    {
        var inline = Content.PackInto($"{Shipped}/inline");
        string Entry(string name) =>
            $$""" "{{name}}": {"path": "hd/", "hash": "{{Hash128.Of(File.ReadAllBytes($"{inline}/hd/{name}"))}}"}""";
        Mount(AssetLibrary.Resources, ("inline_bundles.json", $$"""{"hd": { {{Entry("icons")}}, {{Entry("music")}} } }"""));
        // The notes change after the inline copy was packed, so the published music no longer
        // matches its inline entry, while icons still does.
        Content.Write("bundles/music/notes.json", "a new tune");
        Start();

        Assert.Null(Await(Manager.LoadAssetBundle("icons")).Error);
        Assert.Empty(_server.RequestsFor("icons"));
        Assert.Equal("a new tune", LoadNotes());
    }

    [Theory]
    [InlineData(null, "Asset Bundle downloaded is null")]
    [InlineData("other.json", "There is no such asset")]
    [InlineData("AssetBundleManifest.json", "was not manifest")]
    [InlineData(BundleFormat.ManifestFile, "expected a JSON object")]
    public void An_unusable_manifest_ends_the_start_with_its_reason_and_a_second_start_can_succeed(string? file, string reason)
    {
        using var body = new MemoryStream();
        if (file is not null)
        {
            // The archive is disposed at the end of this block, which writes its directory. That
            // has to happen before ToArray below, which still works on the stream that the archive
            // has closed.
            using var zip = new ZipArchive(body, ZipArchiveMode.Create);
            zip.CreateEntry(file);
        }
        // An empty body is asked for a second time, so both replies must be empty, or the retry
        // would get the real manifest.
        _server.Plan("hd", [.. Enumerable.Repeat(new Mishap(Body: body.ToArray()), file is null ? 2 : 1)]);
        Start();
        Assert.Contains(reason, Manager.InitError);
        Assert.NotEmpty(TakeErrors());
        // Further frames must bring no new error: the failed start is not repeated by itself.
        Host.RunFrames(3);
        Assert.Empty(TakeErrors());

        // The planned replies are used up, so the server now gives the real manifest.
        Init(new AssetConfig { assetServer = _server.Address, clientVersion = "1.0", assetBundleVersion = "7" });
        Assert.True(Manager.isReady);
    }

    [Fact]
    public void The_preloader_fetches_once_what_is_not_cached_and_lets_it_go()
    {
        Start();
        // This leaves ui in the cache but out of memory, so the preloader has only shop and icons
        // to fetch.
        Release(Await(Manager.LoadAssetBundleWithoutDependencies("ui")));

        var reports = new List<float>();
        using (var preloader = AssetBundlePreloader.Start(["shop", "icons", "nowhere", "shop"]))
        {
            Finish(preloader.WaitForComplete(reports.Add));
            Assert.Equal("icons shop", Loaded);
        }
        Host.Step();
        Assert.Equal((0, 1, ""), (reports[0], reports[^1], Loaded));
        Assert.Equal(["nowhere is not in the manifest"], Warnings);

        // By now shop is cached, so the callback must not be called at all.
        Finish(AssetBundlePreloader.Start(["shop"]).WaitForComplete(_ => Assert.Fail("There is nothing to report.")));
    }
}
