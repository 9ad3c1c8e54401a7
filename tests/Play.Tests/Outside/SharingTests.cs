using Engine;
using Engine.Hosting;
using Game.Ads;
using Game.Framework;
using Game.IdleScreen;
using Game.Rewards;
using Game.Social;
using Game.Ui;

namespace Play.Tests.Outside;

public sealed class SharingTests : OutsideGame
{
    [Fact]
    public void A_lit_lamp_is_signed_for_pinned_up_and_paid_once()
    {
        StartIn("glasshouse");
        var lamp = ShowLitLamp();
        Look("share-lamp");
        Click(lamp.socialShareButton!);
        SignTheBoard();

        var popup = Await<SocialShareRewardConfirmPopup>();
        Assert.Contains("3: ", popup.message.Value);
        Look("share-popup");
        Host.Run(seconds: 40, step: 0.25);
        popup.message.Value = "<script>alert(1)</script>";
        Click(popup.confirmButton);
        var reward = Await<GenericRewardPanel>();
        Look("share-reward");
        Click(reward.continueButton);
        Host.Run(seconds: 3);

        Assert.Equal((1, false, true), (Sunstones, reward.IsOpen, lamp.IsOpen));
        Assert.Contains("&lt;script&gt;", NoticeboardPage.Read());
        Assert.Equal(
            ["auth_start", "auth_finished", "authorized", "post_status", "post_status_finished"],
            Tracked.Where(each => each.category == "social").Select(each => each.eventName["twitter_".Length..]));

        Click(lamp.proceedButton);
        Assert.False(ShowLitLamp().socialShareButton!.IsRunning);
    }

    [Fact]
    public void An_unsigned_board_unlocks_the_game_after_thirty_seconds()
    {
        StartIn("glasshouse");
        SocialShareButton.StaticOnClickAuthorize();
        Host.Run(seconds: 29, step: 0.25);
        Assert.True(Panels.IsAnyUILocked);

        var notice = Await<SocialShareRewardPendingPopup>();
        Look("share-unsigned");
        Assert.Contains("The board was not signed. Nothing was pinned up.", Read(notice));
        Host.Tap(Key.Escape);
        Host.Run(seconds: 1);
        Assert.True(IdlePanel.IsTopmostAndInteractable);
    }

