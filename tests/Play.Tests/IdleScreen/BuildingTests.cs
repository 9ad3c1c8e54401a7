using Engine;
using Engine.Hosting;
using Engine.Typography;
using Game.Bundles;
using Game.Collection;
using Game.DevConsole;
using Game.Framework;
using Game.IdleScreen;
using Game.Online.GameServer;
using Game.Rewards;
using Game.Ui;
using Play.Tests.Hud;

namespace Play.Tests.IdleScreen;

public sealed class BuildingTests : HudGame
{
    private static Game.Idle.Content Operation => Simulation.ServerContent;

    private static IdleRoomRig[] Storeys => Screen.antFarmRig.roomRigs;

    private static Transform View => Screen.generatorScrollView.Viewport;

    private static float Scrolled => Screen.generatorScrollView.Content.Position.Y;

    [Fact]
    public void A_machine_is_under_its_sheet_until_it_is_bought()
    {
        Assert.Equal(["Office", "Unbuilt", "Unbuilt", "Unbuilt", "Unbuilt"], Storeys.SelectMany(Shown));

        Host.Click(Screen.generatorUIs[0].purchaseButton.Owner);
        Assert.Equal(["Unbuilt", "MothJar"], Shown(Storeys[1]));

        Host.Run(2);
        Assert.Equal(["MothJar"], Shown(Storeys[1]));

        Quit();
        Start();
        Host.Run(2);
        Assert.Equal(["Office", "MothJar", "Unbuilt", "Unbuilt", "Unbuilt"], Storeys.SelectMany(Shown));
    }

