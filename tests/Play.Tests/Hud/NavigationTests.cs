using Engine;
using Engine.Hosting;
using Game.Collection;
using Game.Store;
using Game.Ui;
using Tests.Shared;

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

    [Theory]
    [InlineData(4, true)]
    [InlineData(12, false)]
    public void The_screen_does_not_flash_however_quickly_the_player_changes_it(int perSecond, bool countsEach)
    {
        Display.storeButtonCanvas.Owner.ActiveSelf = true;
        Display.storeToggle.Owner.ActiveSelf = true;
        Display.collectionToggle.Owner.ActiveSelf = Display.generatorUpgradesToggle.Owner.ActiveSelf = true;
        Host.Run(1);
        var (guild, machines, market) =
            (ClickOn(Display.collectionToggle), ClickOn(Display.generatorUpgradesToggle), ClickOn(Display.storeToggle));
        Host.Click(Display.storeToggle.Owner);
        Arrive<ShopPanel>();
        Host.Tap(Key.Escape);
        Host.Run(1);

        foreach (var turns in new HostEvent[][][] { [guild, machines], [market, Flashes.Tap(Key.Escape)] })
        {
            var changes = 0;
            Panels.OnPanelEntered += Count;
            Panels.OnPanelExited += Count;
            for (var second = 0; second < 3; second++)
                Assert.InRange(Flashes.FromTurns(Host, perSecond, turns), 0, 1);
            Panels.OnPanelEntered -= Count;
            Panels.OnPanelExited -= Count;
            if (countsEach)
                Assert.InRange(changes, 3 * perSecond, int.MaxValue);
            ReturnToTheBuilding();

            void Count(UIPanel panel) => changes++;
        }

        static HostEvent[] ClickOn(Component entry) => Flashes.Click(entry.Transform.WorldRect.Center);
    }

    private void Arrive<T>() where T : UIPanel
    {
        Host.RunUntil(Panels.IsPanelOpen<T>);
        Host.Run(1);
    }
}
