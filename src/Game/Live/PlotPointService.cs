using Game.Idle;
using Tickwork;

namespace Game.Live;

/// <summary>Stand-in: plays the scenes of the story. It has none, and goes on at once.</summary>
public sealed class PlotPointService
{
    public static void PlayStageStartPlotPoint(IStage stage, Action? onComplete) => onComplete?.Invoke();

    public static void PlayStageGoalProgressPlotPoint(IStage stage, Action? onComplete) => onComplete?.Invoke();

    public static void PlayStageEndPlotPoint(StageArchetype? stageArchetype, Action? onComplete) => onComplete?.Invoke();

    public static void GameIsReady(Action? onComplete) => onComplete?.Invoke();
}
