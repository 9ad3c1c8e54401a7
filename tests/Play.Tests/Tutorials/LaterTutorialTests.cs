using Backend;
using Engine.Hosting;
using Game.Collection;
using Game.Framework;
using Game.Live;
using Game.Ui;
using Play.Tests.Live;
using Play.Tests.Playthrough;

namespace Play.Tests.Tutorials;

/// <summary>The invitations and lessons after the kiosk, as they are shipped.</summary>
public sealed class LaterTutorialTests : TutoredGame
{
    private const string Shop = "MainHUDPanel:ShopButton";
    private const string Guild = "MainHUDPanel:GuildButton";
    private const string Machines = "MainHUDPanel:MachinesButton";
    private const string FreeParcel = "ShopButton:listing.night_market.free_parcel";

    [Theory]
    [InlineData(1024, 768, false)]
    [InlineData(1280, 720, false)]
    [InlineData(2560, 1080, true)]
    public void The_bakehouse_leads_to_the_market_and_the_guild(int width, int height, bool opensParcel)
    {
        Host.Resize(new Vector2(width, height));
        StartTutored(new HeadStart("bakehouse", "50 brass, 11 maple") { Goals = "2.4", IsAutomated = true });

        Fire("generator_automated", "idle_stage.bakehouse");
        Follow("The Night Market", Shop);
        See("Open it", FreeParcel);
        if (opensParcel)
            Click("Open");
        Assert.Equal(!opensParcel, Tutorials.HasCommands);
        GoHome();
        Assert.Empty(Speech);

        Tap("IdleGoal:GoalComplete.1");
        GoHome();
        Follow("Remember those patches", Guild);
        See("A full bar");
        Host.Tap(Key.Enter);
        AgentDetailsPanel.OpenWith(Member("maple"), backAction: null);
        See("Patches and a fee", "AgentDetailsPanel:Level");
        GoHome();

        Restart();
        foreach (var tab in new[] { Guild, Shop })
        {
            GoHome();
            Tap(tab);
            Host.Run(2, Stride);
            Assert.Empty(Speech);
        }
    }

    [Fact]
    public void Clock_row_leads_to_outfits_machines_and_swaps()
    {
        StartTutored(new HeadStart("clock_row", "2000 brass, 6 button") { Goals = "1.6, 3.3", IsAutomated = true });

        Tap("IdleGoal:GoalComplete.0");
        GoHome();
        Host.Run(3, Stride);
        Assert.Empty(Speech);
        Give("idle_generator.pendulum", 5);
        Follow("Those spare parts", Machines);
        See("Spare parts and a fee", "GeneratorUpgradeButtons:0");
        GoHome();

        GiveGlim(2_000_000_000);
        Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(58);
        GoHome();
        Tap("IdleGoal:GoalComplete.2");
        GoHome();
        Follow("Pim has been made", Guild);
        Dismiss("A full bar");
        Give("agent.pim", 20);
        AgentDetailsPanel.OpenWith(Member("pim"), backAction: null);
        Dismiss("Patches and a fee");
        Click(Await<AgentDetailsPanel>().costumeList.GetCell(1)!.Get<CostumeListItem>()!);
        See("Trimmings make");
        GoHome();

        Assert.False(Tutorials.HasCommands);
    }

    [Fact]
    public void Whoever_takes_the_rewards_late_is_led_to_the_guild_and_then_to_the_machines()
    {
        StartTutored(new HeadStart("bakehouse_again", "2000 brass, 9 button, 9 ribbon, 9 feather") { IsAutomated = true });
        GoHome();
        Host.Run(3, Stride);
        Assert.Empty(Speech);

        Give("agent.tansy", 20);
        Give("idle_generator.glow_oven", 5);
        GoHome();
        Follow("Remember those patches", Guild);
        GoHome();
        Follow("Those spare parts", Machines);
        See("Spare parts and a fee", "GeneratorUpgradeButtons:0");
        GoHome();

        // Its lantern would be stronger, but save no hit here.
        var hoot = Member("hoot");
        CostumePopupPanel.OpenWith(hoot, costume: null, hoot.Costumes.Keys.Single());
        Await<CostumePopupPanel>();
        Host.Run(2, Stride);
        Assert.Empty(Speech);
    }

