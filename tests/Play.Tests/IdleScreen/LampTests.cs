using System.Runtime.CompilerServices;
using Engine.Hosting;
using Game.DevConsole;
using Game.Framework;
using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Rewards;
using Game.Shell;
using Game.Ui;
using Play.Tests.Hud;

namespace Play.Tests.IdleScreen;

/// <summary>The whole way from one building to the next, with a milestone's gift still waiting at its start.</summary>
public sealed class LampTests : HudGame
{
    private static readonly string[] Way =
    [
        nameof(AscensionPopupPanel), nameof(RewardPopupPanel), nameof(PlotPointPanel), nameof(BossFightPanel),
        nameof(ShootOutRewardMomentPanel), nameof(OperationRebootLegacyPanel), nameof(OperationIntroPanel),
        nameof(PlotPointPanel),
    ];

    private readonly List<string> _passed = [];

    public LampTests() : base(new() { WithStory = true })
    {
        GiveGlim(5000);
        ReturnToTheBuilding();
        GameCommands.godMode = true;
        MothJar.Buy();
        Host.Run(seconds: 1);
        Claim(Cards[0]);
        MothJar.IncrementGeneratorUnit(9);
        Host.Run(seconds: 3, step: 0.1);

        Panels.OnPanelEntered += panel => _passed.Add(panel.GetType().Name);
        Click(Display.ascensionButton);
        Click(Await<AscensionPopupPanel>().okButton);
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    public void Every_screen_comes_once_and_in_turn_however_impatient_the_player(Key key)
    {
        PressOnUntil(() => _passed.Contains(nameof(OperationIntroPanel)) && IdlePanel.IsTopmostAndInteractable, key);
        Host.Run(seconds: 1);

        Assert.Equal(
            Way, _passed.Where(name => name is not (nameof(RewardUnlockPanel) or nameof(MainHUDPanel) or nameof(IdlePanel))));
        Assert.True(Screen.idleMusic!.isPlaying);
        Host.AssertNoWarnings();
        AssertPlayable(stageIndex: 1);
    }

    [Fact]
    public void The_buildings_change_places_out_of_sight()
    {
        PressOnUntil(() => _passed.Contains(nameof(ShootOutRewardMomentPanel)));

        Assert.True(ServiceManager.Resolve<SceneFader>() is { sceneFaderCanvas.Enabled: true, sfCanvasGroup.Alpha: > 0.9f });
    }

    [Fact]
    public void What_was_earned_during_an_absence_on_the_way_is_not_promised_in_the_next_building()
    {
        ReentryPopupPanel.OpenWith(new EarningsWhileAway(1e9, 3600), flushIdle: true);
        PressOnUntil(() => _passed.Contains(nameof(OperationIntroPanel)) && IdlePanel.IsTopmostAndInteractable);
        Host.Run(seconds: 1);

        Assert.DoesNotContain(nameof(ReentryPopupPanel), _passed);
    }

    [Theory]
    [InlineData(nameof(RewardPopupPanel), 0)]
    [InlineData(nameof(PlotPointPanel), 0)]
    [InlineData(nameof(BossFightPanel), 0)]
    [InlineData(nameof(ShootOutRewardMomentPanel), 1)]
    [InlineData(nameof(OperationRebootLegacyPanel), 1)]
    [InlineData(nameof(OperationIntroPanel), 1)]
    public void A_restart_on_the_way_leaves_neither_curtain_nor_lock_nor_panel(string during, int stageIndex)
    {
        PressOnUntil(() => _passed.Contains(during));
        var ended = WatchPanels();
        Restart();
        ReturnToTheBuilding();

        AssertPlayable(stageIndex);
        GC.Collect();
        Assert.Empty(ended.Where(panel => panel.IsAlive).Select(panel => panel.Target));
    }

    /// <summary>A method of its own, so that no variable of the test keeps one alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] WatchPanels() => [.. Panels.AllPanels.Select(panel => new WeakReference(panel))];

    private static void AssertPlayable(int stageIndex)
    {
        Assert.Equal(stageIndex, Simulation.ServerContent.currentStageIndex);
        Assert.Equal(Stage.generators, Screen.generatorUIs.Select(row => row.Generator));
        Assert.True(IdlePanel.IsTopmostAndInteractable);
        Assert.False(ServiceManager.Resolve<SceneFader>().sceneFaderCanvas!.Enabled);
    }

    /// <summary>In every frame.</summary>
    private void PressOnUntil(Func<bool> condition, Key key = Key.Escape) => Host.RunUntil(() =>
    {
        if (ServiceManager.Find<BossFight>() is { IsPlaying: true } fight)
            fight.Skip();

        if (!condition())
            Host.Tap(key);
        return condition();
    });
}
