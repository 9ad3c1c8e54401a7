namespace Engine;

/// <summary>Root objects that were loaded together and are unloaded together.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    public string Name { get; }

    public IReadOnlyList<SceneObject> Roots => RootList;

    internal List<SceneObject> RootList { get; } = [];

    public override string ToString() => Name;
}

/// <summary>The loading of a scene, which is over at the start of the next frame. A routine can wait for it.</summary>
public sealed class SceneLoad : IWait
{
    internal SceneLoad(string name, bool replacesOthers) => (Name, ReplacesOthers) = (name, replacesOthers);

    public string Name { get; }

    public Scene? Scene { get; internal set; }

    /// <summary>Why there is no scene. A fault of the content has been logged.</summary>
    public string? Error { get; internal set; }

    public bool IsDone => Scene is not null || Error is not null;

    bool IWait.KeepWaiting => !IsDone;

    internal bool ReplacesOthers { get; }
}
