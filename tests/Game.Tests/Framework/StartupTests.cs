using System.Text;
using Engine;
using Engine.Assets;
using Engine.Platform;
using Game.Account;
using Game.Analytics;
using Game.Bundles;
using Game.DevConsole;
using Game.Framework;
using Game.Framework.Utility;
using Game.Online.Platform;
using Game.Shell;
using static Game.Bundles.AssetBundleManager;

namespace Game.Tests.Framework;

/// <summary>The framework's goals, with real version files and bundles, and a platform whose answers the test gives.</summary>
public sealed class StartupTests : TestGame
{
    private readonly App _app;
    private readonly List<CoreEvent> _events = [];
    private ScriptedPlatform _platform = null!;

    public StartupTests()
    {
        Spawn<VexorCommands>();
        _app = Spawn<App>();
    }

    private static GoalManager Goals => ServiceManager.Resolve<GoalManager>();

    [Fact]
    public void The_goals_run_in_order_and_each_is_reported()
    {
        Start();
        Assert.Equal(
            "InitAttributionService InitPlatform LoadAssetBundleAndMinimumClientVersion "
                + "WaitForAssetBundles WaitForPlatform Game",
            string.Join(' ', Reported("step_complete", "goal_name")).Replace("Load_", ""));
        Assert.Equal(("startup_complete", true), (_events[^1].eventName, _app.Outcome));
        Assert.Null(_platform.Analytics.CustomSettings);
        Assert.Equal(["variant", "qzid 42"], _app.Calls);
        Assert.Equal(BuildVersion.BuildNumberString, _app.AssetConfig.assetBundleVersion);
    }

    [Fact]
    public void Without_a_content_server_no_bundle_is_touched()
    {
        ConfigDatabase.Clear();
        Configure("""{"volume": 0.5}""");
        Start();
        Assert.Equal((4, false), (Reported("step_complete", "goal_name").Count, ServiceManager.Exists<AssetBundleManager>()));
        Assert.Equal(0.5f, Runtime.Sound.MasterVolume);
    }

    [Theory]
    [InlineData(6.5, 6.5)]
    [InlineData(7.5, 0)]
    public void A_late_start_up_is_timed_from_its_own_beginning(double delay, float counted)
    {
        Host.Run(delay);
        Start();
        Assert.InRange((float)Reported("step_complete", "seconds_from_start")[0]!, counted, counted + 0.1f);
    }

    [Fact]
    public void A_failed_sign_in_is_started_again_and_the_retry_waits_for_that_attempt()
    {
        Start(platformFailures: 1);
        Assert.Equal("LOGIN PANIC (retry): Load_WaitForPlatform 503:3:gateway:0:Down", Assert.Single(TakeErrors()));
        Assert.Equal(["EN", "EN"], _platform.Attempts);

        Retry();
        Assert.True(_app.Outcome);
        Assert.Single(_app.Calls, "qzid 42");
    }

    [Fact]
    public void A_sign_in_that_failed_before_anybody_waited_for_it_is_reported_too()
    {
        Start(platformFailures: 1, prepare: () => _platform.SecondsToAnswer = 0);
        Assert.Contains("Load_WaitForPlatform", Assert.Single(TakeErrors()));

        Retry();
        Assert.True(_app.Outcome);
    }

    [Fact]
    public void A_social_network_that_fails_to_start_does_not_stop_the_game()
    {
        OutsideParties.Current = new() { SocialNetwork = () => new BrokenNetwork() };
        Start();
        Assert.Contains("No network today", Assert.Single(TakeErrors()));
        Assert.True(_app.Outcome);
    }

    [Theory]
    [InlineData(" 42 \n", "42", 0)]
    [InlineData("42,abc", "42", 0)]
    [InlineData("42,7,9", "42", 7)]
    public void A_missing_bundle_version_can_be_retried(string file, string version, int cacheClearId)
    {
        UseVersionFiles();
        Start();
        Assert.Contains("Failed to load version from: file:", Assert.Single(TakeErrors()));

        Publish(BuildVersion.ClientVersion, file);
        Retry();
        Assert.Equal((true, version, cacheClearId),
            (_app.Outcome, _app.AssetConfig.assetBundleVersion, _app.AssetConfig.assetForceCacheClearId));
    }

    [Theory]
    [InlineData("2.31", true, null)]
    [InlineData("2.31.0", true, null)]
    [InlineData(" 2.31.1\n", false, "below 2.31.1")]
    [InlineData("3", null, null)]
    [InlineData(null, null, null)]
    public void The_minimum_version_passes_fails_or_asks_for_a_retry(string? minimum, bool? outcome, string? call)
    {
        Mount(AssetLibrary.Resources, ("REVISION.txt", "CLIENT_VERSION: 2.31.0"));
        UseVersionFiles();
        Configure("""{"check_minimum_version": true}""");
        Publish("2.31.0", "1");
        if (minimum is not null)
            Publish("minimum_version", minimum);

        Start();
        Assert.Equal((outcome, call), (_app.Outcome, _app.Calls.Find(made => made.StartsWith("below"))));
        Assert.Equal(outcome is true ? [] : [outcome is null], Reported("login_panic", "retry"));
        Assert.Equal(outcome is not true, TakeErrors().Count > 0);
    }

