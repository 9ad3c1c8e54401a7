using Game.Bundles;
using Game.Idle;
using Game.IdleScreen;
using Game.Tutorial;
using Tickwork;
using EventProgress = Game.Idle.StagePlotPoints.EventProgressPlotPointRef;
using GoalProgress = Game.Idle.StagePlotPoints.GoalProgressPlotPointRef;

namespace Game.Live;

/// <summary>
/// Decides which scene of the story belongs to a moment of the game, preloads the next one, and hands it to the panel. What is
/// due follows from the stage's progress, and from how far its story has been told. Where there is no scene, callbacks run at
/// once. A stage that is played again has its introduction, but no scenes.
/// </summary>
public sealed class PlotPointService : IDisposable
{
    /// <summary>A configuration key. While it is true, no stage has any plot points: for tests and tools.</summary>
    public const string SkipStoryKey = "skip_story";

    private const string StarterEventSymbol = "idle_content.starter_event_content";

    private readonly Dictionary<AssetBundleReference, PlotPointLoad> _preloads = [];

    /// <summary>The plot point that is playing, and behind it those that became due meanwhile.</summary>
    private readonly Queue<Action> _playlist = [];

    private readonly TickworkService _host = TickworkService.Current;
    private readonly Subscriptions _subscriptions = new();

    /// <summary>Counts the plot points of this visit to a stage, for analytics.</summary>
    private int _plotPointNumber;

    public PlotPointService() => _host.AfterInitialized(() =>
    {
        _subscriptions.Listen<StageBeganEvent>(began => PreloadNextStagePlotPoint(began.stage, skipStageStart: false));
        _host.onContentChanged += ClearPreloads;
        _subscriptions.Add(() => _host.onContentChanged -= ClearPreloads);
    });

    public static PlotPointService Current => ServiceManager.Resolve<PlotPointService>();

    public bool IsPlaying => _playlist.Count > 0;

    /// <summary>The plot point that the stage will need next, if any.</summary>
    public static AssetBundleReference? FindNextPlotPoint(IStage stage, StageArchetype? archetype, bool skipStageStart)
    {
        if (PlotPointsOf(archetype) is not { } points)
            return null;

        if (stage.CanAscend())
            return points.before_ascension;

        var completed = stage.stageSavedData.GetNumberOfCompletedGoals();
        if (completed == 0 && !skipStageStart && !stage.generators.Any(generator => generator.generatorSavedData.isPurchased))
            return points.stage_start;

        return points.goal_progress?.FirstOrDefault(entry => entry.goals > completed) ?? points.before_ascension;
    }

    /// <summary>Whether the stage's first scene is still due.</summary>
    public static bool IsAtStart(IStage stage)
    {
        var archetype = StageArchetype.FindArchetypeForStage(stage);
        return FindNextPlotPoint(stage, archetype, skipStageStart: false) is { } next
            && ReferenceEquals(next, PlotPointsOf(archetype)?.stage_start);
    }

    public void Dispose() => _subscriptions.Clear();

    /// <summary>Plays a scene that the end of the last game has cut short, and then that of the stage's start if due.</summary>
    public void GameIsReady(Action? onComplete)
    {
        var stage = _host.CurrentStage!;
        var completed = stage.stageSavedData.GetNumberOfCompletedGoals();
        var told = StoryProgress.Resume(_host.ServerContent, completed);
        var missed = ScenesOf(stage)?.goal_progress?.FirstOrDefault(entry => entry.goals > told && entry.goals <= completed);
        PlayGoalProgressPlotPoint(stage, missed, () => PlayStageStartPlotPoint(stage, onComplete));
    }

    public void PreloadPlotPoint(AssetBundleReference? scriptBundle)
    {
        if (scriptBundle is not null && !_preloads.ContainsKey(scriptBundle))
            _preloads[scriptBundle] = PlotPointLoad.Create(scriptBundle);
    }

    /// <summary>The callback runs when the panel has closed. A plot point waits for one that is still playing.</summary>
    public void PlayPlotPoint(AssetBundleReference scriptBundle, Action? callback)
    {
        var number = ++_plotPointNumber;
        var load = _preloads.Remove(scriptBundle, out var preload) ? preload : PlotPointLoad.Create(scriptBundle);
        _playlist.Enqueue(() => PlotPointPanel.OpenWith(load, number, () => OnPlayed(callback)));
        if (_playlist.Count == 1)
            _playlist.Peek()();
    }

