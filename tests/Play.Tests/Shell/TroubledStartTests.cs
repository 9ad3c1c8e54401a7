using Engine;
using Engine.Hosting;
using Game.Bundles;
using Game.Framework;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Shell;

/// <summary>Whatever goes wrong on the way in, the player is told, and gets in once it is put right.</summary>
public sealed class TroubledStartTests : PlayedGame
{
    private const string Trouble = "Something went out";
    private const string Advice = "The game could not finish starting. Please check your connection and try again.";

    private readonly Gateway _gateway;

    public TroubledStartTests()
    {
        _gateway = new Gateway(Server.PlatformAddress);
        Session.UseBackend(new Uri(_gateway.Address));
    }

    [Fact]
    public void An_absent_backend_is_asked_again_for_as_long_as_the_player_likes()
    {
        Session.UseBackend(Server.Address);
        StopBackend();
        Session.Boot();
        Expect("retry", Trouble, Advice, "Okay");
        Click("Okay");
        Expect("retry", Trouble, Advice, "Okay");

        StartBackend();
        RetryAndPlay();
    }

    [Theory]
    [InlineData("/basic/accounts/me")]
    [InlineData("/game/user")]
    public void A_reply_that_is_cut_short_is_asked_for_again_unnoticed(string path)
    {
        _gateway.Plan(path, Gateway.Broken, "[{}]", times: 3);
        Start();
    }

    [Theory]
    [InlineData("/basic/auth/token", 503, "")]
    [InlineData("/basic/accounts/me", 200, "<html>Welcome to the hotel's network</html>")]
    [InlineData("/game/user", 500, "")]
    [InlineData("/game/user", 200, "<html>Welcome to the hotel's network</html>")]
    [InlineData("/game/user", 200, "{}")]
    [InlineData("/game/user", 401, """{"ban": true}""")]
    [InlineData("/game/user", 403, "[]")]
    [InlineData("/game/resource", 500, "")]
    [InlineData("/game/resource", 200, "{}")]
    public void A_refusal_or_nonsense_can_be_retried(string path, int status, string body)
    {
        _gateway.Plan(path, status, body, times: 100);
        Session.Boot();
        Expect("retry", Trouble, Advice, "Okay");

        _gateway.DropPlans();
        RetryAndPlay();
    }

    [Theory]
    [InlineData("/basic/auth/token", 507, "The ledger is out of ink")]
    [InlineData("/game/user", 507, "The ledger is out of ink")]
    [InlineData("/game/user", 409, "Dravella cannot read this")]
    public void Trouble_with_the_save_is_not_blamed_on_the_connection_and_enter_answers_after_a_click_beside(
        string path, int status, string title)
    {
        _gateway.Plan(path, status, $$"""{"status": {{status}}, "message": "The disk is full. (/somewhere)"}""", times: 100);
        Session.Boot();
        var dialog = Read(Await<ErrorPanel>());
        Look($"save-{status}");
        Assert.Equal((title, status == 507), (dialog[0], dialog[1].EndsWith("(/somewhere)", StringComparison.Ordinal)));
        TakeErrors();

        _gateway.DropPlans();
        Host.Click(new Vector2(5, 5));
        Host.Tap(Key.Enter);
        AwaitStart();
    }

    [Theory]
    [InlineData("""{"ban": true, "reason": null}""", "The guild has closed this account.\nNo day is set for opening it again.")]
    [InlineData("""{"ban": 1, "expires": 90}""", "The guild has closed this account.\nIt opens again in 1m 30s.")]
    [InlineData("""{"ban": 1, "message": "Out.", "reason": "Ate {0} moths", "expires": 3600.5}""",
        "Out.\nThe reason: Ate {0} moths\nIt opens again in 1h.")]
    [InlineData("""{"ban": 1, "message": "Out.", "reason": "Named <size=900>", "expires": 60}""",
        "Out.\nThe reason: Named <noparse><</noparse>size=900>\nIt opens again in 1m.")]
    public void A_banned_player_learns_why_and_for_how_long(string reply, string text)
    {
        _gateway.Plan("/game/user", 403, reply);
        Session.Boot();
        Expect("ban", "The door is shut", text, "Okay");

        RetryAndPlay();
        Assert.Equal(2, _gateway.Calls("/game/user?").Count);
    }

    [Theory]
    [InlineData("loadingwidget")]
    [InlineData("legalpopuppanel")]
    [InlineData("mainhudpanel")]
    [InlineData("idlepanelantfarm")]
    [InlineData("wallet")]
    public void A_missing_bundle_is_asked_for_again(string missing)
    {
        Session.Boot();
        var putBack = TakeAwayBundle(missing);
        Expect("retry", Trouble, Advice, "Okay");

        putBack();
        RetryAndPlay();
    }

