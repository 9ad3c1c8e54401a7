using Engine.Assets;
using Engine.Authoring;

namespace Engine;

/// <summary>
/// The scenes that are loaded. A scene's name is that of its asset; one without a slash is looked for in "scenes/".
/// </summary>
public sealed class SceneList
{
    private readonly List<Scene> _loaded;
    private readonly Queue<SceneLoad> _loads = [];

    internal SceneList() => _loaded = [Persistent, Active];

    /// <summary>Holds the objects that are kept across scenes.</summary>
    public Scene Persistent { get; } = new("Persistent");

    /// <summary>Where new root objects go.</summary>
    public Scene Active { get; set; } = new("Untitled");

    public IReadOnlyList<Scene> Loaded => _loaded;

    public IEnumerable<SceneObject> Roots => _loaded.SelectMany(scene => scene.Roots);

    /// <summary>Puts the scene in the place of all others after this frame. Those that wait to be added never come.</summary>
    public SceneLoad Load(string name)
    {
        foreach (var overtaken in _loads.Where(load => !load.ReplacesOthers))
            overtaken.Error = $"\"{name}\" has taken its place.";
        return Enqueue(new SceneLoad(name, replacesOthers: true));
    }

    /// <summary>Adds the scene to the others after this frame.</summary>
    public SceneLoad LoadAdditive(string name) => Enqueue(new SceneLoad(name, replacesOthers: false));

    /// <summary>Adds the scene at once. All its objects are created, then all are enabled, inside this call.</summary>
    public Scene Add(Template template) => Add(template, makeActive: false);

    /// <summary>Destroys the scene's objects at once.</summary>
    public void Unload(Scene scene)
    {
        if (scene != Persistent && _loaded.Remove(scene) && scene == Active)
        {
            if (_loaded.Count == 1)
                _loaded.Add(new Scene("Untitled"));
            Active = _loaded[1];
        }

        while (scene.Roots is [var first, ..])
        {
            first.DestroyNow();
            scene.RootList.Remove(first);
        }
    }

    public Scene? Find(string name) => _loaded.Find(scene => scene.Name == name);

    public SceneObject? FindRoot(string name) => Roots.FirstOrDefault(root => root.Name == name);

    /// <summary>Searches everything that is loaded: for start-up and for tools, not for every frame.</summary>
    public IEnumerable<T> FindAll<T>(bool includeInactive = false) where T : class =>
        Roots.Where(root => includeInactive || root.IsActive).SelectMany(root => root.GetAllInChildren<T>(includeInactive));

    internal void FinishLoads()
    {
        for (var left = _loads.Count; left > 0; left--)
        {
            if (_loads.Dequeue() is { Error: null } load)
                Finish(load);
        }
    }

    internal void Broadcast(Hook hook)
    {
        foreach (var component in FindAll<Component>().ToArray())
        {
            if (!component.IsDestroyed)
                component.Call(hook);
        }
    }

    internal void UnloadAll()
    {
        UnloadTransient();
        Unload(Persistent);

        // What was made by the last callbacks may listen to something that outlasts the runtime.
        UnloadTransient();
    }

    private SceneLoad Enqueue(SceneLoad load)
    {
        _loads.Enqueue(load);
        return load;
    }

    private void Finish(SceneLoad load)
    {
        try
        {
            // Read first: a scene that is missing or wrong leaves the present ones standing.
            var template = Runtime.Assets.Load<Template>(load.Name.Contains('/') ? load.Name : $"scenes/{load.Name}");
            _ = template.Root;
            if (load.ReplacesOthers)
                UnloadTransient();
            load.Scene = Add(template, makeActive: load.ReplacesOthers);
        }
        catch (ContentException problem)
        {
            Log.Error(load.Error = problem.Message);
        }
        catch (Exception problem)
        {
            load.Error = problem.Message;
            Log.Exception(problem, load.Name);
        }
    }

    private Scene Add(Template template, bool makeActive)
    {
        var scene = new Scene(template.Name[(template.Name.LastIndexOf('/') + 1)..]);
        var copy = Cloner.Copy(template.Root);
        _loaded.Add(scene);
        if (makeActive)
        {
            var placeholder = Active;
            Active = scene;
            Unload(placeholder);
        }

        SceneObject.MoveTogether(template.HasSeveralRoots ? [.. copy.Children] : [copy], scene);
        return scene;
    }

    private void UnloadTransient()
    {
        foreach (var scene in _loaded[1..])
            Unload(scene);
    }
}
