using Game.Idle;
using Game.IdleScreen;
using Game.Ui;
using Tickwork;

namespace Game.Live;

/// <summary>Stand-in: plays the scenes of the story. It has none, and only announces a new stage.</summary>
public sealed class PlotPointService
{
    public static void PlayStageStartPlotPoint(IStage stage, Action? onComplete) =>
        OperationIntroPanel.OpenWith(TickworkService.Current.ServerContent, () =>
        {
            IdlePanel.IfOpen?.StartIdleSound();
            onComplete?.Invoke();
            if (IdlePanel.IfOpen is not { IsHoldingCurtain: true })
                ServiceManager.Resolve<SceneFader>().FadeIn(BehindCurtain.FadeSeconds, Color.Black);
        });

    public static void PlayStageGoalProgressPlotPoint(IStage stage, Action? onComplete) => onComplete?.Invoke();

    public static void PlayStageEndPlotPoint(StageArchetype? stageArchetype, Action? onComplete) => onComplete?.Invoke();

    public static void GameIsReady(Action? onComplete) => onComplete?.Invoke();
}
