using Game.Bundles;
using Game.Framework;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Rewards;
using static Game.Rewards.MomentPanel;

namespace Play.Tests.Rewards;

public sealed class RewardFlowTests : RewardGame
{
    private int _continued;

    private static bool IsParcelLoaded =>
        ServiceManager.Resolve<AssetBundleManager>().GetActivelyLoadedBundlesDebug().Contains("parcel");

    [Fact]
    public void Nothing_to_show_goes_on_at_once()
    {
        RewardFlow.ShowBasic([], Continue);
        RewardFlow.Create().Show(null, Continue);

        Assert.Equal(2, _continued);
        Assert.Null(Panels.HighestPanelOfType<RewardPanel>());
    }

    [Fact]
    public void Grants_that_arrive_together_take_turns()
    {
        RewardFlow.ShowBasic([SunstonesOf(1), SunstonesOf(2)], Continue);
        RewardFlow.ShowBasic([SunstonesOf(3)], Continue);

        foreach (var (amount, continued) in new[] { ("1", 0), ("2", 1), ("3", 2) })
        {
            Assert.Equal(amount, Await<RewardPopupPanel>().rewardDisplay.quantityText!.Value);
            Tap();
            Assert.Equal(continued, _continued);
        }
    }

    [Theory]
    [InlineData("1 2 3")]
    [InlineData("1 2 3", "4 5")]
    public void The_rewards_of_one_grant_lie_side_by_side_until_they_are_taken(params string[] rows)
    {
        var amounts = rows.SelectMany(row => row.Split(' '));
        RewardFlow.ShowBasic([.. amounts.Select(amount => SunstonesOf(int.Parse(amount)))], Continue);
        var popup = Await<RewardPopupPanel>();

        foreach (var row in rows)
        {
            Host.Run(seconds: 3);
            Assert.Equal(row, string.Join(' ', Read(popup).Where(words => char.IsDigit(words[0]))));
            Look($"reward-row-{row.Length}");
            Tap();
        }

        Assert.Equal((false, 1), (popup.IsOpen, _continued));
    }

    [Fact]
    public void Coins_go_to_the_wallet_by_themselves()
    {
        RewardFlow.ShowBasic([BrassOf(15)], Continue);
        Await<RewardPopupPanel>();
        Host.Run(seconds: 0.3);
        Look("reward-coins");

        Host.Run(seconds: 1);
        Assert.Equal((true, 1), (IdlePanel.IsTopmostAndInteractable, _continued));
    }

    [Fact]
    public void Coins_that_arrive_together_are_each_seen()
    {
        RewardFlow.ShowBasic([BrassOf(1)], Continue);
        RewardFlow.ShowBasic([BrassOf(2)], Continue);

        foreach (var (amount, continued) in new[] { ("1", 0), ("2", 1) })
        {
            Host.Run(seconds: 0.9);
            Assert.Equal(amount, Await<RewardPopupPanel>().rewardDisplay.quantityText!.Value);
            Assert.Equal(continued, _continued);
            Host.RunUntil(() => _continued > continued);
        }
    }

    [Fact]
    public void A_click_beside_coins_reaches_what_is_there_and_sends_them_off()
    {
        RewardFlow.ShowBasic([BrassOf(15)], Continue);
        Await<RewardPopupPanel>();
        Click(Row.purchaseButton);

        Host.Run(seconds: 0.1);
        Assert.Equal((true, 1), (MothJar.generatorSavedData.isPurchased, _continued));
    }

    [Fact]
    public void However_many_coins_come_every_click_beside_them_counts()
    {
        GiveGlim(1_000_000);
        Click(Row.purchaseButton);
        RewardFlow.ShowBasic([BrassOf(1)], Continue);
        Host.Run(2);
        for (var grant = 2; grant <= 10; grant++)
            RewardFlow.ShowBasic([BrassOf(grant)], Continue);

        for (var click = 0; click < 20; click++)
        {
            Host.Click(Row.purchaseUnitButton.Transform.WorldRect.Center);
            Host.Run(0.1);
        }

        Assert.Equal((21, 10), (MothJar.generatorSavedData.generatorUnit, _continued));
    }

    [Fact]
    public void Parcels_are_unpacked_in_their_places_and_only_once()
    {
        var inner = Parcel(2, [BrassOf(3)]);
        var outer = Parcel(1, [BrassOf(2), inner, BrassOf(4)]);
        var endless = Parcel(3, [Parcel(3, null)]);

        var (visuals, rewards) = RewardCollator.Collate([BrassOf(1), outer, endless]);

        Assert.Same(outer.Resource, visuals);
        Assert.Equal([1, 2, 3, 4, 1], rewards.Select(reward => reward.quantity));
        Assert.IsType<LootBoxArchetype>(rewards[^1].Resource);
        Assert.Single(TakeErrors());
        Assert.Empty(ServiceManager.Resolve<RootObjectStore>().All<LootBoxResult>());
    }

