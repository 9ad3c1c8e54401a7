using Game.Bundles;

namespace Game.Ui;

/// <summary>How far the scenes have come that are loaded together at start-up.</summary>
public sealed class PanelSceneLoadProgress(IReadOnlyList<ISceneLoadOperation> loadOps)
{
    public int TotalCount => loadOps.Count;

    public int CompletedCount => loadOps.Count(load => load.IsDone);

    public float Progress => TotalCount == 0 ? 1 : (float)CompletedCount / TotalCount;

    /// <summary>True once all have ended, also if some have failed: see <see cref="Error"/>.</summary>
    public bool IsDone => CompletedCount == TotalCount;

    /// <summary>The error of the first load that has failed.</summary>
    public string? Error => loadOps.Select(load => load.Error).FirstOrDefault(error => error is not null);
}

/// <summary>The load of one scene, wherever it comes from.</summary>
public interface ISceneLoadOperation
{
    bool IsDone { get; }

    string? Error { get; }
}

/// <param name="bundleLoadOp">Null for a load that could not begin.</param>
public sealed class AssetBundleSceneLoadOperation(AssetBundleLoadOperation? bundleLoadOp) : ISceneLoadOperation
{
    public bool IsDone => bundleLoadOp?.IsDone ?? true;

    public string? Error => bundleLoadOp is null ? "The load did not begin." : bundleLoadOp.Error;
}

/// <summary>Adds a built-in scene to those that are loaded.</summary>
public sealed class IncludedSceneLoadOperation(string sceneName) : ISceneLoadOperation
{
    private readonly SceneLoad _sceneLoadOperation = Runtime.Scenes.LoadAdditive(sceneName);

    public bool IsDone => _sceneLoadOperation.IsDone;

    public string? Error => _sceneLoadOperation.Error;
}
