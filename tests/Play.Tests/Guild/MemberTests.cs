using Engine.Hosting;
using Engine.Widgets;
using Game.Collection;
using Game.Framework;
using Game.IdleScreen;
using Game.Rewards;
using Game.Store;
using Game.Ui;
using Play.Tests.Hud;

namespace Play.Tests.Guild;

public sealed class MemberTests : GuildGame
{
    [Fact]
    public void The_list_shows_members_by_rarity_then_the_missing_and_keeps_the_chosen_order()
    {
        StartIn("glasshouse", "500 brass, 12 maple, 5 odo, pim level 4");
        Click(HudGame.Display.collectionToggle);
        var list = Settled<AgentsListPanel>();
        Look("guild");

        Assert.Equal(["Dravella", "Zinnow", "Quill", "Varrow", "Grum"], Names().Take(5));
        Assert.Equal(["Building", "4"], Read(list.peopleList.GetCell(list.Members.Count)!.Get<LockedAgentListItem>()!));

        Click(list.Owner.GetInChildren<AgentsListDropdown>()!);
        Host.Run(0.5);
        Look("guild-order");
        Click("Ready first");
        Host.Run(0.5);
        Assert.Equal("Maple", Names().First());

        Click(list.peopleList.GetCell(0)!.Get<AgentListItem>()!);
        var details = Settled<AgentDetailsPanel>();
        Click(details.leftArrowButton);
        Assert.Equal(list.Members[^1], details.Member);
        Host.Tap(Key.Escape);
        Settled<AgentsListPanel>();
        Assert.Equal("Maple", Names().First());

        IEnumerable<string> Names() => list.Members.Cast<Agent>().Select(agent => agent.Archetype!.Name);
    }

    [Fact]
    public void A_level_bought_while_the_machines_run_is_paid_once_and_survives_a_restart()
    {
        StartIn("bakehouse", "80 brass, maple level 1, 12 maple");
        var payout = Simulation.CurrentStage!.generators[0].payoutCurrencyPerSecond;
        var details = OpenMember("maple");
        Look("member");

        Click(details.purchaseButton!);
        Host.Tap(Key.Enter);
        var (card, line) = (details.levelUpTransition.statsGroup, details.levelUpTransition.stats.modifiers.bonusLines[0].root);
        Host.RunUntil(() =>
        {
            Assert.InRange(line.Transform.WorldRect.Width, 0, card.Transform.WorldRect.Width);
            return details.levelUpTransition.State == AgentLevelUpTransition.Step.WaitingForTap;
        });
        Look("member-level-up");

        Assert.Equal(["Glow Oven", "x3"], Read(line));
        Click(details.levelUpTransition.skipButton);
        Host.Run(0.5);
        Assert.False(details.levelUpTransition.IsPlaying);
        Assert.Contains("Patches missing: 18. Milestones, parcels and the market bring more.", Read(details));
        Expect();
        LetBatchesPass();
        Restart();
        Expect();

        void Expect()
        {
            Assert.Equal((2, 2, 30), (Held<Agent>("agent.maple").Level, Held<Agent>("agent.maple").Shards, Balance(Brass)));
            Assert.Equal(payout * 1.5, Simulation.CurrentStage!.generators[0].payoutCurrencyPerSecond, 6);
        }
    }

    [Fact]
    public void An_arrow_changes_its_colour_as_soon_as_a_level_would_help_in_the_building()
    {
        StartIn("glasshouse", "500 brass, 3 button");
        var wick = Held<Agent>("agent.wick");
        AgentsListPanel.OpenWith(centerOnAgent: null);
        var arrow = Settled<AgentsListPanel>().Owner.GetAllInChildren<AgentListItem>().Single(item => item.Member == wick)
            .notificationIcon!;
        Look("arrow-elsewhere");
        Assert.Equal((true, true), (arrow.Owner.ActiveSelf, arrow.elsewhereLook!.ActiveSelf));

        Give("agent.wick", wick.NextLevelCost!.quantity);
        Look("arrow-here");

        Assert.Equal((true, false), (arrow.Owner.ActiveSelf, arrow.elsewhereLook.ActiveSelf));
    }