    [Theory]
    [InlineData(3, BundleVariantLevel.xd)]
    [InlineData(4, BundleVariantLevel.hd)]
    [InlineData(-1, BundleVariantLevel.hd)]
    public void A_configured_variant_takes_the_place_of_the_choice(int configured, BundleVariantLevel expected)
    {
        Configure($$"""{"asset_variant_override": {{configured}}}""");
        Start();
        Assert.EndsWith($"/{expected}/", ServiceManager.Resolve<AssetBundleManager>().baseDownloadUrl);
        Assert.DoesNotContain("variant", _app.Calls);
    }

    [Theory]
    [InlineData(1499, 6, true)]
    [InlineData(4000, 4.4f, true)]
    [InlineData(1500, 4.5f, false)]
    public void A_small_device_is_one_with_little_memory_or_screen(int megabytes, float inches, bool isSmall) =>
        Assert.Equal(isSmall, QZApp.IsSmallDevice(megabytes, inches));

    [Theory]
    [InlineData("77.b", "77.b")]
    [InlineData("../../elsewhere", "1")]
    [InlineData("..", "1")]
    public void A_link_may_choose_the_bundle_version_but_not_a_path(string asked, string used)
    {
        Mount(AssetLibrary.Resources, ("REVISION.txt", "BUILD_NUMBER: 1"));
        DeepLink.SetInitialUrl($"varrow://play?asset_bundle_override={asked}");
        Start();
        Assert.Equal(used, _app.AssetConfig.assetBundleVersion);
    }

    [Fact]
    public void Bundles_that_cannot_be_had_ask_for_a_retry()
    {
        Session.UseBackend("", "", new Uri(Host.Folders.Data).AbsoluteUri + "/");
        Start(prepare: () => ServiceManager.Resolve<AssetBundleManager>().StreamingAssetsPath = Host.Folders.Data);
        Assert.Equal(["Load_WaitForAssetBundles"], Reported("login_panic", "step"));
        Assert.NotEmpty(TakeErrors());

        ServiceManager.Resolve<AssetBundleManager>().StreamingAssetsPath = ContentFolder.Shipped;
        Retry();
        Assert.True(_app.Outcome);
    }

    private void Start(int platformFailures = 0, Action? prepare = null)
    {
        _app.Initialize(typeof(StartupTests).Assembly);
        Provide<PlatformService>(_platform = new ScriptedPlatform(platformFailures));
        _platform.User.id = 42;
        _platform.Analytics.Tracked += (tracked, _) => _events.Add((CoreEvent)tracked);
        prepare?.Invoke();
        _app.Run();
        RunToHalt();
    }

    private void Retry()
    {
        _app.IsWaitingForRetry = false;
        Assert.True(Goals.CurrentGoal!.Retry());
        RunToHalt();
    }

    private void RunToHalt() => Host.RunUntil(() => _app.Outcome is not null || _app.IsWaitingForRetry);

    private List<object?> Reported(string eventName, string parameter) =>
        [.. _events.Where(tracked => tracked.eventName == eventName).Select(tracked => tracked.eventParams[parameter])];

    private void UseVersionFiles() => Configure($$"""{"asset_version_url": "{{new Uri(Host.Folders.Data).AbsoluteUri}}/"}""");

    private void Publish(string name, string text) => AtomicFile.Write(
        Path.Combine(Host.Folders.Data, $"{GetPlatformFolderForAssetBundles()}_{name}.txt"), Encoding.UTF8.GetBytes(text));

    private sealed class App : QZApp
    {
        public List<string> Calls { get; } = [];

        public bool? Outcome { get; private set; }

        public bool IsWaitingForRetry { get; set; }

        public void Run() => InitiateGoals();

        public override void ConfigureGoalManager(GoalManager goalManager)
        {
            goalManager.OnFinished += succeeded => Outcome = succeeded;
            goalManager.OnGoalRetry += _ => IsWaitingForRetry = true;
        }

        public override void AddGoals(GoalManager goalManager) => goalManager.AddGoalWithTasks("Game");

        protected override void OnQzidAvailable(long qzid) => Calls.Add($"qzid {qzid}");

        protected override void OnVersionBelowMinimum(string minimumVersion) => Calls.Add($"below {minimumVersion}");

        protected override void ChooseAssetBundleVariant() => Calls.Add("variant");
    }

    private sealed class BrokenNetwork : ISocialNetworkSdk
    {
        public string? AccessToken => null;

        public void Init(Action onComplete) => throw new InvalidOperationException("No network today");

        public void LogIn(string[] readPermissions, Action onAnswer) => onAnswer();

        public void LogOut()
        {
        }
    }

    private sealed class ScriptedPlatform(int failures) : PlatformService
    {
        public List<string> Attempts { get; } = [];

        public float SecondsToAnswer { get; set; } = 0.5f;

        public override Promise<Unit> Initialize(string language)
        {
            Attempts.Add(language);
            var attempt = new Promise<Unit>();
            ServiceManager.Resolve<CoroutineService>().StartNew("platform", Answer(attempt, fails: Attempts.Count <= failures));
            return attempt;
        }

        private System.Collections.IEnumerator Answer(Promise<Unit> attempt, bool fails)
        {
            if (SecondsToAnswer > 0)
                yield return Wait.Seconds(SecondsToAnswer);
            if (fails)
                attempt.CompleteError(new ErrorCode(new PlatformError(503, "gateway", "Down")));
            else
                attempt.CompleteSuccess(default);
        }
    }
}
