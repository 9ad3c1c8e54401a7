using Engine;
using Engine.Hosting;
using Engine.Typography;
using Engine.Widgets;
using Game.Collection;
using Game.Framework;
using Game.Online.GameServer;
using Game.Online.GameServer.Tutorial;
using Game.Online.Resources;
using Game.Rewards;
using Game.Rewards.Core.Loot;
using Game.Shell;
using Game.Social;
using Game.Store;
using Game.Tutorial;
using Varrow.Tools;

namespace Play.Tests.Tutorials;

/// <summary>The queue, the restoring of states, and the commands that the shipped tutorials do not use.</summary>
public sealed class CommandTests : ScriptedGame
{
    [Fact]
    public void What_earlier_states_left_in_force_is_restored_after_a_restart()
    {
        StartWith(
            State("one", $"""<hide targets="{Cog} {Collect}"/><disable targets="{Cog}"/><pause/><pause pause="false"/>""")
            + State("two", $"""<show targets="IdleGenerators:*"/><hide targets="IdleGenerators:Overall.1"/><pause/>""")
            + State("three", "<on_restore><do_auto_restores/></on_restore>")
            + State("last", $"""<pause pause="false"/><show targets="{Cog}"/><enable targets="{Cog}"/>"""));
        Next();
        Assert.False(Target(Collect).ActiveSelf);
        Next();
        Next();

        ServiceManager.OnTeardown();
        Host.RunUntil(() => Session.HasStarted);
        Host.Run(1);

        Assert.Equal("three", Script.CurrentState!.Id);
        Assert.False(Target(Cog).ActiveSelf || Target("IdleGenerators:Overall.1").ActiveSelf);
        Assert.True(Target(Collect).ActiveSelf);
        Assert.False(Target(Cog).Get<Button>()!.Interactable);
        Assert.Equal(0, Time.Scale);

        Next();
        Assert.True(Target(Cog).Get<Button>()!.IsInteractable);
        Assert.Equal(1, Time.Scale);
    }

    /// <summary>Two frames after the event, the words are about to come.</summary>
    [Theory]
    [InlineData("""<dialogue speaker="varrow" text="Now then." text.de="Nun."/>""")]
    [InlineData($"""<modal header="varrow" mask="false" ui_highlights="{BuyUnits}" body="Now then." body.de="Nun."/>""")]
    public void Words_never_lie_over_a_screen_that_is_opened_just_before_they_come(string command)
    {
        StartWith(State("only", $"<wait_for_idle_panel/>{command}"));
        GoHome();
        Tutorials.StateMachineManager.FireEvent(new() { ["event"] = "event_entered" });
        Host.Step();
        Host.Step();
        Click(Display.gamesettingsButton);
        Host.Run(2, Stride);
        Assert.True(Cover is null || Speech == "");

        GoHome();
        Hear("Now then.");
    }

    [Fact]
    public void A_reset_on_restore_lets_the_tutorial_begin_again_and_holds_no_other_back()
    {
        StartWith(State("first", "<on_restore><reset_tutorial/></on_restore>") + State("last"));
        Next();

        for (var restarts = 0; restarts < 2; restarts++)
        {
            Restart();
            Host.Run(1);
            Assert.Null(Script.CurrentState);
            Assert.Null(Tutorials.StateMachineManager.ActiveStateMachine);
        }
    }

    [Fact]
    public void A_forced_start_replays_the_first_event_at_one_start()
    {
        StartWith(State("only", """<open_url url="https://example.org/"/>"""));
        Next();
        var isAnswered = false;
        NetMsg.Get("admin/cheats/force_start_tutorial").Param("symbol", "test").OnSuccess(_ => isAnswered = true).Send();
        Host.RunUntil(() => isAnswered);

        Restart();
        Restart();

        Assert.Equal(2, Host.OpenedLinks.Count);
    }