    [Fact]
    public void A_parcel_opens_by_itself_and_gives_a_card_for_each_tap()
    {
        RewardFlow.Create().Show([Parcel(1, [BrassOf(5), BrassOf(6)])], Continue);
        var moment = Await<RewardMomentPanel>();
        Assert.Equal((0, ""), (moment.rewardGroup.Alpha, moment.rewardCountText.Value));
        Look("parcel-closed");

        Host.RunUntil(() => moment.rewardCountText.Value == "1/2");
        Host.Run(seconds: 0.1);
        Look("parcel-rising");
        Tap();
        Assert.Equal(("2/2", "6"), (moment.rewardCountText.Value, moment.rewardItem.quantityText!.Value));
        Tap();
        Host.Run(seconds: 1);
        Assert.Equal((1, true, false), (_continued, moment.IsClosed, IsParcelLoaded));
    }

    [Fact]
    public void The_cards_of_a_parcel_do_not_flash_when_they_are_clicked_away_quickly()
    {
        var contents = Enumerable.Range(1, 12).Select(n => n % 2 == 0 ? BrassOf(n) : SunstonesOf(n));
        RewardFlow.Create().Show([Parcel(1, [.. contents])], Continue);
        var moment = Await<RewardMomentPanel>();
        Host.RunUntil(() => moment.rewardCountText.Value == "1/12");

        Assert.InRange(Flashes.FromClicks(Host, Host.ScreenSize / 5, perSecond: 8), 0, 1);
        Assert.Equal("9/12", moment.rewardCountText.Value);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_present_that_is_taken_once_all_its_cards_lie_there_fades_away(int presents)
    {
        for (var present = 0; present < presents; present++)
            RewardFlow.ShowBasic([SunstonesOf(1), SunstonesOf(2), SunstonesOf(3)], Continue);
        var popup = Await<RewardPopupPanel>();
        Host.RunUntil(() => popup.Owner.GetAllInChildren<ReceivedRewardItem>().Count() == 3);

        Tap();
        Host.RunFrames(3);

        Assert.True(popup.IsClosed);
        Assert.InRange(popup.canvasGroup.Alpha, 0.1f, 0.9f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Grants_that_take_turns_do_not_flash_when_they_are_clicked_away_quickly(bool areParcels)
    {
        for (var id = 1; id <= 12; id++)
            RewardFlow.Create().Show([areParcels ? Parcel(id, [BrassOf(5), SunstonesOf(6)]) : SunstonesOf(id)], Continue);
        Host.RunUntil(() => Panels.HighestPanelOfType<RewardPanel>() is not null);

        for (var second = 0; second < 2; second++)
            Assert.InRange(Flashes.FromClicks(Host, Host.ScreenSize / 5, perSecond: areParcels ? 5 : 10), 0, 1);
        Assert.InRange(_continued, 2, 12);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_parcel_that_is_open_before_the_answer_locks_only_until_it_comes(bool succeeds)
    {
        var parcel = Parcel(1, [BrassOf(5)]);
        var flow = RewardFlow.Create([parcel]);
        flow.Lock();
        flow.ShowEarlyIfPossible();
        var moment = Await<RewardMomentPanel>();
        Tap();
        Assert.Equal((State.WaitForRewards, true), (moment.CurrentState, Panels.IsAnyUILocked));

        if (!succeeds)
            flow.Cancel();
        flow.Show([parcel], Continue);
        Host.Run(seconds: 2);
        Assert.Equal((succeeds, succeeds, false), (moment.IsOpen, IsParcelLoaded, Panels.IsAnyUILocked));
        Assert.Equal(0, _continued);
    }

    [Fact]
    public void An_empty_parcel_opens_and_goes_on()
    {
        RewardFlow.ShowBasic([Parcel(1, [])], Continue);
        var moment = Await<RewardMomentPanel>();

        Host.RunUntil(() => moment.IsClosed);
        Assert.Equal((1, 0), (_continued, moment.rewardGroup.Alpha));
    }

    [Fact]
    public void A_parcel_whose_looks_are_missing_still_gives_its_cards()
    {
        RewardFlow.ShowBasic([Parcel(1, [BrassOf(5)], reveal: "lost")], Continue);

        Assert.Equal("1/1", Await<RewardMomentPanel>().rewardCountText.Value);
        Tap();
        Assert.Equal(1, _continued);
        Assert.Contains(TakeErrors(), error => error.Contains("lost"));
    }

    [Fact]
    public void The_opening_after_a_fight_plays_anew_each_time()
    {
        for (var time = 1; time <= 2; time++)
        {
            RewardFlow.CreateForShootOut().Show([BrassOf(5)], Continue);
            Host.RunUntil(Panels.IsPanelOpen<ShootOutRewardMomentPanel>);
            var moment = Panels.FindPanelIfExists<ShootOutRewardMomentPanel>()!;
            Assert.Equal(0, moment.openSequence.tweenList[0].target!.Transform.Scale.X);

            Host.RunUntil(() => moment.CurrentState == State.ShowingReward);
            Tap();
            Assert.Equal(time, _continued);
        }
    }

    [Fact]
    public void After_a_fight_all_of_one_kind_is_on_one_card_also_what_was_in_a_parcel()
    {
        RewardFlow.CreateForShootOut().Show([Parcel(1, [BrassOf(5)]), BrassOf(6)], Continue);
        var moment = Await<ShootOutRewardMomentPanel>();
        Host.RunUntil(() => moment.CurrentState == State.ShowingReward);

        Assert.Equal(("1/1", "11"), (moment.rewardCountText.Value, moment.rewardItem.quantityText!.Value));
    }

    private void Continue() => _continued++;
}
