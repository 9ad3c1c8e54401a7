using Game.Collection;
using Game.Ui;

namespace Play.Tests.Hud;

public sealed class NavigationTests : HudGame
{
    [Fact]
    public void An_entry_shows_from_its_stage()
    {
        Assert.Equal([false, false, false], Entries());
        Assert.True(Display.idleToggle.IsRunning);

        foreach (var key in new[] { "agents", "generators", "shop" })
            Display.OverrideRevealStage(key, 0, permanent: false);

        Assert.Equal([true, true, true], Entries());

        static bool[] Entries() =>
            [Display.collectionToggle.IsRunning, Display.generatorUpgradesToggle.IsRunning, Display.storeToggle.IsRunning];
    }

    [Fact]
    public void The_bar_stays_above_the_screens_that_it_leads_to_and_follows_them()
    {
        Display.storeButtonCanvas.Owner.ActiveSelf = true;
        Display.collectionToggle.Owner.ActiveSelf = Display.generatorUpgradesToggle.Owner.ActiveSelf = true;

        AgentsListPanel.OpenWith(null);
        Arrive<AgentsListPanel>();
        Assert.True(Display.collectionToggle.IsOn);

        Host.Click(Display.generatorUpgradesToggle.Owner);
        Arrive<GeneratorUpgradesPanel>();
        Assert.False(Panels.IsPanelOpen<AgentsListPanel>());
        Assert.True(Display.generatorUpgradesToggle.IsOn);

        Host.Click(Display.idleToggle.Owner);
        Assert.False(Panels.IsPanelOpen<GeneratorUpgradesPanel>());
        Host.Run(1);

        Host.Click(Display.collectionToggle.Owner);
        Arrive<AgentsListPanel>();
        Panels.OnEscapeKeyPressed();
        Assert.True(Display.idleToggle.IsOn);
        Assert.False(Display.navCanvas.OverrideSorting);
    }

    private void Arrive<T>() where T : UIPanel
    {
        Host.RunUntil(Panels.IsPanelOpen<T>);
        Host.Run(1);
    }
}
