using Game.Collection;
using Game.Store;
using Game.Ui;

namespace Game.Tests.Shell;

public sealed class NavigationTests : HudGame
{
    [Fact]
    public void An_entry_shows_from_its_stage_unless_its_screen_is_unfinished()
    {
        Assert.Equal([false, false, false], Entries());
        Assert.False(Hud.idleToggle.IsRunning);

        foreach (var key in new[] { "agents", "generators", "shop" })
            Hud.OverrideRevealStage(key, 0, permanent: false);

        Assert.Equal(
            [!UnfinishedPanel.Is<AgentsListPanel>(), !UnfinishedPanel.Is<GeneratorUpgradesPanel>(), !UnfinishedPanel.Is<ShopPanel>()],
            Entries());

        static bool[] Entries() => [Hud.collectionToggle.IsRunning, Hud.generatorUpgradesToggle.IsRunning, Hud.storeToggle.IsRunning];
    }

    [Fact]
    public void The_bar_stays_above_the_screens_that_it_leads_to_and_follows_them()
    {
        Hud.storeButtonCanvas.Owner.ActiveSelf = true;
        Hud.collectionToggle.Owner.ActiveSelf = Hud.generatorUpgradesToggle.Owner.ActiveSelf = true;

        AgentsListPanel.OpenWith(null);
        Arrive<AgentsListPanel>();
        Assert.True(Hud.collectionToggle.IsOn);

        Host.Click(Hud.generatorUpgradesToggle.Owner);
        Arrive<GeneratorUpgradesPanel>();
        Assert.False(Panels.IsPanelOpen<AgentsListPanel>());
        Assert.True(Hud.generatorUpgradesToggle.IsOn);

        Host.Click(Hud.idleToggle.Owner);
        Assert.False(Panels.IsPanelOpen<GeneratorUpgradesPanel>());
        Host.Run(1);

        Host.Click(Hud.collectionToggle.Owner);
        Arrive<AgentsListPanel>();
        Panels.OnEscapeKeyPressed();
        Assert.True(Hud.idleToggle.IsOn);
        Assert.False(Hud.navCanvas.OverrideSorting);
    }

    private void Arrive<T>() where T : UIPanel
    {
        Host.RunUntil(Panels.IsPanelOpen<T>);
        Host.Run(1);
    }
}
