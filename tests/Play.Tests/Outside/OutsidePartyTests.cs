using Engine;
using Game.Ads;
using Game.Analytics;
using Game.Framework;
using Game.Shell;
using Game.Social;
using Game.Ui;

namespace Play.Tests.Outside;

public sealed class OutsidePartyTests : OutsideGame
{
    private readonly List<string> _calls = [];

    [Fact]
    public void Attribution_hears_nothing_before_the_terms_and_its_count_of_ads_outlasts_the_preferences()
    {
        OutsideParties.Current = new() { Attribution = () => Spy.On<IAttributionSdk>(new DiscardingSdk(), Note) };
        Session.Boot();
        Await<LegalPopupPanel>();
        Host.Run(seconds: 3);
        Assert.Empty(_calls);

        AwaitStart();
        Assert.Contains("Initialize", _calls);
        Assert.Contains($"SetCustomUserId {PlayerId}", _calls);
        for (var ads = 0; ads < 9; ads++)
            SingularAttributionService.TrackAdWatched("currency", AdResult.Skipped);
        Host.Run(seconds: 1);
        Runtime.Preferences.Delete(SingularAttributionService.PlayerPref_Key_TotalAdWatch);
        Restart();

        _calls.Clear();
        SingularAttributionService.TrackAdWatched("currency", AdResult.Finished);
        SingularAttributionService.TrackAdWatched("currency", AdResult.Finished);
        foreach (var level in (int[])[1, 2, 5, 5, 10])
            SingularAttributionService.TrackLevelComplete("any", level);
        Assert.Equal(
            ["Event watched_10_ads", "Event level_1_complete", "Event level_5_complete", "Event level_10_complete"], _calls);
    }

    [Fact]
    public void The_usage_statistics_learn_of_the_player_and_of_the_tenth_ad_only()
    {
        OutsideParties.Current = new() { MobileAnalytics = () => Spy.On<IMobileAnalyticsSdk>(new DiscardingSdk(), Note) };
        StartIn("glasshouse");
        for (var ads = 0; ads < 12; ads++)
            FirebaseAnalyticsManager.AdWatched();

        string[] expected =
        [
            $"SetUserId {PlayerId}", $"SetCrashReporterUserId {PlayerId}", "SetUserProperty max_operation 3",
            "SetUserProperty ops_completed 3", "SetUserProperty spend_total 0", "LogEvent Watched10Ads",
        ];
        Assert.All(expected, call => Assert.Single(_calls, call));
        Assert.Contains(_calls, call => call.StartsWith("SetUserProperty install_date", StringComparison.Ordinal));
    }

    [Fact]
    public void The_game_starts_and_plays_although_every_party_throws()
    {
        OutsideParties.Current = new()
        {
            Attribution = () => Broken<IAttributionSdk>(new DiscardingSdk()),
            MobileAnalytics = () => Broken<IMobileAnalyticsSdk>(new DiscardingSdk()),
            Ads = () => Broken<IRewardedAdSdk>(new PlaybillNetwork()),
            Offerwall = () => Broken<IOfferwallSdk>(new ErrandWall()),
            SupportDesk = () => Broken<ISupportDeskSdk>(new HelpPageDesk()),
        };
        StartIn("glasshouse");

        Click(Screen.officeSelector.boostAdIndicator!);
        var popup = Await<AdModifierPopup>();
        Assert.False(popup.confirmButton.Interactable);
        Host.Run(seconds: 1.5);
        Click(popup.confirmButton);
        Assert.True(Simulation.ServerContent.boostAd!.endAt.IsIncomplete);

        Panels.GotoPanel<GameSettingsMenu>();
        Assert.False(Await<GameSettingsMenu>().helpButton.IsRunning);
        Assert.All(TakeErrors(), error => Assert.Contains("Out of order", error));

        static T Broken<T>(T party) where T : class => Spy.On(party, (call, _) =>
        {
            if (call.Split('_')[0] is not ("add" or "remove" or "get"))
                throw new InvalidOperationException("Out of order");
        });
    }

