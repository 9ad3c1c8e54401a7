using Engine;
using Engine.Hosting;
using Game.Audio;
using Game.Bundles;
using Game.DevConsole;
using Game.Framework;
using Game.Framework.Utility;
using Game.IdleScreen;
using Game.Shell;

namespace Play.Tests.Shell;

/// <summary>The way from the boot into the building, when nothing goes wrong.</summary>
public sealed class StartTests : PlayedGame
{
    [Fact]
    public void Thirteen_goals_lead_into_the_building_and_each_is_named_on_the_title()
    {
        List<string> headers = [];
        Session.Boot();
        Host.RunUntil(ServiceManager.Exists<GoalManager>);
        var title = Runtime.Scenes.FindAll<StartupLoadingScreen>().Single();
        var goals = ServiceManager.Resolve<GoalManager>();
        goals.OnGoalStart += goal => Assert.Contains(LanguageManager.Get(goal.Name), Read(title));
        goals.OnGoalStart += goal => headers.Add($"{goal.Index + 1} {goal.Name}");
        AwaitStart();

        Assert.Equal("13 Load_Complete", headers[^1]);
        Assert.True(title.IsDestroyed && Panels.IsPanelOpen<MainHUDPanel>() && Panels.IsPanelOpen<IdlePanel>());
        Assert.False(Panels.IsAnyUILocked);
        Assert.True(Simulation.HasContent);
    }

    [Fact]
    public void A_first_start_and_a_return_to_the_window_give_nothing_to_warn_of()
    {
        Start();
        Host.Minimise();
        Host.Run(seconds: 1);
        Host.Restore();
        Host.Run(seconds: 1);

        Host.AssertNoWarnings();
    }

    [Fact]
    public void The_title_rises_from_a_finished_building_and_its_music_ends()
    {
        var music = Runtime.Assets.Load<SoundFX>("sounds/music_title");
        Session.Boot();
        AcceptTermsUntil(() => music.isPlaying);
        AcceptTermsUntil(() => Session.HasStarted);

        Assert.NotEmpty(Screen.generatorUIs);
        for (var step = 0; step < 10; step++)
        {
            Look($"leaving-{step}");
            Host.Run(seconds: 0.1);
        }
        Assert.Empty(Runtime.Scenes.FindAll<StartupLoadingScreen>());
        Assert.False(music.isPlaying);
    }

    [Fact]
    public void The_terms_are_asked_for_until_they_are_accepted_and_never_again()
    {
        Session.Boot();
        Await<LegalPopupPanel>();
        Host.Run(seconds: 5);
        Look("terms");
        Host.Tap(Key.Enter);
        Assert.True(Runtime.Focus is { IsVisible: true, Current: not null });
        Host.Tap(Key.Escape);
        Host.Tap(Key.Escape);
        Assert.True(Runtime.IsQuitting && !Session.HasStarted);

        Quit();
        Session.Boot();
        Click(Await<LegalPopupPanel>().acceptButton);
        AwaitStart();

        Quit();
        Session.Boot();
        Host.RunUntil(() => Session.HasStarted);
    }

    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void A_link_of_the_terms_opens_its_page_or_without_one_shows_a_text(string language)
    {
        LanguageManager.SetLanguage(language);
        ConfigDatabase.SetConfigValues("""{"terms_of_service_url": "https://example.org/terms"}""");
        Session.Boot();
        var terms = Await<LegalPopupPanel>();
        Click(terms.tosButton);
        Click(terms.privacyButton);
        Host.Run(seconds: 0.5);
        Look($"privacy-{language}");

        Assert.Equal("https://example.org/terms", Assert.Single(Host.OpenedLinks).AbsoluteUri);
        Assert.Contains(LanguageManager.Get("LegalPrivacyText"), Read(terms));

        Host.Tap(Key.Escape);
        Assert.Contains(LanguageManager.Get("LegalText"), Read(terms));
        Assert.False(Runtime.IsQuitting);
    }

    [Fact]
    public void A_new_account_inherits_nothing_from_the_last()
    {
        string[] keys = [TermsOfService.PrefKey, MaxUnitsSetting.Key, "override_hud_reveal_level_shop", "RatingAgreed"];
        foreach (var key in keys)
            Runtime.Preferences.SetInt(key, 1);
        Session.Boot();
        Await<LegalPopupPanel>();

        Assert.All(keys, key => Assert.Equal(0, Runtime.Preferences.GetInt(key)));
    }

    [Fact]
    public void The_window_may_be_minimised_and_restored_in_any_frame_of_the_start_up()
    {
        Session.Boot();
        for (var frame = 0; frame < 600 && !Session.HasStarted; frame++)
        {
            TermsOfService.MarkAccepted();
            Host.Minimise();
            Host.Restore();
        }

        AwaitStart();
    }

    [Fact]
    public void What_is_bought_just_before_minimising_reaches_the_server()
    {
        Start();
        Simulation.CurrentStage!.generators[0].Buy();
        Host.Minimise();
        Host.RunFrames(3);
        Restart();

        Assert.True(Simulation.CurrentStage!.generators[0].generatorSavedData.isPurchased);
    }

    [Theory]
    [InlineData(1.0, false)]
    [InlineData(1.7, true)]
    public void Only_a_long_lock_brings_up_the_ring(double seconds, bool isShown)
    {
        Start();
        Host.RunUntil(() => !Panels.IsAnyUILocked);
        Panels.AddLock(this);
        Host.Run(seconds);
        Look($"wait-{isShown}");
        Assert.Equal(isShown ? ["Loading…"] : [], Read(Panels.FindPanelIfExists<LoadingWidget>()!));

        Panels.RemoveLock(this);
        Host.Run(seconds: 2);
        Assert.False(Panels.IsPanelOpen<LoadingWidget>());
    }

    [Fact]
    public void Downloads_are_followed_from_nothing_to_all()
    {
        Start();
        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        Host.RunUntil(() => !bundles.isLoading);
        using var tracker = new DownloadProgressTracker(bundles);
        bundles.LoadAssetBundleWithoutDependencies("shoppanel");
        bundles.LoadAssetBundleWithoutDependencies("tradepanel");
        tracker.Tick();
        Assert.Equal((0, 2, 0), (tracker.CurrentFiles, tracker.TotalFiles, tracker.Progress));

        Host.RunUntil(() => !bundles.isLoading);
        tracker.Tick();
        Assert.Equal((2, 2, 1), (tracker.CurrentFiles, tracker.TotalFiles, tracker.Progress));
    }

    [Theory]
    [InlineData("production", false)]
    [InlineData("dev", true)]
    public void Players_see_the_version_only_if_they_ask_for_it(string environment, bool isShown)
    {
        ConfigDatabase.SetSessionOverride("env", environment);
        Start();
        Look($"version-{environment}");

        Assert.Equal(!isShown, GameCommands.versionOverlay!.Toggle());
        Assert.Equal(Server.GameServerAddress, GameCommands.versionOverlay.server.Value);
    }
}
