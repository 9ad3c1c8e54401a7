namespace Game.Framework;

/// <summary>Keeps one <see cref="HidePool"/> for each name.</summary>
public sealed class HidePoolService
{
    private readonly Dictionary<string, HidePool> _hidePools = [];

    /// <summary>The pool of that name. A new one belongs to the named scene, or else the active one, and ends with it.</summary>
    public HidePool GetHidePool(string context, string? sceneName = null, bool forceRecreate = false)
    {
        if (!forceRecreate && _hidePools.TryGetValue(context, out var existing) && existing.IsAlive())
            return existing;

        DestroyHidePool(context);
        var pool = CreateHidePool(context);
        if (sceneName is not null && Runtime.Scenes.Find(sceneName) is { } scene)
            pool.Owner.MoveToScene(scene);
        return pool;
    }

    public HidePool CreateHidePool(string context) => _hidePools[context] = new SceneObject(context).Add<HidePool>();

    public void DestroyHidePool(string context)
    {
        if (_hidePools.Remove(context, out var pool) && pool.IsAlive())
            pool.Owner.Destroy();
    }
}