    [Fact]
    public void A_wall_that_fails_to_connect_three_times_hides_its_button()
    {
        var wall = new UnreachableWall();
        OutsideParties.Current = new() { Offerwall = () => wall };
        StartIn("great_lamp");
        SocialEngagementPopupPanel.OpenWith();

        Assert.False(Await<SocialEngagementPopupPanel>().tapJoyOfferwallButton.IsRunning);
        Assert.Equal(3, wall.Attempts);
    }

    [Fact]
    public void The_menu_leads_to_the_help_the_noticeboard_and_the_review_and_shows_unread_messages()
    {
        StartIn("harbour_kiosk", isAutomated: false);
        Panels.GotoPanel<GameSettingsMenu>();
        var menu = Await<GameSettingsMenu>();
        foreach (var (count, isShown) in (ReadOnlySpan<(string, bool)>)[("0", false), ("1", true), ("x", true)])
        {
            ServiceManager.Resolve<HelpshiftService>().didReceiveUnreadMessagesCount(count);
            Assert.Equal(isShown, menu.helpNotification!.IsRunning);
        }

        Look("menu");
        Click(menu.helpButton);
        Assert.False(menu.helpNotification!.IsRunning);
        Click(menu.Owner.GetInChildren<SocialMediaLinkComponent>()!);
        Click(menu.reviewButton);
        var prompt = Await<ReviewPromptPanel>();
        Look("review");
        Click(prompt.rateButton);

        Assert.Equal(["/town/help", "/town/board", "/town/thanks"], Host.OpenedLinks.Select(link => link.AbsolutePath));
        Assert.All(Host.OpenedLinks, link => Assert.Equal(Server.Address.Authority, link.Authority));
        Assert.Equal(("1", 1), (TheEvent("review_prompt_end")["user_action"], Runtime.Preferences.GetInt("RatingAgreed")));
    }

    [Fact]
    public void Without_a_browser_the_help_offers_its_address()
    {
        StartIn("harbour_kiosk", isAutomated: false);
        Host.HasBrowser = false;
        Panels.GotoPanel<GameSettingsMenu>();
        Click(Await<GameSettingsMenu>().helpButton);
        var notice = Await<ConfirmationPopupPanel>();
        Look("no-browser");
        Click(notice.normalConfirm.confirmBtn);

        Assert.Equal("/town/help", new Uri(Host.Clipboard).AbsolutePath);
    }

    [Fact]
    public void Without_a_store_the_review_falls_back_on_the_panel_and_calls_back_once()
    {
        StartIn("harbour_kiosk", isAutomated: false);
        var calls = 0;
        ServiceManager.Resolve<CoroutineService>().StartRoutine(AppReviewManager.LaunchInAppReview(() => calls++));
        Click(Await<ReviewPromptPanel>().closeButton!);

        Assert.Equal((1, "0"), (calls, TheEvent("review_prompt_end")["user_action"]));
        Assert.Empty(Host.OpenedLinks);
    }

    private void Note(string call, object?[] arguments)
    {
        lock (_calls)
            _calls.Add(string.Join(' ', arguments.OfType<string>().Prepend(call)));
    }

    private sealed class UnreachableWall : IOfferwallSdk, IOfferwallPlacement
    {
        public event Action? ConnectFailed;

        public event Action? ConnectSucceeded { add { } remove { } }

        public event Action<IOfferwallPlacement>? ContentReady { add { } remove { } }

        public event Action<IOfferwallPlacement>? ContentShown { add { } remove { } }

        public event Action<IOfferwallPlacement>? ContentDismissed { add { } remove { } }

        public int Attempts { get; private set; }

        public bool IsConnected => false;

        public bool IsContentReady => false;

        public string Name => TapjoyService.PLACEMENT_OFFERWALL;

        public void Connect()
        {
            Attempts++;
            ConnectFailed?.Invoke();
        }

        public IOfferwallPlacement CreatePlacement(string name) => this;

        public void SetUserId(string id) { }

        public void RequestContent() { }

        public void ShowContent() { }
    }
}