    [Theory]
    [InlineData("clock_row", "varrow level 1", false, false)]
    [InlineData("clock_row_again", "varrow level 1", true, false)]
    [InlineData("clock_row_again", "varrow level 2", true, true)]
    [InlineData("clock_row_again", "varrow level 1, comet_cape level 1", true, true)]
    public void A_stronger_lantern_is_recommended_where_it_saves_a_hit_in_the_fight(
        string building, string owning, bool helpsHere, bool isRecommended)
    {
        StartIn(building, $"{owning}, 100 varrow, 5000 brass, new_polish level 1, 3 feather");
        var varrow = Held<Agent>("agent.varrow");
        AgentsListPanel.OpenWith(centerOnAgent: varrow);
        var item = Settled<AgentsListPanel>().Owner.GetAllInChildren<AgentListItem>().Single(item => item.Member == varrow);
        Look($"lantern-{building}-{isRecommended}-list");
        Assert.Equal(
            (!helpsHere, true, !isRecommended),
            (item.stageBonus!.elsewhereLook.ActiveSelf, item.notificationIcon!.Owner.ActiveSelf,
                item.notificationIcon.elsewhereLook!.ActiveSelf));

        // The feathers would do for the Comet Cape, which has a stronger lantern too.
        Assert.Equal(isRecommended, ServiceManager.Resolve<NotificationStateTracker>().CollectionMembersHere.IsOn);

        var lines = OpenMember("varrow").agentModifierDisplay.bonusLines;
        Look($"lantern-{building}-{isRecommended}");
        Assert.Equal(!helpsHere, Read(lines[^1].root).Contains("Elsewhere"));
    }

    [Fact]
    public void A_bonus_for_another_building_says_so()
    {
        StartIn("glasshouse");
        var lines = OpenMember("wick").agentModifierDisplay.bonusLines;

        Assert.Equal([true, false, true], lines.Select(line => Read(line.root).Contains("Elsewhere")));
    }

    [Fact]
    public void The_celebration_locks_the_interface_while_it_waits_for_a_slow_server()
    {
        StartIn("bakehouse");
        var details = OpenMember("wick");
        var celebration = details.levelUpTransition;

        celebration.Play(details.Member);
        Click(celebration.skipButton);
        Host.Tap(Key.Escape);
        Host.Run(2, 0.1);
        Assert.Equal((AgentLevelUpTransition.Step.WaitingForServer, true), (celebration.State, Panels.IsAnyUILocked));

        celebration.LevelUpSucceeded();
        Assert.Equal((AgentLevelUpTransition.Step.Stats, false), (celebration.State, Panels.IsAnyUILocked));
    }

    [Fact]
    public void The_question_before_the_lamp_offers_the_way_to_the_guild()
    {
        StartIn("glasshouse");
        AscensionPopupPanel.OpenWith(_ => Assert.Fail("The question stays unanswered."), offersAgents: true);
        var question = Settled<AscensionPopupPanel>();
        Look("lamp-question");

        Click(question.upgradeButton!);

        Await<AgentsListPanel>();
    }

    [Fact]
    public void The_screen_does_not_flash_when_one_level_after_another_is_bought_with_quick_clicks()
    {
        StartIn("bakehouse", "90000 brass, maple level 1, 900 maple");
        var details = OpenMember("maple");
        var button = details.purchaseButton!.Transform.WorldRect.Center;
        for (var second = 0; second < 3; second++)
            Assert.InRange(Flashes.FromClicks(Host, button, perSecond: 8), 0, 1);
        Assert.InRange(details.Member!.Level, 3, 5);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(12)]
    public void Members_do_not_flash_when_the_player_leafs_through_them_quickly(int perSecond)
    {
        StartIn("glasshouse_again");
        var details = OpenMember("odo");
        var arrow = details.rightArrowButton.Transform.WorldRect.Center;
        for (var second = 0; second < 3; second++)
            Assert.InRange(Flashes.FromClicks(Host, arrow, perSecond), 0, 0.5f);
    }

    [Fact]
    public void The_list_of_orders_does_not_flash_when_it_is_opened_and_closed_quickly()
    {
        StartIn("glasshouse_again");
        AgentsListPanel.OpenWith(centerOnAgent: null);
        var order = Settled<AgentsListPanel>().Owner.GetInChildren<Dropdown>()!.Transform.WorldRect.Center;
        Assert.InRange(Flashes.FromClicks(Host, order, perSecond: 8), 0, 0.5f);
    }

