using Engine;
using Engine.Hosting;
using Game.Bundles;
using Game.Collection;
using Game.Framework;
using Game.IdleScreen;
using Game.Rewards;
using Game.Ui;

namespace Play.Tests.Guild;

public sealed class WallTests : GuildGame
{
    private static DisplayCaseUI Wall => Screen.DisplayCase!;

    private static IdleDisplayCaseRig Rig => Screen.antFarmRig.displayCaseRig!;

    private static (string, string, string) Shown =>
        (Wall.pageNumberText.Value, Wall.collectionName.Value, Wall.progressText.Value);

    private static float Scrolled => Screen.generatorScrollView.Content.Position.Y;

    [Fact]
    public void The_first_building_has_no_wall()
    {
        StartIn("harbour_kiosk");

        Assert.Null(Screen.DisplayCase);
        Assert.False(Rig.corners.ActiveSelf);
    }

    [Fact]
    public void The_wall_stands_below_the_last_room_with_the_owned_members_in_colour_and_once_after_a_restart()
    {
        GoToTheWall();
        Look("wall");

        Assert.Equal(("1 / 3", "Night Shift", "2/5"), Shown);
        Assert.Equal([false, false, true, true, true], Rig.GetMainPage()!.AgentRigs.Select(rig => rig.IsGrey));
        Assert.Equal(Rig.Transform.WorldRect, Wall.scrollSyncer.Transform.WorldRect);

        Restart();
        Host.Run(1);
        Assert.Single(Runtime.Scenes.FindAll<DisplayCaseUI>());
        Assert.Equal(3, Runtime.Scenes.FindAll<DisplayCasePage>().Count());
    }

    [Fact]
    public void After_the_lamp_there_is_one_wall_below_the_new_last_room()
    {
        Start(new("bakehouse") { Goals = "1 done, 2 done, 3 done", IsAutomated = true });
        var old = Settle();
        Host.Run(2, 0.25);
        var holds = HoldsOnBackdrops();

        Simulation.ClientContent.Ascend(score: 0);
        Host.RunUntil(() => !old.IsAlive(), step: 0.25);
        Settle();

        Assert.Equal(3, Runtime.Scenes.FindAll<DisplayCasePage>().Count());
        Assert.Equal(Screen.antFarmRig.roomRigs[6].Transform.Position.Y - 500, Rig.Transform.Position.Y);
        Host.Run(2, 0.25);
        Assert.Equal((true, holds), (holds > 0, HoldsOnBackdrops()));

        static int HoldsOnBackdrops()
        {
            var bundles = ServiceManager.Resolve<AssetBundleManager>();
            return bundles.GetActivelyLoadedBundlesDebug().Where(name => name.StartsWith("wall_", StringComparison.Ordinal))
                .Sum(name => bundles.GetLoadedAssetBundle(name, out _)!.m_ReferencedCount);
        }

        DisplayCaseUI Settle()
        {
            Host.RunUntil(
                () =>
                {
                    if (!Panels.IsAnyUILocked && Usable<ShootOutRewardMomentPanel>() is not null)
                        Host.Tap(Key.Escape);
                    return Screen.DisplayCase is not null;
                },
                step: 0.25);
            return Assert.Single(Runtime.Scenes.FindAll<DisplayCaseUI>());
        }
    }

    [Fact]
    public void The_arrows_wrap_around_and_ignore_a_tap_during_a_slide()
    {
        GoToTheWall();
        List<string> pages = [];
        foreach (var arrow in new[] { Wall.rightButton, Wall.rightButton, Wall.rightButton, Wall.leftButton })
        {
            Click(arrow);
            Click(arrow);
            Host.Run(0.5);
            pages.Add($"{Wall.pageNumberText.Value} {Rig.GetMainPageSet()!.Archetype!.name}");
        }

        Assert.Equal(["2 / 3 People With Ladders", "3 / 3 Choir (Acting)", "1 / 3 Night Shift", "3 / 3 Choir (Acting)"], pages);
        Assert.Equal(Rig.Transform.WorldRect, Rig.GetMainPage()!.Transform.WorldRect);
        Click(Wall.infoButton);
        Assert.Equal("Choir (Acting)", Await<DisplayCaseInfoPopup>().collectionNameText.Value);
    }

    [Theory]
    [InlineData(-0.2f, "1 / 3")]
    [InlineData(0.2f, "1 / 3")]
    [InlineData(-0.3f, "2 / 3")]
    [InlineData(0.3f, "3 / 3")]
    [InlineData(0, "1 / 3")]
    public void A_drag_of_three_tenths_turns_the_page_and_the_arrows_work_after_any(float share, string page)
    {
        GoToTheWall();
        var area = Wall.scrollSyncer.Transform.WorldRect;

        Drag(area.Center, new Vector2(share < 0 ? -100 : 100, 0), new Vector2(share * area.Size.X, 0));
        Assert.Equal(page, Wall.pageNumberText.Value);

        Click(Wall.rightButton);
        Host.Run(0.5);
        Assert.NotEqual(page, Wall.pageNumberText.Value);
    }