    [Fact]
    public void A_board_that_is_signed_behind_the_notice_counts_once_that_is_closed()
    {
        StartIn("glasshouse");
        SocialShareButton.StaticOnClickAuthorize();
        Host.Run(seconds: 31, step: 0.25);
        var notice = Await<SocialShareRewardPendingPopup>();
        SignTheBoard();
        Host.Run(seconds: 1);
        Assert.Equal((true, true), (TwitterService.Authorized, notice.IsOpen));

        Host.Tap(Key.Escape);
        Await<SocialShareRewardConfirmPopup>();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Without_a_browser_the_address_can_be_copied_and_the_board_signed_by_hand(bool copies)
    {
        StartIn("glasshouse");
        Host.HasBrowser = false;
        SocialShareButton.StaticOnClickAuthorize();
        var offer = Await<ConfirmationPopupPanel>();
        Host.Run(seconds: 40, step: 0.25);
        Look("share-no-browser");

        Click(copies ? offer.normalConfirm.confirmBtn : offer.normalConfirm.cancelBtn);
        Host.Run(seconds: 1);
        Assert.Equal((false, copies), (offer.IsOpen, Panels.IsAnyUILocked));
        if (!copies)
            return;

        NoticeboardPage.Sign(new Uri(Host.Clipboard));
        Await<SocialShareRewardConfirmPopup>();
        Assert.False(Panels.IsAnyUILocked);
    }

    [Fact]
    public void Of_two_attempts_to_sign_the_later_gets_the_answer()
    {
        StartIn("glasshouse");
        var answers = new List<string>();
        TwitterService.AuthorizeTwitter(() => answers.Add("first"), null);
        TwitterService.AuthorizeTwitter(() => answers.Add("before the first was sent to the board"), null);
        Host.RunUntil(() => Host.OpenedLinks.Count == 1);
        TwitterService.AuthorizeTwitter(() => answers.Add("later"), null);
        Host.RunUntil(() => Host.OpenedLinks.Count == 2);

        SignTheBoard();
        Host.RunUntil(() => answers.Count > 0);
        Host.Run(seconds: 31, step: 0.25);
        Assert.Equal(["later"], answers);
        Assert.False(Panels.IsAnyUILocked);
    }

    [Fact]
    public void The_pay_on_show_turns_to_brass_with_the_thirty_first_post_and_a_repeat_is_explained()
    {
        StartIn("great_lamp_again", "festival_hat level 1, coat_that_fits level 1, nightgown level 1, paper_captain level 1");
        SocialShareButton.StaticOnClickAuthorize();
        SignTheBoard();
        Await<SocialShareRewardConfirmPopup>().Close();
        for (var post = 0; post < 30; post++)
        {
            TwitterService.TwitterPostStatus($"Notice {post}", null, null, null, null)!.Send();
            Host.RunFrames(2);
        }

        Server.Deliver(Host, "costume.day_off", 1);
        var before = Brass;
        Assert.Contains("20", Post("The last"));
        Click(Await<GenericRewardPanel>().continueButton);
        Assert.Equal((30, before + 20), (Sunstones, Brass));

        Post("The last");
        Assert.Contains(Read(Await<ErrorPanel>()), line => line.Contains("the very same words"));

        string[] Post(string text)
        {
            SocialShareRewardConfirmPopup.OpenWith(text, null, null, null);
            var popup = Await<SocialShareRewardConfirmPopup>();
            var shown = Read(popup);
            Click(popup.confirmButton);
            return shown;
        }
    }

    [Theory]
    [InlineData("clock_row", true, false)]
    [InlineData("glasshouse", true, true)]
    [InlineData("glasshouse", false, false)]
    public void A_newcomer_can_be_shared_from_the_glasshouse_on_unless_sharing_is_off(string building, bool isOn, bool isShown)
    {
        StartIn(building);
        Game.Account.Character.SaveTwitterToPreference(isOn);
        Server.Deliver(Host, "agent.bellweather", 1);
        RewardUnlockPanel.OpenWith([Game.Account.Character.GetFirst()!.collection[^1]], null);
        var panel = Await<RewardUnlockPanel>();
        Host.Run(seconds: 2);
        if (isShown)
            Look("share-newcomer");
        Assert.Equal(isShown, panel.socialShareButton!.IsRunning);
    }

    [Fact]
    public void The_visit_and_an_errand_each_pay_once_and_are_shown_back_at_the_building()
    {
        StartIn("great_lamp", "odo level 4");
        Look("free-offers-hud");
        Click(Runtime.Scenes.FindAll<FreeOfferButton>().Single());
        var offers = Await<SocialEngagementPopupPanel>();
        Look("free-offers");
        var visit = offers.Owner.GetInChildren<SocialFollowComponent>()!.button;
        Click(visit);
        Click(visit);
        Assert.EndsWith("/town/board?lang=en", Assert.Single(Host.OpenedLinks).ToString());

        Click(offers.tapJoyOfferwallButton.offerwallButton);
        var board = Await<ErrandBoardPanel>();
        Look("errands");
        var errand = board.Owner.GetInChildren<ErrandRow>()!;
        Click(errand.handInButton);
        Host.RunUntil(() => errand.paidStamp.ActiveSelf);
        Look("errands-paid");
        Click(board.closeButton!);
        Host.Run(seconds: 0.5);
        Assert.True(offers.tapJoyOfferwallButton.offerwallButton.IsInteractable);
        Click(offers.closeButton!);

        var thanks = Await<SocialRewardPanel>();
        Look("visit-reward");
        Click(thanks.continueButton);
        var pay = Await<TapJoyRewardPanel>();
        Look("errand-reward");
        Click(pay.continueButton);
        Host.Run(seconds: 5);
        Assert.True(IdlePanel.IsTopmostAndInteractable);
        Assert.Equal(6, Sunstones);
        Assert.Equal(
            ["follow_clicked", "follow_claimed", "offerwall_opened"],
            Tracked.Where(each => each.category == "social").Select(each => each.eventName));

        Restart();
        ReturnToTheBuilding();
        SocialEngagementPopupPanel.OpenWith();
        Assert.False(Await<SocialEngagementPopupPanel>().Owner.GetInChildren<SocialFollowComponent>()!.button.Interactable);
    }

    [Fact]
    public void A_visit_that_has_been_paid_is_refused_with_its_reason()
    {
        StartIn("great_lamp");
        SocialFollowComponent.RequestReward(SocialFollowComponent.SocialMediaType.website);
        Click(Await<SocialRewardPanel>().continueButton);

        SocialFollowComponent.RequestReward(SocialFollowComponent.SocialMediaType.website);
        Assert.Contains(LanguageManager.Get("SocialRewardClaimed"), Read(Await<ErrorPanel>()));
        Assert.Equal("400", TheEvent("follow_error")["error_code"]);
    }

    [Fact]
    public void A_screenshot_can_go_with_a_post_and_is_cleaned_up_afterwards()
    {
        StartIn("glasshouse");
        SocialShareButton.StaticOnClickAuthorize();
        SignTheBoard();
        Await<SocialShareRewardConfirmPopup>().Close();

        var (path, isPosted) = (ScreenshotHandler.TakeScreenshot(), false);
        ScreenshotHandler.OnScreenshotComplete(
            path, () => TwitterService.TwitterPostStatus("With a picture", path, null, _ => isPosted = true, null)!.Send());
        Host.RunUntil(() => isPosted);
        Assert.Equal(true, TheEvent("twitter_post_status")["has_image"]);

        ScreenshotHandler.CleanupScreenshots(null);
        Assert.Null(TwitterService.TwitterPostStatus("Without it", path, null, null, null));
    }

    [Fact]
    public void A_wall_that_is_not_ready_within_five_seconds_says_so_and_unlocks_the_game()
    {
        StartIn("great_lamp");
        var wall = ServiceManager.Resolve<TapjoyService>();
        wall.ShowOfferwall();
        var board = Await<ErrandBoardPanel>();
        Host.Run(seconds: 1);
        StopBackend();
        board.Close();
        Host.Run(seconds: 1);

        wall.ShowOfferwall();
        Host.Run(seconds: 4.5, step: 0.25);
        Assert.True(Panels.IsAnyUILocked);
        Host.Run(seconds: 1, step: 0.25);
        Assert.Contains("The board is away", Read(Await<ErrorPanel>()));
        Assert.False(Panels.IsAnyUILocked);
        TakeErrors();
    }

    private OperationRebootLegacyPanel ShowLitLamp()
    {
        OperationRebootLegacyPanel.OpenWith(Simulation.ServerContent.StageArchetype, null);
        var lamp = Await<OperationRebootLegacyPanel>();
        Host.Run(seconds: 10, step: 0.25);
        return lamp;
    }

    private void SignTheBoard() => NoticeboardPage.Sign(Host);
}