    [Fact]
    public void A_failed_purchase_ends_the_celebration_and_leaves_the_screen_usable()
    {
        StartIn("bakehouse", "80 brass, maple level 1, 12 maple");
        var details = OpenMember("maple");
        StopBackend();

        Click(details.purchaseButton!);
        Host.Step(0.3);
        var error = Await<ErrorPanel>();
        StartBackend();
        Click(error.ExitButton);
        Host.Run(0.5);

        Assert.False(details.levelUpTransition.IsPlaying || Panels.IsAnyUILocked);
        Click(details.purchaseButton!);
        Host.Run(0.6);
        Look("member-level-up-intro");
        Assert.Equal(2, details.Member!.Level);
        TakeErrors();
    }

    [Fact]
    public void Two_rare_patches_short_costs_one_sunstone_and_empties_the_patches()
    {
        StartIn("glasshouse", "100 brass, 3 sunstone, 4 quill");
        var details = OpenMember("quill");

        Click(details.purchaseButton!);
        var offer = Settled<HardCurrencyUpgradePopupPanel>();
        Look("make-up");
        Assert.Equal(("2", "1"), (offer.currencySets[0].total.Value, offer.confirmBtnTxt.Value));
        Assert.False(details.purchaseButton!.button.Interactable, "The click is not over yet.");
        var locks = 0;
        Panels.OnUILockedChanged += _ => locks++;
        Click(offer.confirmBtn);
        Assert.Equal((true, 2), (details.purchaseButton.button.Interactable, locks));
        Host.RunUntil(() => details.levelUpTransition.IsPlaying);

        Assert.Equal((2, 0, 0, 2), (details.Member!.Level, details.Member.Shards, Balance(Brass), Balance(Sunstone)));
    }

    [Fact]
    public void Without_sunstones_the_offer_leads_to_the_market_and_back()
    {
        StartIn("glasshouse");
        Click(OpenMember("quill").purchaseButton!);
        Click(Settled<HardCurrencyUpgradePopupPanel>().confirmBtn);

        Settled<ShopPanel>();
        Host.Tap(Key.Escape);

        Assert.Equal("Quill", Settled<AgentDetailsPanel>().agentName.Value);
    }

    [Fact]
    public void A_machine_that_wants_a_higher_level_leads_to_the_member_and_back()
    {
        StartIn("bakehouse", "10 wick, 50 brass");
        AgentRequirementPopupPanel.ShowRequirement(Held<Agent>("agent.wick").id, 2, "AgentRequirementsAutomate", 0, null);
        Click(Settled<AgentRequirementPopupPanel>().upgradeButton);
        var details = Settled<AgentDetailsPanel>();

        Click(details.purchaseButton!);
        while (details.IsOpen)
        {
            Host.Run(0.3);
            Host.Tap(Key.Escape);
        }

        Assert.True(Settled<AgentRequirementPopupPanel>().purchaseButton.Owner.ActiveSelf);
    }

    [Fact]
    public void A_failed_price_request_leaves_the_button_alive()
    {
        StartIn("glasshouse");
        var details = OpenMember("quill");
        StopBackend();
        Click(details.purchaseButton!);
        var error = Await<ErrorPanel>();
        StartBackend();
        Click(error.ExitButton);
        Host.Run(0.5);

        Click(details.purchaseButton!);

        Assert.True(Settled<HardCurrencyUpgradePopupPanel>().confirmBtn.Interactable);
        TakeErrors();
    }

    [Fact]
    public void An_outfit_is_sewn_counts_unworn_and_appears_in_the_room_when_worn()
    {
        StartIn("bakehouse", "maple level 1, 200 brass, 3 button, 3 ribbon, 3 feather");
        var payouts = Payouts();
        var details = OpenMember("maple");
        Click(details.costumeList.GetCell(1)!.Get<CostumeListItem>()!);
        var popup = Settled<CostumePopupPanel>();
        Look("outfit-locked");
        Assert.False(popup.equipButton.Interactable);

        Click(popup.materialItems[0]);
        var material = Settled<CostumeMaterialPopupPanel>();
        Look("trimming");
        Assert.Contains("Nightgown", Read(material));
        Click(material.missionsToggle);
        Host.Run(0.3);
        Look("trimming-sources");
        Host.Tap(Key.Escape);
        Click(Settled<CostumePopupPanel>().upgradeButton);
        Host.Run(1);
        Look("outfit-sewn");

        Assert.Equal(0, Balance(Brass));
        Assert.Contains(2, Payouts().Zip(payouts, (now, before) => Math.Round(now / before, 6)));
        Click(popup.equipButton);
        Host.Run(1.5);
        Look("member-dressed");
        Assert.Equal("2/2", details.costumesNumberText.Value);
        Assert.Contains("Snores", Read(details.traitList));
        Assert.Contains(Screen.antFarmRig.Owner.GetAllInChildren<AgentSkeletonAnimation>(), figure =>
            figure.Skeleton == details.agentSpine.View.Skeleton);

        Click(details.infoButton);
        var bonuses = Settled<AgentBonusesPopupPanel>();
        Look("bonuses");
        Assert.Equal(["x2", "x2", "x4"], Read(bonuses).Where(words => words[0] == 'x').Order());
        LetBatchesPass();

        static double[] Payouts() => [.. Simulation.CurrentStage!.generators.Select(each => each.payoutCurrencyPerSecond)];
    }

