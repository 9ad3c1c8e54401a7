/*
 * Keeps the instances of each template in one list and hands out a switched-off one before it
 * instantiates another. The switch is the only record of use, so recycling just turns an instance
 * off and the next spawn finds it by searching. The placing and component variants all go through
 * the same basic spawn.
 */
namespace Game.Framework;

/// <summary>Reuses instances of templates: one that is switched off is free, whoever switched it off.</summary>
public class DisablePool : Component
{
    /// <summary>
    /// Lists instances in use as well as free ones, in order of creation.
    /// </summary>
    private readonly Dictionary<SceneObject, List<SceneObject>> _pools = [];

    /// <summary>The oldest free instance, switched on, or a new one.</summary>
    public SceneObject Spawn(SceneObject template)
    {
        if (!_pools.TryGetValue(template, out var instances))
            _pools[template] = instances = [];

        // Destroyed instances go first, so that the search below cannot hand one out.
        instances.RemoveAll(static instance => instance.IsDestroyed);
        if (instances.Find(static instance => !instance.ActiveSelf) is { } free)
        {
            // Without this the next spawn would hand out the same instance again.
            free.ActiveSelf = true;
            return free;
        }

        var fresh = template.Instantiate();
        instances.Add(fresh);
        return fresh;
    }

    public SceneObject SpawnOnParent(SceneObject template, Transform parent)
    {
        var instance = Spawn(template);
        instance.SetParent(parent.Owner);
        return instance;
    }

    public SceneObject SpawnAtPosition(SceneObject template, Vector2 position)
    {
        var instance = Spawn(template);
        instance.Transform.WorldPosition = position;
        return instance;
    }

    public SceneObject SpawnAtLocalPosition(SceneObject template, Vector2 position)
    {
        var instance = Spawn(template);
        instance.Transform.LocalPosition = position;
        return instance;
    }

    public T Spawn<T>(T template) where T : Component => Spawn(template.Owner).Get<T>()!;

    public T SpawnOnParent<T>(T template, Transform parent) where T : Component =>
        SpawnOnParent(template.Owner, parent).Get<T>()!;

    public T SpawnAtPosition<T>(T template, Vector2 position) where T : Component =>
        SpawnAtPosition(template.Owner, position).Get<T>()!;

    public T SpawnAtLocalPosition<T>(T template, Vector2 position) where T : Component =>
        SpawnAtLocalPosition(template.Owner, position).Get<T>()!;

    /// <summary>
    /// Sets neither parent nor position, so a plain spawn can return the instance where its last
    /// user left it.
    /// </summary>
    public virtual void Recycle(SceneObject instance) => instance.ActiveSelf = false;

    /// <summary>Switches off every child, whether it came from this pool or not.</summary>
    public virtual void RecycleAllChildren(Transform? t) => t?.SetActiveAllChildren(false);
}
