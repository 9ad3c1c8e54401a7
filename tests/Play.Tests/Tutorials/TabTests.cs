using Backend;
using Game.Collection;

namespace Play.Tests.Tutorials;

/// <summary>The tabs that tutorials reveal come with their goal, and are there from then on whatever happens.</summary>
public sealed class TabTests : TutoredGame
{
    private static (bool Guild, bool Machines) Tabs =>
        (Display.collectionToggle.IsRunning, Display.generatorUpgradesToggle.IsRunning);

    /// <summary>Each is a first start on this computer, so the preferences know of no reveal.</summary>
    [Theory]
    [InlineData("bakehouse", "1.10", false, false)]
    [InlineData("bakehouse", "2.6", true, false)]
    [InlineData("clock_row", "1.6", true, false)]
    [InlineData("clock_row", "1.8", true, true)]
    [InlineData("glasshouse", "", true, true)]
    public void A_save_has_the_tabs_that_its_goals_have_earned(string stage, string goals, bool guild, bool machines)
    {
        StartTutored(new HeadStart(stage) { Goals = goals });
        Host.Run(1, Stride);

        Assert.Equal((guild, machines), Tabs);
        Assert.Empty(Speech);
    }

    [Theory]
    [InlineData("invitation skipped")]
    [InlineData("an earlier hint shows")]
    [InlineData("an earlier hint waits")]
    [InlineData("killed")]
    public void The_guild_opens_with_its_goal(string mishap)
    {
        StartTutored(new HeadStart("bakehouse") { Goals = "2.4", IsAutomated = true });
        if (mishap == "invitation skipped")
        {
            AgentsListPanel.OpenWith(null);
            Dismiss("A full bar");
        }

        if (mishap.StartsWith("an earlier hint", StringComparison.Ordinal))
        {
            Display.gamesettingsButton.Owner.ActiveSelf = mishap.EndsWith("shows", StringComparison.Ordinal);
            Fire("generator_automated", "idle_stage.bakehouse");
        }

        GoHome();
        Assert.Equal(mishap.StartsWith("an earlier hint", StringComparison.Ordinal), Tutorials.HasCommands);
        Assert.False(Tabs.Guild);

        var goal = Simulation.ServerContent.Goals[1];
        var claimed = goal.Archetype;
        Tap("IdleGoal:GoalComplete.1");
        if (mishap == "killed")
        {
            Host.RunUntil(() => goal.Archetype != claimed);
            Restart();
        }

        GoHome();
        Assert.Equal((true, false), Tabs);
    }
}