    [Fact]
    public void A_vertical_drag_and_the_wheel_scroll_the_building_and_leave_the_page()
    {
        GoToTheWall();
        var (start, middle) = (Scrolled, Wall.scrollSyncer.Transform.WorldRect.Center);

        Host.MovePointer(middle);
        Host.TurnWheel(new Vector2(0, 1));
        Host.Run(1);
        Assert.True(Scrolled < start);

        start = Scrolled;
        Drag(Wall.scrollSyncer.Transform.WorldRect.Center + new Vector2(0, 100), new Vector2(10, -60), new Vector2(20, -100));
        Assert.True(Scrolled < start);
        Assert.Equal("1 / 3", Wall.pageNumberText.Value);
    }

    [Fact]
    public void A_member_who_joins_under_a_screen_is_shown_once_that_has_closed()
    {
        StartIn("bakehouse");
        AgentsListPanel.OpenWith(null);
        var list = Settled<AgentsListPanel>();

        Give("agent.quill", 1);
        Host.Run(2);
        Assert.Equal((0, "1 / 3"), (Scrolled, Wall.pageNumberText.Value));

        list.Close();
        Host.Run(1);
        Look("wall-highlight");
        Assert.Equal(("3 / 3", "Choir (Acting)", "2/5"), Shown);
        Assert.Equal(0, Screen.generatorScrollView.VerticalNormalizedPosition, 3);
        Assert.Equal(AgentDetailsPanel.Greeting, Rig.GetMainPage()!.GetAgent(Held<Agent>("agent.quill").id)!.View.Current?.Name);
    }

    [Fact]
    public void A_member_who_arrives_late_on_the_wall_stands_in_lantern_light_only_for_a_moment()
    {
        GoToTheWall();
        Rig.GoToPage(DisplayCaseController.Sets[2]);
        var member = Rig.GetMainPage()!.AgentRigs.First(rig => !rig.IsGrey);
        var spine = member.View.Owner.Get<WebSpine>()!;

        // As if its bundle took two seconds to load.
        spine.Enabled = false;
        member.HighlightAgent();
        Host.Run(2);
        spine.Enabled = true;
        Host.Run(4);

        Look("wall-late");
        Assert.False(member.View.Owner.Get<CurveSpineAnimator>()!.IsPlaying);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_the_visit_to_the_wall_the_list_goes_back_unless_the_player_has_scrolled_it(bool hasScrolled)
    {
        StartIn("bakehouse");
        Screen.ScrollToRoom(3);
        var before = Scrolled;
        Give("agent.quill", 1);
        Host.RunUntil(() => Screen.generatorScrollView.VerticalNormalizedPosition < 0.001f, step: 0.1);
        Host.Run(1, step: 0.1);
        if (hasScrolled)
        {
            Host.MovePointer(Screen.generatorScrollView.Transform.WorldRect.Center);
            Host.TurnWheel(new(0, 2));
        }

        Host.Run(5, step: 0.1);
        Assert.Equal(!hasScrolled, Math.Abs(Scrolled - before) < 1);
    }

    [Fact]
    public void The_rooms_do_not_flash_on_the_way_to_the_wall_and_back()
    {
        StartIn("bakehouse");
        Give("agent.quill", 1);

        for (var second = 0; second < 4; second++)
            Assert.InRange(Flashes.FromTurns(Host, perSecond: 1, acts: [[]]), 0, 1);
        Assert.Equal(("3 / 3", 0), (Wall.pageNumberText.Value, Scrolled));
    }

    [Fact]
    public void The_visit_to_the_wall_waits_for_the_reveal_in_the_members_room()
    {
        StartIn("bakehouse");
        Screen.ExtendAnimationTime(5);
        Give("agent.quill", 1);

        Host.Run(1.5);
        Assert.Equal("1 / 3", Wall.pageNumberText.Value);
        Host.RunUntil(() => !Screen.IsProbablyAnimating);
        Host.Run(0.1);
        Assert.Equal("3 / 3", Wall.pageNumberText.Value);
    }

    [Fact]
    public void Two_members_of_the_shown_set_are_each_revealed_and_counted()
    {
        GoToTheWall();
        AgentsListPanel.OpenWith(null);
        Settled<AgentsListPanel>();

        Give("agent.maple", 1);
        Assert.Equal("3/5", Wall.progressText.Value);
        Give("agent.hoot", 1);

        Assert.Equal("4/5", Wall.progressText.Value);
        Assert.Equal([false, false, false, true, false], Rig.GetMainPage()!.AgentRigs.Select(rig => rig.IsGrey));
    }

    [Fact]
    public void The_whole_set_greets_the_member_who_completes_it()
    {
        GoToTheWall();
        foreach (var name in (string[])["maple", "grum", "hoot"])
            Give($"agent.{name}", 1);

        Host.RunUntil(() => Rig.GetMainPage()!.AgentRigs.All(member => member.View.Current?.Name == AgentDetailsPanel.Greeting));
        Host.Run(0.3);
        Look("wall-complete");
        Assert.Equal("5/5", Wall.progressText.Value);
        Assert.True(Wall.completeParticles!.IsPlaying);
        Host.Run(2);
        Look("wall-completed");
    }

    private void GoToTheWall()
    {
        StartIn("bakehouse");
        Screen.generatorScrollView.VerticalNormalizedPosition = 0;
        Host.Run(1.5, 0.1);

        // The building follows the list only when it is drawn.
        Host.TakePicture().Dispose();
    }

    private void Drag(Vector2 from, params Vector2[] offsets)
    {
        Host.Press(from);
        foreach (var offset in offsets)
        {
            Host.MovePointer(from + offset);
            Host.Step();
        }

        Host.Release();
        Host.Run(0.5);
    }
}
