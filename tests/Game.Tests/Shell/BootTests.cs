using Engine;
using Engine.Assets;
using Engine.Platform;
using Game.Bundles;
using Game.Framework;
using Game.Shell;

namespace Game.Tests.Shell;

/// <summary>The shipped scenes, from the boot to the end of the start-up and round again.</summary>
public sealed class BootTests : BackendGame
{
    public BootTests()
    {
        ConfigDatabase.Clear();
        Session.UseBackend(Server.PlatformAddress, Server.GameServerAddress, "http://127.0.0.1:1/content/");
    }

    [Fact]
    public void The_game_starts_with_the_backend_it_was_given()
    {
        Session.Boot();
        FinishStart();

        Assert.Equal(("Loading", Server.GameServerAddress), (Runtime.Scenes.Active.Name, ConfigDatabase.GetString("server")));
        Assert.True(ServiceManager.Resolve<AssetBundleManager>().isReady);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(120)]
    public void A_restart_at_any_time_starts_afresh_and_leaves_nothing_over(int afterFrames)
    {
        LanguageManager.SetLanguage("de");
        Session.Boot();
        Host.RunFrames(afterFrames);
        var (app, bundles) = (ServiceManager.Resolve<QZApp>(), ServiceManager.Resolve<AssetBundleManager>());

        var first = RestartAndListObjects();
        Assert.Equal(first, RestartAndListObjects());
        Assert.True(app.IsDestroyed && bundles.IsDestroyed);
        Assert.Single(Runtime.Scenes.FindAll<QZApp>());
        Assert.Contains("language_de", ServiceManager.Resolve<AssetBundleManager>().GetActivelyLoadedBundlesDebug());
        Assert.Equal("Wer da?", Runtime.Texts["Error401"]);
    }

    [Theory]
    [InlineData("qa", "qa")]
    [InlineData("unknown", "default")]
    [InlineData("qa/deeper", "default")]
    public void A_link_may_choose_the_configuration(string server, string environment)
    {
        Mount(AssetLibrary.Resources,
            ("scenes/Boot.xml", File.ReadAllText(Path.Combine(ContentFolder.Shipped, "resources/scenes/Boot.xml"))),
            ("config-defaults.json", """{"env": "default"}"""),
            ("config-qa.json", """{"env": "qa"}"""),
            ("config-qa/deeper.json", """{"env": "deeper"}"""));
        DeepLink.SetInitialUrl($"varrow://play?server={server}");
        Session.Boot();
        Host.Step();

        Assert.Equal(environment, ConfigDatabase.GetString("env"));
    }

    private List<string> RestartAndListObjects()
    {
        ServiceManager.OnTeardown();
        FinishStart();
        Host.Run(seconds: 1);
        return [.. Runtime.Scenes.Roots.SelectMany(root => root.Walk(includeInactive: true)).Select(each => each.Path)];
    }
}