    [Fact]
    public void The_totals_name_each_machine_once_and_for_the_lantern_the_gloaming_hour()
    {
        StartIn("bakehouse", "varrow level 5, great_grandfathers_scarf level 1");

        Click(OpenMember("varrow").infoButton);
        var totals = Settled<AgentBonusesPopupPanel>();
        Look("bonuses-lantern");

        Assert.Equal(
            ["Kettle Lamp Glim x20", "Dawn Engine Glim x10", "Gloaming hour x2"],
            totals.modifierRoot.GetAllInChildren<CostumeModifierDisplay>().Select(card => string.Join(' ', Read(card))));
    }

    [Fact]
    public void A_refused_change_of_clothes_puts_the_old_look_back()
    {
        StartIn("bakehouse", "maple level 1, nightgown level 1");
        var details = OpenMember("maple");
        var old = Clothes();

        StopBackend();
        Wear(1);
        Wear(0);
        Wear(1);
        Assert.Empty(old.Intersect(Clothes()));
        Host.Run(12);
        Assert.Equal(old, Clothes());
        Host.Tap(Key.Escape);
        Host.Run(0.5);
        TakeErrors();
        StartBackend();

        Wear(1);
        Assert.Empty(old.Intersect(Clothes()));

        void Wear(int costume)
        {
            Click(details.costumeList.GetCell(costume)!.Get<CostumeListItem>()!);
            Click(Settled<CostumePopupPanel>().equipButton);
            Host.Run(1.5);
        }

        // On the screen of the member, and in the room.
        object?[] Clothes() =>
        [
            details.agentSpine.View.Skeleton,
            Screen.antFarmRig.roomRigs[1].Owner.GetInChildren<AgentSkeletonAnimation>()!.Skeleton,
        ];
    }

    [Fact]
    public void An_outfit_that_lacks_a_trimming_can_be_finished_with_sunstones()
    {
        StartIn("bakehouse", "maple level 1, 190 brass, 2 button, 2 ribbon, 2 feather, 3 sunstone");
        var details = OpenMember("maple");
        Click(details.costumeList.GetCell(1)!.Get<CostumeListItem>()!);
        Click(Settled<CostumePopupPanel>().upgradeButton);
        var offer = Settled<HardCurrencyUpgradePopupPanel>();
        Look("make-up-outfit");

        Assert.Equal(["10", "1"], offer.currencySets.Where(slot => slot.root.ActiveSelf).Select(slot => slot.total.Value));
        Click(offer.confirmBtn);
        Host.Run(1);

        Assert.Equal((0, "2/2"), (Balance(Sunstone), details.costumesNumberText.Value));
    }

    [Fact]
    public void An_outfit_that_cannot_be_paid_at_all_leads_to_the_market_and_back_to_the_outfit()
    {
        StartIn("glasshouse");
        Click(OpenMember("maple").costumeList.GetCell(1)!.Get<CostumeListItem>()!);
        Click(Settled<CostumePopupPanel>().upgradeButton);
        Click(Settled<HardCurrencyUpgradePopupPanel>().confirmBtn);

        Settled<ShopPanel>();
        Host.Tap(Key.Escape);

        Assert.Equal("Nightgown", Settled<CostumePopupPanel>().variantNameText.Value);
        Host.Tap(Key.Escape);
        Assert.Equal("Maple", Settled<AgentDetailsPanel>().agentName.Value);
    }

