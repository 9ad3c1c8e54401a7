/*
 * Sets up what the bundle tests share: small content with a chain of dependencies, a manager
 * registered in the game, and helpers that run frames until asynchronous work is done. The
 * constructor writes the content but packs nothing. A derived test packs it, calls Init and then
 * loads through Await. Release gives bundles back and steps one frame, so that the test can look
 * at the result.
 */
using Engine;
using Game.Bundles;
using Game.Framework;

namespace Game.Tests.Bundles;

/// <summary>A bundle manager, and content in which "shop" needs "ui", which needs "icons". "music" stands alone.</summary>
public abstract class BundleTest : TestGame
{
    protected BundleTest()
    {
        Content.Write("bundles/icons/tick.xml", """<object name="Tick"/>""");
        Content.Write("bundles/ui/parts/Button.xml", """<object><CanvasGroup/><use template="icons/tick"/></object>""");
        Content.Write("bundles/shop/Shop.xml", """<scene><use template="ui/parts/Button" name="Buy"/></scene>""");
        Content.Write("bundles/shop/rooms/Back.xml", """<scene><object name="Crates"/></scene>""");
        Content.Write("bundles/shop/prices.json", "[1, 2]");
        // The 2000 numbers make 8889 characters and end in "1998 1999". The archive has to stay
        // longer than 1500 bytes, because a download test breaks it off at 1000 and again at 1500.
        Content.Write("bundles/music/notes.json", string.Join(' ', Enumerable.Range(0, 2000)));

        // This content has no bundle of texts.
        LanguageManager.instance.CleanupLoader();
        Manager = ProvideComponent<AssetBundleManager>();
        Manager.StreamingAssetsPath = Path.Combine(Content.Root, Shipped);
    }

    /// <summary>With characters that mean something in an address.</summary>
    protected static string Shipped => "my game #1 100%25";

    protected static string Platform => AssetBundleManager.GetPlatformFolderForAssetBundles()!;

    protected AssetBundleManager Manager { get; }

    /// <summary>The bundles in memory, apart from the manifest.</summary>
    protected string Loaded => string.Join(' ', Manager.GetActivelyLoadedBundlesDebug().Except(BundleFormat.Variants).Order());

    protected IEnumerable<string> Warnings =>
        Host.Logged.Where(entry => entry.Level == LogLevel.Warning).Select(entry => entry.Message);

    private protected SampleContent Content { get; } = new();

    public override void Dispose()
    {
        Content.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Returns on failure as well as on success, so a caller that needs a working manager has to
    /// check isReady or InitError.
    /// </summary>
    protected void Init(AssetConfig config)
    {
        Manager.Init(config);
        Host.RunUntil(() => Manager.isReady || Manager.InitError is not null);
    }

    /// <summary>
    /// A null operation fails the test here. One that is done may still carry an Error, which is
    /// left to the caller.
    /// </summary>
    protected T Await<T>(T? operation) where T : AssetBundleLoadOperation
    {
        Assert.NotNull(operation);
        Host.RunUntil(() => operation.IsDone, withinSeconds: 300);
        return operation;
    }

    protected void Release(params AssetBundleLoadOperation[] operations)
    {
        new AssetBundleLoadOperationCollection(operations).Unload();
        Host.Step();
    }
}