    [Fact]
    public void The_first_swap_is_explained()
    {
        StartTutored(new HeadStart("glasshouse", "500 brass") { IsAutomated = true });
        GoHome();

        Click(Screen.officeSelector.tradeIndicator!);

        See("They want this", "TradePanel:Ask");
    }

    [Fact]
    public void The_first_event_explains_its_prizes_and_its_curios()
    {
        StartTutored(new HeadStart("clock_row") { Goals = "1.11", Events = HeadStartEvents.All });
        GoHome();
        Click(EventGame.EventButton);
        Click(Await<EventEnterPanel>().startButton);
        Await<InputPopupPanel>();
        Host.Type("Moth");
        Host.Tap(Key.Enter);
        Host.RunUntil(() => EventGame.IsInEvent && !Panels.IsPanelOpen<EventTransitionPanel>(), step: Stride);
        GoHome();

        Tap("IdleGenerators:BuyGeneratorButton.0");
        See("All the glim", "MainHUDPanel:EventProgress");
        Host.Tap(Key.Enter);
        Fire("generator_automated", "idle_stage.market_square");
        See("Curios gather", "IdlePanel:DisplayCaseInfo");
        Assert.Equal(0, Screen.generatorScrollView.VerticalNormalizedPosition, tolerance: 0.05);
    }

    [Fact]
    public void Only_the_first_fight_waits_for_a_line()
    {
        StartTutored(new HeadStart("bakehouse") { Goals = "1 done, 2 done, 3 done" });

        var first = LightTheLamp();
        Hear("Gloamlings");
        Host.Run(10, Stride);
        Look("later-fight");
        Assert.False(first.IsPlaying);
        Dismiss("Gloamlings");
        Host.RunUntil(() => first.IsPlaying, step: Stride);

        Restart();
        var second = LightTheLamp();
        Host.RunUntil(() => second.IsPlaying, step: Stride);
        Assert.Empty(Speech);
    }

    /// <summary>An hour and a half of play, so only with <c>-explicit on</c>.</summary>
    [Fact(Explicit = true)]
    public void A_player_who_only_sees_the_screen_is_led_to_every_tab_in_two_buildings()
    {
        var worker = new SightedPlayer(Host, _ => { }) { Patience = TimeSpan.FromMinutes(45) };
        var pupil = new ObedientPlayer(Host, name => Look($"led-{name}"));
        StartTutored(new HeadStart("bakehouse", "200 brass, 10 maple, 5 pendulum") { WithStory = true });

        while (Simulation.ServerContent.currentStageIndex < 3)
        {
            worker.PlayUntil(_ => Speech.Length > 0 || Simulation.ServerContent.currentStageIndex == 3);
            pupil.PlayUntil(() => !Tutorials.HasCommands && !Panels.isCoveringWorld, withinMinutes: 5);
        }

        string[] lines =
            ["The Night Market", "Open it", "Remember those", "A full bar", "Those spare", "Spare parts and", "Pim has been"];
        Assert.All(lines, line => Assert.Single(pupil.Heard, heard => heard.StartsWith(line, StringComparison.Ordinal)));
    }

    private static Agent Member(string key) => ServiceManager.Resolve<Game.Online.GameServer.RootObjectStore>().All<Agent>()
        .Single(agent => agent.Archetype!.full_resource_symbol == $"agent.{key}");

    private BossFight LightTheLamp()
    {
        GoHome();
        Tap("MainHUDPanel:AscensionButton");
        Await<Game.IdleScreen.AscensionPopupPanel>();
        Click("Light it");
        Host.RunUntil(() => ServiceManager.Find<BossFight>() is { IsActive: true }, step: Stride);
        return ServiceManager.Resolve<BossFight>();
    }

    private void See(string line, string? target = null)
    {
        Hear(line);
        Host.Run(1, Stride);
        Look($"later-{Host.ScreenSize.X}-{line.Replace(" ", "")}");
        if (target is not null)
            AssertPointsAt(target);
    }

    private void Follow(string line, string target)
    {
        See(line, target);
        Tap(target);
    }
}
