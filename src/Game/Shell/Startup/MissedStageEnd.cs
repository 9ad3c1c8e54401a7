using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Shell;

/// <summary>
/// Shows the end of a stage, its last scene and the lighting of its lamp, to a player whose game has ended before that scene
/// had. The last lamp comes again until its player has said good night beside it.
/// </summary>
internal static class MissedStageEnd
{
    /// <param name="next">Runs at once if there is nothing to make up for.</param>
    public static void ShowIfAny(Action next)
    {
        if (FindStage() is not { } symbol)
        {
            next();
            return;
        }

        UIMgr.Current.AddLock(ResourceCache.Current);
        StageArchetype.FetchWithGenerators(symbol, stage => Show(stage, next));
    }

    private static string? FindStage()
    {
        var host = TickworkService.Current;
        var content = host.ServerContent;
        if (content.Archetype is not { IsEvent: false } operation || !PlotPointService.IsAtStart(host.CurrentStage!))
            return null;

        if (!content.rerun)
            return StoryProgress.HasMissedStageEnd(content) ? operation.StageSymbols[content.currentStageIndex - 1] : null;

        var isAfterLastLamp = content.rerunNumber == 1 && content.stagesCompleted == operation.StageSymbols.Length;
        return isAfterLastLamp && !Runtime.Preferences.Has(OperationRebootLegacyPanel.LastLampKey)
            ? operation.StageSymbols[^1]
            : null;
    }

    private static void Show(StageArchetype? stage, Action next)
    {
        UIMgr.Current.RemoveLock(ResourceCache.Current);
        PlotPointService.Current.PlayStageEndPlotPoint(stage, () => OperationRebootLegacyPanel.OpenWith(stage, next));
    }
}