    [Fact]
    public void A_goal_presents_an_outfit_with_its_trait()
    {
        Start(new("clock_row") { Goals = "3.3", IsAutomated = true });
        Host.RunUntil(() => Simulation.CurrentStage!.activeGoals[2] is not null);
        GiveGlim(int.MaxValue);
        Host.Run(1);
        Panels.ActivePanels.LastOrDefault(panel => panel.ExclusiveToLayer && panel.layer > HudGame.Display.layer)?.Close();
        for (var unit = 0; unit < 60; unit++)
            Simulation.CurrentStage!.generators[0].IncrementGeneratorUnit(1);
        Host.Run(1);

        Click(HudGame.Cards[2].claimButton!);
        Click(Settled<RewardPopupPanel>().closeButton!);
        var unlock = Settled<RewardUnlockPanel>();

        var captain = Held<Costume>("costume.paper_captain").Archetype!;
        Assert.Equal("Paper Captain", unlock.namePlate.Value);
        Assert.Contains(TraitsConfig.Current!.Localize(captain.traits[0]), Read(unlock));
    }

    [Theory]
    [InlineData("agent.wick", "varrow", "dravella")]
    [InlineData("agent.odo", "varrow", "dravella", "wick")]
    [InlineData("agent.varrow", "dravella", "wick", "odo")]
    [InlineData("agent.maple", "dravella", "wick", "odo", "varrow")]
    public void The_guild_so_far_the_host_and_the_guildmistress_welcome_a_newcomer(string newcomer, params string[] expected)
    {
        Start(new("harbour_kiosk"));
        foreach (var member in new[] { "agent.wick", "agent.odo", "agent.varrow", "agent.maple" })
        {
            Server.Deliver(Host, member, 1);
            if (member == newcomer)
                break;
        }

        RewardUnlockPanel.OpenWith([Held<Agent>(newcomer)], null);
        var panel = Settled<RewardUnlockPanel>($"welcome-{newcomer}");

        var guild = panel.Owner.GetInChildren<WelcomingGuild>()!;
        Assert.Equal(
            expected.Select(name => $"{name}/{name}"),
            guild.places.Select(place => place.View.Skeleton?.Name).TakeWhile(name => name is not null));
    }

    [Fact]
    public void A_swipe_steps_to_the_neighbour_and_back()
    {
        StartIn("glasshouse");
        var details = OpenMember("maple");
        var (middle, flick) = (details.swipeArea.WorldRect.Center, new Vector2(150, 0));

        Host.Drag(middle, middle + flick, frames: 3);
        Assert.NotEqual("Maple", details.agentName.Value);

        Host.Drag(middle, middle - flick, frames: 3);
        Assert.Equal("Maple", details.agentName.Value);
    }

    [Fact]
    public void A_member_at_the_top_level_has_nothing_to_buy()
    {
        StartIn("glasshouse", "varrow level 10, great_grandfathers_scarf level 3");
        var details = OpenMember("varrow");
        Look("member-top");

        Assert.False(details.purchaseButton!.Owner.IsActive);
        Assert.Equal(["Level 10"], Read(details).Where(words => words.StartsWith("Level ", StringComparison.Ordinal)));
    }

    [Fact]
    public void Opening_and_closing_the_screens_fifty_times_leaves_no_object_behind()
    {
        StartIn("glasshouse");

        // The lists make their pools when they are first emptied and filled again.
        Visit();
        Visit();
        var objects = CountObjects();

        for (var round = 0; round < 50; round++)
            Visit();

        Assert.Equal(objects, CountObjects());

        void Visit()
        {
            AgentsListPanel.OpenWith(null);
            Pass<AgentsListPanel>();
            AgentDetailsPanel.OpenWith(Held<Agent>("agent.pim"), backAction: null);
            Pass<AgentDetailsPanel>();
            GeneratorUpgradesPanel.OpenWith(null);
            Pass<GeneratorUpgradesPanel>();
        }

        void Pass<T>() where T : UIPanel
        {
            Host.RunUntil(() => Usable<T>() is not null, step: 0.2);
            Usable<T>()!.Close();
            Host.Run(0.4, 0.2);
        }

        static int CountObjects() => Panels.AllPanels.Where(panel => panel.GetType().Namespace == typeof(Agent).Namespace)
            .Sum(panel => panel.Owner.GetAllInChildren<Engine.Component>(includeInactive: true).Count());
    }
}
