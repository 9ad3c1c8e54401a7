using Backend;
using Engine;
using Engine.Hosting;
using Game.Framework;
using Game.Online.Platform;
using Game.Shell;
using Game.Ui;

namespace Play.Tests.Shell;

/// <summary>A backend on another computer, which is silent for so long that the game's clock waits for it.</summary>
public sealed class SilentBackendTests() : PlayedGame(Distant(new ManualClock()))
{
    [Fact]
    public void The_player_is_told_why_time_stands_still_and_loses_nothing()
    {
        Start(new("glasshouse") { IsAutomated = true });
        Host.Run(5, 0.25);
        Cover?.Close();
        var machine = Simulation.CurrentStage!.generators[0];
        StopBackend();
        Host.Run(10, 0.25);
        machine.IncrementGeneratorUnit(1);
        Host.Run(200, 0.25);
        Assert.False(Panels.IsAnyUILocked);
        Assert.True(Display.noAnswerSign.IsActive);
        Look("no-answer-while-playing");

        Host.Tap(Key.Escape);
        Assert.Contains(LanguageManager.Get("QuitConfirmUnsent"), Read(Await<ConfirmationPopupPanel>()));
        Look("quit-without-answer");
        Host.Tap(Key.Enter);
        Assert.False(Runtime.IsQuitting);

        Host.Run(100, 0.25);
        Assert.True(Panels.IsAnyUILocked);
        var sign = Panels.FindPanelIfExists<LoadingWidget>()!;
        Assert.Contains(LanguageManager.Get("NoAnswerYet"), Read(sign));
        Assert.True(sign.canvas!.SortOrder > Panels.FindPanelIfExists<LoadingSpinnerPanel>()!.canvas!.SortOrder);

        StartBackend();
        Host.RunUntil(() => !Panels.IsAnyUILocked && Simulation.ControllerQueue.IsIdle, step: 0.25);
        TakeErrors();
        Host.Run(1, 0.25);
        Assert.False(Display.noAnswerSign.IsActive);
        var units = machine.generatorSavedData.generatorUnit;
        Restart();
        Assert.Equal(units, Simulation.CurrentStage!.generators[0].generatorSavedData.generatorUnit);
    }

    private static HeadlessOptions Distant(ManualClock clock) =>
        new() { Clock = clock, GameClock = new ServerClock(new GameClock(clock)) };
}