    [Theory]
    [InlineData($"""<tooltip ui_triggers="{Cog}" body="a" body.de="b"/>""")]
    [InlineData($"""<highlight ui_highlights="{BuyUnits}" ui_triggers="{BuyUnits}" disable_trigger_scrolling="true"/>""")]
    [InlineData("""<tooltip ui_triggers="Never:There" show_before_target="true"/>""")]
    [InlineData("""<modal body="a" body.de="b"/>""")]
    [InlineData("""<dialogue text="a" text.de="b"/>""")]
    [InlineData("""<goal_tooltip stage="glasshouse" goal="2.2" header="a" header.de="b"/>""")]
    [InlineData($"""<mask_generator target="{Collect}" duration="3"/>""")]
    [InlineData("<mask_until_next/>")]
    [InlineData("""<sleep seconds="3"/>""")]
    [InlineData("""<wait_for_panel panel="GameSettingsPanel"/>""")]
    public void A_skip_ends_the_running_command_and_leaves_nothing_behind(string command)
    {
        StartWith(
            """<skip event="ready_to_ascend" stage="great_lamp"><open_url url="https://example.org/skipped"/></skip>"""
            + State("first", command) + """<state id="second" event="command_queue_emptied"><pause/></state>"""
            + State("last", """<pause pause="false"/>"""));
        Next();
        Assert.True(Tutorials.HasCommands);
        Look($"command-{command[1..command.IndexOfAny([' ', '/'])]}");

        SkipScript();

        Assert.True(Script.IsCompleted);
        Assert.False(Tutorials.HasCommands || Panels.IsAnyUILocked);
        Assert.Equal(2, Panels.ActivePanels.Count);
        Assert.DoesNotContain(Runtime.Scenes.FindAll<HighlightRings>(), rings => rings.IsShown);
        Assert.True(Screen.generatorScrollView.Vertical);
        Assert.Single(Host.OpenedLinks);
        Assert.Equal(1, Time.Scale);
    }

    [Theory]
    [InlineData("")]
    [InlineData("""<skip event="ready_to_ascend" stage="great_lamp"/>""")]
    public void A_tutorial_that_stops_time_lets_it_run_again_also_when_it_is_skipped(string skip)
    {
        StartWith(skip + State("first", """<pause/><modal body="a" body.de="b"/>""") + State("last", """<pause pause="false"/>"""));
        Next();
        Assert.Equal(0, Time.Scale);

        SkipScript();
        Assert.Equal((true, 1), (Script.IsCompleted, Time.Scale));
    }

    [Fact]
    public void A_dialogue_that_is_skipped_while_its_panel_loads_never_shows()
    {
        StartWith(
            """<skip event="ready_to_ascend" stage="great_lamp"/>"""
            + State("first", """<dialogue text="a" text.de="b"/>""") + State("last"));
        Tutorials.StateMachineManager.FireEvent(new() { ["event"] = "event_entered" });
        SkipScript();
        Host.Run(2);

        Assert.Equal("", Speech);
        Assert.False(Tutorials.HasCommands || Panels.IsAnyUILocked);
    }

    [Fact]
    public void What_was_to_be_said_in_a_fight_is_dropped_once_the_fight_is_over()
    {
        Execute("""
            <wait_for_bossfight skip_if_over="true"/><set_bossfight_paused paused="true"/>
            <dialogue text="a" text.de="b"/><set_bossfight_paused paused="false"/>
            """);

        Assert.Equal(("", false), (Speech, Tutorials.HasCommands));
    }

    [Fact]
    public void Commands_run_one_at_a_time_and_each_waits_for_its_own_end()
    {
        Execute("""
            <wait_for_load_complete/><preload_panel panel="GameSettingsPanel"/><preload_bundles bundles="odo"/>
            <send_analytics_event custom_data="here"/><fire_attribution_event event_name="taught"/>
            <goal_tooltip stage="glasshouse" goal="1.5" header="Not active" header.de="Nicht dran"/>
            <goal_tooltip stage="glasshouse" goal="2.2" header="Look" header.de="Schau"/>
            <wait_for_panel panel="GameSettingsPanel"/><wait_for_panel panel="GameSettingsPanel" operation="BeforeExited"/>
            <sleep seconds="2"/><open_url url="https://example.org/"/>
            """);
        var popup = Await<TutorialGoalsPanel>();
        Assert.Equal("Look", popup.header.Value);
        Assert.Same(Simulation.CurrentStage!.activeGoals[1], popup.goalUI.goal);
        Assert.StartsWith("test - first\n* test/first/IdleGoalTooltipCommand\n  test/first/WaitFor", Tutorials.QueueInfo);
        Assert.True(TutorialDebugDisplay.ToggleTutorialQueueInfo());
        Host.RunUntil(() => Runtime.Scenes.FindAll<TutorialDebugDisplay>().Any(shown => Read(shown) is [_]));
        Look("command-debug");

        Click(popup.okButton);
        Host.Run(3);
        Panels.GotoPanel<GameSettingsPanel>();
        Host.Run(3);
        Panels.ClosePanel<GameSettingsPanel>();
        Host.Run(1.5);
        Assert.Empty(Host.OpenedLinks);
        Host.Run(1);

        Assert.Single(Host.OpenedLinks);
        Assert.False(Tutorials.HasCommands);
    }