    [Fact]
    public void An_agent_stands_in_grey_until_it_joins_and_then_cheers_at_milestones()
    {
        GiveGlim(1_000_000);
        MothJar.Buy();
        var wick = Storeys[1].leftAgent;
        Assert.True(wick.IsGrey);
        Assert.True(wick.greyNotice!.ActiveSelf);
        Assert.Equal("People", wick.Stand.Parent!.Name);

        Give("agent.wick", 1);
        ReturnToTheBuilding();
        Assert.False(wick.IsGrey);
        Assert.False(wick.greyNotice.IsActive);

        Host.Run(5);
        MothJar.IncrementGeneratorUnit(24);
        Assert.Equal("Cheer", wick.skeletonView.Current!.Name);
        Assert.Equal("Spin", Storeys[0].Owner.GetInChildren<DravellaOfficeRig>()!.zinnowAnimation!.Current!.Name);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1680, 720)]
    [InlineData(960, 720)]
    public void Rooms_and_rows_scroll_in_step(int width, int height)
    {
        var middle = new Vector2(width, height) / 2;
        Host.Resize(2 * middle);
        Host.Drag(middle, middle + new Vector2(0, 200));
        Host.TurnWheel(new Vector2(0, -1));

        for (var frame = 0; frame < 5; frame++)
        {
            Host.Step();
            Host.TakePicture().Dispose();
            Assert.All(Screen.generatorUIs, row =>
                Assert.Equal(row.Transform.WorldRect.Max.Y, Storeys[row.listIndex + 1].Transform.WorldRect.Max.Y, 0.01f));
        }

        Assert.True(Scrolled > 200);
    }

    [Fact]
    public void An_arrow_leads_to_what_wants_attention_out_of_view()
    {
        var (up, down) = (Screen.interestSet.upIndicator.Owner, Screen.interestSet.downIndicator.Owner);
        Assert.Equal((false, false), (up.IsActive, down.IsActive));

        ServiceManager.Resolve<UnitPurchaseInterestTargets>().Get(3)!.Set(true);
        Host.Step();
        Assert.Equal((false, true), (up.IsActive, down.IsActive));

        Host.Click(down);
        Host.Run(1);
        Assert.True(View.Contains(Screen.generatorUIs[3].purchaseUnitButton.Transform.WorldPosition));
        Assert.Equal((true, false), (up.IsActive, down.IsActive));

        // The first machine can be afforded.
        Host.Click(up);
        Host.Run(1);
        Assert.Equal((false, true), (up.IsActive, down.IsActive));
    }

    [Fact]
    public void The_arrows_cover_no_words_however_far_the_list_has_scrolled()
    {
        MothJar.Buy();
        var right = Screen.interestSet.upIndicator.Transform.WorldRect.Max.X;

        Assert.Equal(right, Screen.interestSet.downIndicator.Transform.WorldRect.Max.X);
        Assert.All(Screen.generatorScrollView.Content.Owner.GetAllInChildren<Text>(), words =>
            Assert.True(words.Transform.WorldRect.Min.X >= right, words.Value));
    }

    [Fact]
    public void A_button_that_the_upper_edge_cuts_takes_a_click_on_its_words()
    {
        GiveGlim(10_000);
        MothJar.Buy();
        Host.Step();
        Host.Click(Screen.interestSet.downIndicator.Owner);
        Host.Run(1);

        Click(Screen.generatorUIs[0].unitsPurchaseAmount!);

        Assert.Equal(2, MothJar.generatorSavedData.generatorUnit);
    }

    [Fact]
    public void The_arrows_leave_a_hint_alone_that_points_at_a_button_in_view()
    {
        GiveGlim(10_000);
        MothJar.Buy();
        Host.Step();
        Host.Click(Screen.interestSet.downIndicator.Owner);
        Host.Run(1);

        // The upper edge cuts the button, but not its words. The hint and the arrow would have the same place.
        var buyUnits = Screen.generatorUIs[0].purchaseUnitButton.Transform.WorldRect;
        Assert.InRange(View.WorldRect.Max.Y, buyUnits.Center.Y, buyUnits.Max.Y);

        ServiceManager.Resolve<UnitPurchaseInterestTargets>().Get(0)!.Set(true);
        Host.Step();
        Assert.False(Screen.interestSet.upIndicator.Owner.IsActive);
    }

    [Fact]
    public void Only_a_machine_that_is_bought_can_be_revealed()
    {
        var kettle = Operation.Generators[1].Archetype!;
        Assert.False(Screen.TryRevealRoom(kettle.TickworkId, kettle, 0));
        Assert.Equal(0, Scrolled);

        GiveGlim(10_000);
        Stage.generators[1].Buy();
        Assert.True(Screen.TryRevealRoom(kettle.TickworkId, kettle, 0));
        Assert.Equal(View.WorldRect.Center.Y, Screen.generatorUIs[1].Transform.WorldRect.Center.Y, 0.01f);
        Assert.True(Screen.IsProbablyAnimating);

        Host.Run(2.5);
        Assert.False(Screen.IsProbablyAnimating);
    }

    [Fact]
    public void A_newcomer_whose_welcome_nothing_follows_is_shown_at_work()
    {
        MothJar.Buy();
        Give("agent.wick", 1);
        ReturnToTheBuilding();
        Screen.ScrollToRoom(4);
        var wick = RootObjectStore.Held<Agent>(Operation.Generators[0].Archetype!.associatedAgents[0])!;

        RewardUnlockPanel.OpenWith([wick], next: null);
        var welcome = Await<RewardUnlockPanel>();
        Host.Run(3);
        Click(welcome.button);
        Host.Run(1);

        var row = Screen.generatorUIs[0];
        Assert.True(View.Contains(row.Transform.WorldRect.Center));
        Assert.True(row.bonusWidget.IsRunning && Screen.IsProbablyAnimating);
    }

    [Fact]
    public void The_building_is_drawn_for_as_long_as_it_shows_through_a_screen_that_fades_in()
    {
        Panels.GotoPanel<AgentsListPanel>();
        Host.RunUntil(() => !Screen.canvas!.Enabled);

        Assert.NotNull(Usable<AgentsListPanel>());
    }

    [Fact]
    public void The_ambience_returns_after_a_cover_that_went_during_a_lock()
    {
        Assert.True(Screen.idleMusic!.isPlaying);
        Panels.GotoPanel<AgentsListPanel>();
        Host.Run(2);
        Assert.False(Screen.idleMusic.isPlaying);
        Assert.False(Screen.canvas!.Enabled);

        using (Panels.MakeLockScope(this))
            Panels.ClosePanel<AgentsListPanel>();
        Host.Run(1);
        Assert.True(Screen.idleMusic.isPlaying);
        Assert.True(Screen.canvas.Enabled);
    }

    [Fact]
    public void The_back_key_asks_before_it_quits()
    {
        Host.Tap(Key.Escape);
        Host.Run(2);
        Assert.False(Runtime.IsQuitting);

        Host.Click(Panels.FindPanelIfExists<ConfirmationPopupPanel>()!.normalConfirm.confirmBtn.Owner);
        Assert.True(Runtime.IsQuitting);
    }

    [Fact]
    public void Lighting_the_lamp_leads_to_the_next_building_and_lets_go_of_the_last()
    {
        var lamp = Display.ascensionButton.Owner;
        Assert.False(lamp.IsActive);
        GameCommands.godMode = true;
        MothJar.Buy();
        Host.Run(1);
        Claim(Cards[0]);

        Answer(popup => popup.cancelButton.Owner);
        Assert.Equal(0, Operation.currentStageIndex);

        Answer(popup => popup.okButton.Owner);
        ReturnToTheBuilding();
        Assert.Equal(1, Operation.currentStageIndex);
        Assert.Equal(Stage.generators, Screen.generatorUIs.Select(row => row.Generator));
        Assert.Equal(6, Storeys.SelectMany(Shown).Count());
        Assert.False(lamp.IsActive);
        Assert.Equal((false, true), (IsMounted("room_moth_jar"), IsMounted("room_glow_oven")));

        void Answer(Func<AscensionPopupPanel, SceneObject> button)
        {
            Host.Click(lamp);
            Host.Click(button(Await<AscensionPopupPanel>()));
            Host.Run(2);
        }
    }

    [Fact]
    public void A_stage_that_begins_again_while_it_loads_keeps_its_lock_and_has_its_rows_once()
    {
        Simulation.SetContent(Operation);
        Assert.True(Screen.IsLoadingGenerators);
        Simulation.SetContent(Operation);
        Screen.WaitForAscensionLoad();
        ServiceManager.Resolve<ErrorLogger>().DoStandardError("Elsewhere", "", null, null, unlockUI: true);
        Assert.True(Panels.IsAnyUILocked);

        Host.Run(3);
        Assert.False(Panels.IsAnyUILocked);
        Assert.Equal(Stage.generators, Screen.generatorUIs.Select(row => row.Generator));
    }

    [Fact]
    public void A_room_follows_an_upgrade_of_several_levels()
    {
        var loader = LoadRooms();
        var (room, jar) = (loader.GetGeneratorInfo(0), Operation.Generators[0].Archetype!);
        var changes = 0;
        room.OnRoomChanged += () => changes++;

        loader.HandleGeneratorLevelUp(jar, 2);
        Host.Run(1);
        Assert.Equal(0, changes);

        room.WantedRoom = new AssetBundleReference("workshop", "room_workshop");
        loader.HandleGeneratorLevelUp(jar, 9);
        Host.Run(1);
        Assert.Equal(1, changes);
        loader.Unload();
    }

    [Fact]
    public void An_agent_changes_clothes_in_every_place_where_it_stands()
    {
        var wick = Operation.Generators[0].Archetype!.associatedAgents[0];
        Give("agent.wick", 1);
        Operation.Archetype!.officeAgentIds = [wick];
        Operation.floatingAd = new() { agentId = wick };
        var loader = LoadRooms();
        RoomAgentLoad[] places = [loader.GetOfficeInfo()!.agentOps[0], loader.GetGeneratorInfo(0).GetRoamingAgent()!];
        List<RoomAgentLoad> changed = [];
        foreach (var place in places)
            place.OnAssetChanged += () => changed.Add(place);

        loader.HandleEquipCostume(RootObjectStore.Held<Agent>(wick)!);
        Host.Run(1);

        Assert.Equal(places, changed);
        Assert.All(places, place => Assert.NotNull(place.Skeleton));
        loader.Unload();
    }

    [Fact]
    public void The_place_of_an_unknown_agent_stays_empty()
    {
        Operation.Archetype!.officeAgentIds = [404, Operation.Archetype.officeAgentIds[0]];
        Simulation.SetContent(Operation);
        ReturnToTheBuilding();

        var office = Storeys[0].Owner.GetInChildren<DravellaOfficeRig>()!;
        Assert.Equal([false, true], office.agentRigs[..2].Select(agent => agent.Stand.IsActive));
        Assert.Equal(Stage.generators, Screen.generatorUIs.Select(row => row.Generator));
        Assert.Equal(["A room failed to find its agent 404"], TakeErrors());
    }

    [Fact]
    public void A_room_that_is_upgraded_before_it_was_first_shown_still_brings_its_agents()
    {
        var (loader, storey) = (LoadRooms(), Storeys[1]);
        var room = loader.GetGeneratorInfo(0);
        room.IsEmpty = false;
        storey.Stopper(true);
        storey.Show(room);
        room.ReplaceRoom(room.WantedRoom!.Load()!);
        Host.Run(1);
        Assert.Equal(["Unbuilt"], Shown(storey));

        storey.Stopper(false);
        Host.Run(2);
        Assert.Equal(["MothJar"], Shown(storey));
        Assert.True(storey.leftAgent.Stand.IsActive);
    }

    [Fact]
    public void A_visitor_crosses_a_room_once_and_can_be_tapped()
    {
        Operation.floatingAd = new() { agentId = Operation.Archetype!.officeAgentIds[1], showPopup = true };
        Simulation.SetContent(Operation);
        ReturnToTheBuilding();
        var (row, ends) = (Screen.generatorUIs[0], new List<bool>());
        bool Send() => Screen.antFarmRig.PlayFancyRevealRoamingAgent(row, 3, (_, wasTapped) => ends.Add(wasTapped));

        Assert.True(Send());
        Assert.False(Send());
        Host.Run(6);
        Assert.True(Send());
        row.floatingAdButton!.button.Clicked.Raise();
        Host.Run(6);

        Assert.Equal([false, true], ends);
        Assert.False(Storeys[1].roamingAgent.Stand.IsActive);
    }

    private static bool IsMounted(string bundle) => Runtime.Assets.Exists<Engine.Drawing.Picture>($"{bundle}/picture");

    /// <summary>The names of what a storey shows, from back to front.</summary>
    private static IEnumerable<string> Shown(IdleRoomRig storey) => storey.Owner.Walk()
        .Where(thing => thing.Name == "Unbuilt" || thing.Get<GeneratorRoom>() is not null)
        .Select(thing => thing.Name);

    /// <summary>With a loader beside the screen's own.</summary>
    private IdleRoomLoader LoadRooms()
    {
        var loader = new IdleRoomLoader();
        var loading = Screen.StartRoutine(loader.LoadAssets(Operation));
        Host.RunUntil(() => loading.IsDone);
        return loader;
    }
}