    [Theory]
    [InlineData("""{"volume": 1""")]
    [InlineData("""{"cid": "varrow", "pid": "desktop", "platform": "", "volume": "loud"}""")]
    public void An_unreadable_configuration_is_named_as_the_trouble(string configuration)
    {
        ConfigDatabase.SetConfigValues(configuration);
        Runtime.Scenes.Load("Loading");
        Expect("configuration", Trouble, LanguageManager.Get("ErrorConfigurationText"));

        Host.Tap(Key.Escape);
        Expect("configuration", Trouble, LanguageManager.Get("ErrorConfigurationText"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void There_is_no_way_past_the_minimum_version(bool hasStorePage)
    {
        ConfigDatabase.SetConfigValues(
            $$"""{"asset_version_url": "{{_gateway.Address}}/versions/", "check_minimum_version": true}""");
        if (hasStorePage)
            ConfigDatabase.SetConfigValues("""{"store_page_url": "https://store.example/varrow"}""");
        var files = $"/versions/{AssetBundleManager.GetPlatformFolderForAssetBundles()}";
        _gateway.Plan($"{files}_minimum", 200, "99.1.0\n");
        _gateway.Plan($"{files}_{BuildVersion.ClientVersion}", 200, "1");
        string[] dialog =
        [
            "Older than the bread", $"You have version {BuildVersion.ClientVersion}. The town has moved on to 99.1.0.",
            .. hasStorePage ? ["Update", "Okay"] : Array.Empty<string>(),
        ];
        Session.Boot();
        Expect($"outdated-{hasStorePage}", dialog);

        Host.Tap(Key.Escape);
        Expect($"outdated-{hasStorePage}", dialog);
        Assert.Equal(hasStorePage ? 1 : 0, Host.OpenedLinks.Count);
        Assert.False(Session.HasStarted);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_whom_the_server_has_forgotten_may_wait_for_the_old_data_or_start_anew(bool comesBack)
    {
        Start();
        Quit();
        StopBackend();
        Directory.Move(ServerFolder, ServerFolder + ".away");
        StartBackend();
        Session.Boot();
        Assert.Equal("Not in the ledger", Read(Await<ErrorPanel>())[0]);
        Look("unknown-account");

        if (comesBack)
        {
            StopBackend();
            Directory.Delete(ServerFolder, recursive: true);
            Directory.Move(ServerFolder + ".away", ServerFolder);
            StartBackend();
        }
        Click(comesBack ? "Okay" : "Start anew");
        Host.RunUntil(() => Session.HasStarted || !TermsOfService.HasAccepted);

        Assert.Equal(comesBack, TermsOfService.HasAccepted);
        AwaitStart();
        TakeErrors();
    }

    public override void Dispose()
    {
        _gateway.Dispose();
        base.Dispose();
    }

    /// <summary>Has the game load its bundles from a copy without this one, and returns what makes the copy whole.</summary>
    private Action TakeAwayBundle(string name)
    {
        Host.RunUntil(() => ServiceManager.Exists<AssetBundleManager>() && ServiceManager.Resolve<AssetBundleManager>().isReady);
        var bundles = ServiceManager.Resolve<AssetBundleManager>();
        var shipped = new DirectoryInfo(new Uri(bundles.baseDownloadUrl!).LocalPath);
        var copy = Directory.CreateDirectory(Path.Combine(Host.Folders.Data, "bundles", shipped.Name));
        foreach (var archive in shipped.GetFiles().Where(archive => archive.Name != name))
            Copy(archive.Name);
        bundles.baseDownloadUrl = new Uri(copy.FullName + "/").AbsoluteUri;
        return () => Copy(name);

        void Copy(string bundle) => File.Copy(Path.Combine(shipped.FullName, bundle), Path.Combine(copy.FullName, bundle));
    }

    private void Expect(string picture, params string[] dialog)
    {
        AcceptTermsUntil(() => Usable<ErrorPanel>() is not null);
        Assert.Equal(dialog, Read(Await<ErrorPanel>()));
        Host.Run(seconds: 0.5);
        Look(picture);
        TakeErrors();
    }

    private void RetryAndPlay()
    {
        Click("Okay");
        AwaitStart();
        Assert.False(Panels.IsAnyUILocked || Panels.IsPanelOpen<ErrorPanel>());
    }
}