    [Fact]
    public void A_scene_plays_to_its_end_and_shop_and_guild_are_arranged_for_their_next_opening()
    {
        const string scene = """bundle="plot_dusk_01_before" asset="plot_dusk_01_before" """;
        StartWith(
            State("only", $"""
                <force_first_agent agent="wick"/><next_shop_focus store_key="hard_currency"/>
                <override_store key="loot_boxes" store="store.night_market.hard_currency"/><override_store key="loot_boxes"/>
                <preload_plotpoint {scene}/><play_plotpoint {scene}/><open_url url="https://example.org/"/>
                """),
            new("great_lamp") { WithStory = true, Goals = "1.2", IsAutomated = true });
        GoHome();
        Next();
        Host.RunUntil(() => !Panels.IsPanelHighestShown(Screen));
        Assert.Empty(Host.OpenedLinks);
        GoHome();
        Assert.Single(Host.OpenedLinks);

        AgentsListPanel.OpenWith(null);
        var names = Await<AgentsListPanel>().Owner.GetAllInChildren<Text>().Where(label => label.Value is "Wick" or "Varrow");
        Assert.Equal("Wick", names.MaxBy(label => 9 * label.Transform.WorldPosition.Y - label.Transform.WorldPosition.X)!.Value);
        GoHome();
        ShopPanel.OpenWith(null, null, null);
        var shelves = Await<ShopPanel>().storeScroller.Content;
        var atFirst = shelves.Position;
        Host.Run(1);
        Assert.True(atFirst.Y > 0);
        Assert.Equal(atFirst, shelves.Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_player_who_has_not_rated_is_asked_to(bool hasRated)
    {
        StartWith(State("ask", """<prepare_ratings_prompt skip_if_rated="true"/><ratings_prompt/>""") + State("last"));
        Runtime.Preferences.SetInt(AppReviewManager.RatingAgreedKey, hasRated ? 1 : 0);

        Next();
        Assert.Equal((!hasRated, hasRated), (Panels.IsPanelOpen<ReviewPromptPanel>(), Script.IsCompleted));
        GoHome();

        Assert.False(Tutorials.HasCommands);
    }

    [Fact]
    public void A_masked_highlight_ends_with_its_trigger_and_a_whole_mask_with_the_next_state()
    {
        Execute($"""<highlight ui_highlights="{BuyUnits}" ui_triggers="{BuyUnits} {Cog}"/><mask_until_next/>""");
        Tap(Cog);
        Assert.True(Mask is { IsOpen: true, IsMaskAllOn: false });

        Tap(BuyUnits);
        Tap(Cog);
        Assert.True(Mask.IsMaskAllOn);
        Assert.True(Panels.IsPanelHighestShown(Screen));

        Next();
        Assert.True(Mask.IsClosed);
    }

    [Fact]
    public void The_mask_stands_aside_for_a_screen_that_covers_its_target()
    {
        Execute($"""<tooltip ui_triggers="{BuyUnits}" body="Buy" body.de="Kauf"/>""");

        Panels.GotoPanel<GameSettingsPanel>();
        Click(Await<GameSettingsPanel>().EscapeButton!);
        Assert.False(Panels.IsPanelOpen<GameSettingsPanel>());
        GoHome();

        Assert.True(Mask.pieces.IsActive);
        Assert.Equal("Buy", Speech);
    }

    [Fact]
    public void A_hint_and_its_mask_stay_while_coins_pass()
    {
        Execute($"""<tooltip ui_triggers="{BuyUnits}" body="Buy" body.de="Kauf"/>""");
        var brass = (IDisplayableResource)ResourceCache.Current.GetCached("currency.soft_currency")!;
        RewardFlow.ShowBasic([new GrantableReward { quantity = 15, Resource = brass }], next: null);

        Assert.True(Await<RewardPopupPanel>().IsPassing);
        Assert.Equal(("Buy", true), (Speech, Mask.pieces.IsActive));
    }

    [Fact]
    public void A_bubble_moves_off_its_target_and_can_be_dismissed_while_time_stands_still()
    {
        Execute($"""<pause/><modal ui_highlights="{Cog}" position="1 1" body="Here" body.de="Hier"/><pause pause="false"/>""");
        AssertPointsAt(Cog);

        Host.Click(Host.ScreenSize / 2);
        Host.Run(0.5);

        Assert.Equal(1, Time.Scale);
        Assert.True(Mask.IsClosed);
    }

    [Fact]
    public void A_dialogue_can_be_hurried_and_left_by_keyboard_alone()
    {
        Execute("<noop/>");
        Host.Tap(Key.Tab);
        var longLine = string.Join(' ', Enumerable.Repeat("word", 30));
        TutorialDialoguePanel.OpenWith("Varrow", longLine, "varrow", leftSide: true, holoEffect: false, callback: null);
        var dialogue = Await<TutorialDialoguePanel>();
        Assert.NotEqual(int.MaxValue, dialogue.speechBubble.dialog.VisibleCharacters);

        Host.Tap(Key.Enter);
        Host.Run(0.6);
        Assert.Equal((true, int.MaxValue), (dialogue.IsOpen, dialogue.speechBubble.dialog.VisibleCharacters));

        Host.Tap(Key.Enter);
        Assert.True(dialogue.IsClosed);
    }

    [Fact]
    public void A_dialogue_and_two_goals_can_be_read_and_dismissed_while_time_stands_still()
    {
        Execute("""
            <pause/><dialogue actor_spine="varrow" speaker="varrow" anchor_left="true" text="Hold on" text.de="Moment"/>
            <goal_tooltip stage="glasshouse" goal="2.2" header="Look" header.de="Schau"/>
            <goal_tooltip stage="glasshouse" goal="1.1" header="And here" header.de="Und hier"/><pause pause="false"/>
            """);
        var dialogue = Await<TutorialDialoguePanel>();
        Look("paused-dialogue");
        Assert.Equal(Vector2.One, dialogue.speechBubble.Transform.Scale);
        Assert.Equal(int.MaxValue, dialogue.speechBubble.dialog.VisibleCharacters);

        Host.Tap(Key.Enter);
        var goal = Await<TutorialGoalsPanel>();
        Host.Run(0.5);
        Look("paused-goal");
        Assert.Equal((0, Vector2.One), (Time.Scale, goal.goalUI.closeSequence!.Transform.Scale));
        Click(goal.okButton);
        Host.Run(0.5);

        Assert.Equal(("And here", Simulation.CurrentStage!.activeGoals[0]), (goal.header.Value, goal.goalUI.goal));
        Click(goal.okButton);
        Host.Run(0.5);

        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_store_key_shows_another_store_until_the_override_is_cleared()
    {
        static string? Shown() => StoreService.Current.GetStore(StoreService.LootBoxStore)?.symbol;
        StartWith(
            State("first", """<override_store key="loot_boxes" store="store.night_market.hard_currency"/>""")
            + State("last", """<override_store key="loot_boxes"/>"""));
        Host.RunUntil(() => Shown() is not null);
        var usual = Shown();

        Next();
        Assert.Equal("store.night_market.hard_currency", Shown());
        Next();
        Assert.Equal(usual, Shown());
    }

    [Fact]
    public void The_check_finds_a_wrong_bundle_or_script()
    {
        var content = Define(State("only", """
            <preload_bundles bundles="odo misspelt"/>
            <play_plotpoint bundle="set" asset="plot_dusk_01_before"/>
            <preload_plotpoint bundle="plot_dusk_01_before" asset="plot_dusk_01_before"/>
            """));
        StartTutored(new("glasshouse"));

        Assert.Equal(
            ["2: There is no bundle \"misspelt\".", "3: There is no script \"set\" in the bundle \"plot_dusk_01_before\"."],
            new TutorialCheck(content).Findings().Where(finding => finding.Contains("bundle"))
                .Select(finding => finding["tutorials/1_kiosk.xml:".Length..]));
    }

    [Theory]
    [InlineData("""<tooltip ui_triggers="IdlePanel:Misspelt"/>""", "Nothing has the tutorial id \"IdlePanel:Misspelt\".", 0)]
    [InlineData("""<modal ui_highlights="Misspelt:*"/>""", "Nothing has the tutorial id \"Misspelt:*\".", 0)]
    [InlineData("""<wait_for_panel panel="Misspelt"/>""", "There is no panel \"Misspelt\".", 1)]
    public void A_wrong_name_is_found_by_the_check_and_costs_the_player_no_control(string command, string finding, int errors)
    {
        var content = Define(State("first", command) + State("last", """<open_url url="https://example.org/"/>"""));
        StartTutored(new("glasshouse"));
        Assert.Contains($"tutorials/1_kiosk.xml:2: {finding}", new TutorialCheck(content).Findings());

        Next();
        Assert.Equal(2, Panels.ActivePanels.Count);
        Next();

        Assert.Single(Host.OpenedLinks);
        Assert.Equal(errors, TakeErrors().Count);
    }

    [Fact]
    public void An_id_stays_with_its_first_object_and_a_command_waits_for_one_that_comes_later()
    {
        Execute("""<hide targets="Global:Late"/>""");
        SceneObject Late() => new SceneObject("Late").Add(new TutorialID { tutorial_id = "Late" }).Owner;
        var (first, second) = (Late(), Late());
        var child = new SceneObject("Child", first);

        second.DestroyNow();
        Host.RunFrames(2);

        Assert.StartsWith("Tutorial ID Global:Late used by multiple objects", Assert.Single(TakeErrors()));
        Assert.False(first.ActiveSelf);
        Assert.Same(first, Target("Global:*"));
        Assert.Same(child, Target("Global:Late:0"));
        Assert.Equal(RefType.Invalid, new ParsedTutorialRef("Global:Late:0x").type);
    }
}
