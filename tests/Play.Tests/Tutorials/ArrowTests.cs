using Backend;
using Engine;
using Engine.Interaction;
using Engine.Widgets;
using Game.Collection;
using Game.Framework;
using Game.IdleScreen;
using Game.Tutorial;

namespace Play.Tests.Tutorials;

/// <summary>The automatic arrow, for the goals that the kiosk's first two slots do not have.</summary>
public sealed class ArrowTests : TutoredGame
{
    private static Target PointedAt => Assert.Single(Runtime.Scenes.FindAll<AutoHighlightRunner>()).Target;

    [Theory]
    [InlineData("harbour_kiosk", "1 done, 2 done", TargetType.GeneratorUnits)] // own 15 machines
    [InlineData("harbour_kiosk", "1 done, 2 done, 3.4", TargetType.EndOperation)] // enough for the lamp
    [InlineData("bakehouse", "1 done, 2.9", TargetType.GeneratorUnits)] // bring three machines to 25
    [InlineData("glasshouse", "1 done, 2.4", TargetType.None)] // reach three milestones, which has no strategy
    [InlineData("bakehouse", "1 done, 2 done, 3 done", TargetType.EndOperation)]
    public void It_leads_to_the_first_goal_that_is_left(string stage, string goals, TargetType expected)
    {
        Start(new HeadStart(stage) { Goals = goals, IsAutomated = true });

        AutoHighlighting.EnableForStage(Simulation.ServerContent.currentStageIndex);
        AutoHighlighting.Start();
        Host.Run(0.5, Stride);

        Assert.Equal(new Target(expected), PointedAt);
        Assert.Equal(expected != TargetType.None, Runtime.Scenes.FindAll<HighlightArrow>().Any());
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void The_lists_own_arrows_leave_room_for_it(int width, int height)
    {
        Start(new HeadStart("harbour_kiosk") { Goals = "1 done, 2 done", IsAutomated = true });
        Host.Resize(new Vector2(width, height));
        AutoHighlighting.EnableForStage(0);
        AutoHighlighting.Start();
        var targets = ServiceManager.Resolve<UnitPurchaseInterestTargets>();
        targets.Get(0)!.Set(true);
        targets.Get(3)!.Set(true);
        Screen.ScrollToRoom(3);
        Host.Run(0.5, Stride);

        var arrow = Assert.Single(Runtime.Scenes.FindAll<HighlightArrow>()).animator.Transform;
        foreach (var other in new[] { Screen.interestSet.upIndicator, Screen.interestSet.downIndicator })
        {
            for (var frame = 0; frame < 10; frame++)
            {
                Assert.True(other.IsRunning && other.Transform.WorldRect.Max.X <= arrow.WorldRect.Min.X);
                Host.Step(Stride);
            }
            Assert.Equal(other.Owner, Runtime.Renderer.Pick(other.Transform.WorldRect.Center)?.Owner.NearestWith<Button>());
        }
    }

    [Fact]
    public void For_a_goal_that_the_server_counts_it_leads_home_from_another_screen()
    {
        Start(new HeadStart("harbour_kiosk_again") { Goals = "1 done, 2.12" });
        AutoHighlighting.EnableForStage(6);

        AgentsListPanel.OpenWith(null);
        Await<AgentsListPanel>();
        Assert.Equal(TargetType.IdleToggle, PointedAt.type);

        Tap(PointedAt.TutorialId!);
        Assert.Equal(TargetType.None, PointedAt.type);
    }

    [Fact]
    public void It_is_forgotten_by_the_first_start_in_another_stage()
    {
        Runtime.Preferences.SetInt(AutoHighlighting.StageKey, 0);

        Start(new HeadStart("bakehouse"));

        Assert.Empty(Runtime.Scenes.FindAll<AutoHighlightRunner>());
        Assert.Equal(-1, Runtime.Preferences.GetInt(AutoHighlighting.StageKey, -1));
    }
}
