using Game.Idle;
using Game.IdleScreen;
using Game.Live;
using Game.Online.Resources;
using Game.Ui;

namespace Game.Shell;

/// <summary>
/// Makes up for the end of the story, which comes between the last lamp and the first encore. Whoever has closed the game in the
/// middle of it sees it at the next start. Any other scene is only passed over.
/// </summary>
internal static class LastLamp
{
    private static bool IsMissed
    {
        get
        {
            var host = TickworkService.Current;
            return host.ServerContent is { rerunNumber: 1, Archetype: { IsEvent: false } operation } content
                && content.stagesCompleted == operation.StageSymbols.Length
                && PlotPointService.IsAtStart(host.CurrentStage!)
                && !Runtime.Preferences.Has(OperationRebootLegacyPanel.LastLampKey);
        }
    }

    /// <param name="next">Runs at once if there is nothing to make up for.</param>
    public static void ShowIfMissed(Action next)
    {
        if (!IsMissed)
        {
            next();
            return;
        }

        var definitions = ResourceCache.Current;
        var symbol = TickworkService.Current.ServerContent.Archetype!.StageSymbols[^1];
        UIMgr.Current.AddLock(definitions);
        definitions.FetchBySymbol(symbol, null);
        definitions.WaitForComplete(() =>
        {
            var stage = definitions.GetCached(symbol) as StageArchetype;
            foreach (var machine in stage?.GeneratorSymbols ?? [])
                definitions.FetchBySymbol(machine, null);
            definitions.WaitForComplete(() => Show(stage, next));
        });
    }

    private static void Show(StageArchetype? stage, Action next)
    {
        UIMgr.Current.RemoveLock(ResourceCache.Current);
        PlotPointService.Current.PlayStageEndPlotPoint(stage, () => OperationRebootLegacyPanel.OpenWith(stage, next));
    }
}
