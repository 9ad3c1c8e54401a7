using Game.Collection;
using Game.IdleScreen;
using Game.Live;
using Game.Online.GameServer;
using Game.Online.Resources;
using Play.Tests.Live;

namespace Play.Tests.Guild;

public sealed class CurioTests : EventGame
{
    private const string Lanterns = "currency.event_soft_currency";

    private static DisplayCaseUI Wall => Screen.DisplayCase!;

    private static IdleCollectorUI Gauge => Assert.Single(Wall.Owner.GetAllInChildren<IdleCollectorUI>());

    private static Collector Banjo =>
        RootObjectStore.Held<Collector>(ResourceCache.Current.GetCached("collector.curio_banjo")!.id)!;

    [Fact]
    public void The_wall_of_an_event_has_only_its_curios_which_pay_once_for_each_filling()
    {
        JoinRegatta(TimeSpan.FromDays(3));
        Assert.Equal(("1 / 1", "0/6"), (Wall.pageNumberText.Value, Wall.progressText.Value));
        Assert.True(Wall.pageNumberText.Owner.IsActive);
        Assert.False(Wall.leftButton.Owner.IsActive || Wall.scrollSyncer.Enabled);

        Give("collector.curio_banjo", 1);
        Dismiss();
        Assert.True(Screen.interestSet.downIndicator.Owner.ActiveSelf);
        ScrollToTheWall();
        Look("curios");
        var before = Balance(Lanterns);
        Click(Gauge);
        Click(Gauge);
        Assert.Equal(["20 Paper Lanterns"], ReadRewards());
        Assert.Equal((before + 20, false), (Balance(Lanterns), Gauge.collectBtn.Interactable));

        Host.Run(900, step: 5);
        Look("curios-filling");
        Assert.Equal(0.5, Gauge.gauge.Value, tolerance: 0.02);
        Quit(awayFor: TimeSpan.FromHours(9));
        Start();
        Dismiss();
        Switch();
        ScrollToTheWall();
        Click(Gauge);
        Assert.Equal(["20 Paper Lanterns"], ReadRewards());
        Click(Wall.infoButton);
        Await<CollectorsInfoPopupPanel>().Close();

        Dismiss();
        Switch();
        Assert.Equal("1 / 3", Wall.pageNumberText.Value);
        Give("agent.bellweather", 1);
        Dismiss();
        Assert.Equal("3 / 3", Wall.pageNumberText.Value);
    }

    [Fact]
    public void A_curio_is_listed_with_the_crew_and_gives_more_after_a_level()
    {
        JoinRegatta(TimeSpan.FromDays(3));
        Give("collector.curio_banjo", 3);
        Give("agent.quill_sailor", 1);
        Give(Lanterns, 60);
        Dismiss();
        Click(Display.collectionToggle);
        var list = Await<AgentsListPanel>();
        Host.Run(1);
        Look("guild-event");
        Assert.Equal(2, list.Members.Count);

        Click(list.peopleList.GetCell(0)!.Get<AgentListItem>()!);
        var details = Await<AgentDetailsPanel>();
        Host.Run(1);
        Look("curio");
        Click(details.infoButton);
        Await<EventPopupPanel>().Close();
        Host.Run(0.5);
        Assert.Equal("Everything is there.", details.purchaseButton!.lackText!.Value);
        Click(details.purchaseButton);
        Host.RunUntil(() => details.levelUpTransition.State == AgentLevelUpTransition.Step.WaitingForTap);
        Look("curio-level-up");

        Assert.Equal((2, 30), (Banjo.Level, Banjo.CurrentReward!.quantity));
        Assert.Equal("Polished!", details.levelUpTransition.stats.title.Value);
        Assert.StartsWith("Patches missing: 4. Goals", details.purchaseButton.lackText.Value);
    }

    [Fact]
    public void A_machine_of_an_event_is_said_to_get_its_parts_from_goals()
    {
        JoinRegatta(TimeSpan.FromDays(3));
        Click(Display.generatorUpgradesToggle);
        var machines = Await<GeneratorUpgradesPanel>();
        Host.Run(1);
        Click(machines.Owner.GetInChildren<ShardUpgradeButton>()!);

        var offer = Await<HardCurrencyUpgradePopupPanel>();
        Host.Run(1);
        Look("make-up-machine-event");
        Assert.Equal("Or wait: the goals here bring the fee, and some of them spare parts.", offer.hintTxt!.Value);
    }

    private void ScrollToTheWall()
    {
        Screen.generatorScrollView.VerticalNormalizedPosition = 0;
        Host.Run(1.5, 0.1);
    }
}
