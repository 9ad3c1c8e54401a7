using Engine;
using Game.Framework;
using Game.Framework.Utility;
using Game.IdleScreen;
using Game.Shell;

namespace Play.Tests.Shell;

/// <summary>The way from the boot into the building, when nothing goes wrong.</summary>
public sealed class StartTests : PlayedGame
{
    [Fact]
    public void Thirteen_goals_lead_into_the_building_and_each_is_named_on_the_title()
    {
        List<string> headers = [];
        Session.Boot();
        Host.RunUntil(ServiceManager.Exists<GoalManager>);
        var title = Runtime.Scenes.FindAll<StartupLoadingScreen>().Single();
        var goals = ServiceManager.Resolve<GoalManager>();
        goals.OnGoalStart += goal => Assert.Contains(LanguageManager.Get(goal.Name), Read(title));
        goals.OnGoalStart += goal => headers.Add($"{goal.Index + 1} {goal.Name}");
        AwaitStart();

        Assert.Equal("13 Load_Complete", headers[^1]);
        Assert.True(title.IsDestroyed && Panels.IsPanelOpen<MainHUDPanel>() && Panels.IsPanelOpen<IdlePanel>());
        Assert.False(Panels.IsAnyUILocked);
        Assert.True(Simulation.HasContent);
    }
}