    /// <summary>Plays the introduction of a stage where nothing has happened yet, and then its first scene.</summary>
    public void PlayStageStartPlotPoint(IStage stage, Action? onComplete)
    {
        _plotPointNumber = 0;
        if (!IsAtStart(stage))
        {
            IdlePanel.IfOpen?.StartIdleSound();
            onComplete?.Invoke();
            return;
        }

        var content = _host.ServerContent;
        if (content.Archetype is { IsEvent: true, full_resource_symbol: var symbol })
        {
            var dialogue = symbol == StarterEventSymbol ? "starter_event_intro" : "event_intro";
            TutorialDialoguePanel.OpenWithRepeatableDialogueScript(dialogue, Introduce);
        }
        else
        {
            Introduce();
        }

        void Introduce() => OperationIntroPanel.OpenWith(content, () =>
        {
            PlayIfAny(ScenesOf(stage)?.stage_start, onComplete, afterScene: () =>
            {
                onComplete?.Invoke();
                PreloadNextStagePlotPoint(stage, skipStageStart: true);
            });
            Tutorial.TutorialManager.IfRegistered?.FireStageBeganEvent(stage);
        });
    }

    /// <summary>Plays the scene for the number of completed goals, after one has been claimed.</summary>
    public void PlayStageGoalProgressPlotPoint(IStage stage, Action? callback)
    {
        var completed = stage.stageSavedData.GetNumberOfCompletedGoals();
        var due = ScenesOf(stage)?.goal_progress?.FirstOrDefault(entry => entry.goals == completed);
        PlayGoalProgressPlotPoint(stage, due, callback);
    }

    public void PlayStagePreAscensionPlotPoint(IStage stage, Action? onComplete)
    {
        var points = ScenesOf(stage);
        PlayIfAny(points?.before_ascension, onComplete, afterScene: () =>
        {
            onComplete?.Invoke();
            PreloadPlotPoint(points?.stage_end);
        });
    }

    /// <param name="archetype">Of the stage that has just been finished.</param>
    public void PlayStageEndPlotPoint(StageArchetype? archetype, Action? onComplete)
    {
        // The operation stands in the next stage already, which is a rerun also after the first end of the last one.
        var content = _host.ServerContent;
        var wasRerun = content.stagesCompleted > content.Archetype?.StageSymbols.Length;
        PlayIfAny(wasRerun ? null : PlotPointsOf(archetype)?.stage_end, GoOn, afterScene: GoOn);

        void GoOn()
        {
            StoryProgress.Save(content, told: 0);
            onComplete?.Invoke();
        }
    }

    /// <summary>The scene for that number of an event's thresholds. The last one is followed by the event's outro.</summary>
    public void PlayEventPlotPoint(int thresholdsReached, bool allThresholdsComplete, Action? callback)
    {
        var content = _host.ServerContent;
        var entries = PlotPointsOf(content.StageArchetype)?.event_progress ?? [];
        var due = Array.Find(entries, entry => entry.thresholds == thresholdsReached);
        PlayIfAny(due, callback, afterScene: () =>
        {
            PreloadNextEventPlotPoint(entries, thresholdsReached, allThresholdsComplete);
            if (ReferenceEquals(due, entries[^1]))
                TutorialDialoguePanel.OpenWithRepeatableDialogueScript("event_outro", GoOn);
            else
                GoOn();
        });

        void GoOn()
        {
            StoryProgress.Save(content, thresholdsReached);
            callback?.Invoke();
        }
    }

    public void PreloadNextEventPlotPoint(EventProgress[]? eventProgress, int thresholdsReached, bool allThresholdsComplete)
    {
        if (!allThresholdsComplete)
            PreloadPlotPoint(eventProgress?.FirstOrDefault(entry => entry.thresholds > thresholdsReached));
    }

    private static StagePlotPoints? PlotPointsOf(StageArchetype? archetype) =>
        ConfigDatabase.GetBool(SkipStoryKey, defaultValue: false) ? null : archetype?.plotPoints;

    /// <summary>The scenes of the stage, or null in a rerun.</summary>
    private StagePlotPoints? ScenesOf(IStage stage) =>
        _host.ServerContent.rerun ? null : PlotPointsOf(StageArchetype.FindArchetypeForStage(stage));

    private void PlayIfAny(AssetBundleReference? script, Action? withoutScene, Action? afterScene)
    {
        if (script is null)
            withoutScene?.Invoke();
        else
            PlayPlotPoint(script, afterScene);
    }

    private void PlayGoalProgressPlotPoint(IStage stage, GoalProgress? due, Action? callback) =>
        PlayIfAny(due, callback, afterScene: () =>
        {
            StoryProgress.Save(_host.ServerContent, due!.goals);
            PreloadNextStagePlotPoint(stage, skipStageStart: false);
            callback?.Invoke();
        });

    private void OnPlayed(Action? callback)
    {
        // The entry stays during the callback, so that a plot point which that asks for takes its turn like any other.
        Guard.Raise(callback);
        _playlist.Dequeue();
        if (_playlist.TryPeek(out var next))
            next();
    }

    private void PreloadNextStagePlotPoint(IStage stage, bool skipStageStart)
    {
        if (!_host.ServerContent.rerun)
            PreloadPlotPoint(FindNextPlotPoint(stage, StageArchetype.FindArchetypeForStage(stage), skipStageStart));
    }

    private void ClearPreloads()
    {
        _plotPointNumber = 0;
        foreach (var load in _preloads.Values)
            load.Unload();

        _preloads.Clear();
    }
}
