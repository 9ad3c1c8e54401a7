namespace Game.Framework;

/// <summary>
/// Reuses instances of templates without ever switching them off: a recycled one is parked beside the screen.
/// Whoever spawns with an <c>owner</c> list finds the live instances there, and recycles with the same list.
/// </summary>
public sealed class HidePool : Component
{
    public static readonly Vector2 offscreenPosition = new(-1000, 0);

    private readonly Dictionary<SceneObject, Pool> _pools = [];

    /// <summary>An instance wherever it happens to be, which for a reused one is out of sight.</summary>
    public SceneObject Spawn(SceneObject template, LinkedList<HidePoolObject>? owner = null)
    {
        var instance = FindOrCreatePool(template).Spawn();
        owner?.AddFirst(instance.Node);
        return instance.Owner;
    }

    public SceneObject SpawnAt(SceneObject template, Vector2 worldPos, LinkedList<HidePoolObject>? owner = null)
    {
        var instance = Spawn(template, owner);
        instance.Transform.WorldPosition = worldPos;
        return instance;
    }

    public SceneObject SpawnAttached(
        SceneObject template, Vector2 worldPos, Transform parent, LinkedList<HidePoolObject>? owner = null)
    {
        var instance = SpawnAt(template, worldPos, owner);
        instance.SetParent(parent.Owner, keepWorldPlacement: true);
        instance.Transform.Rotation = 0;
        return instance;
    }

    /// <summary>Adds that many free instances, however many there are.</summary>
    public void Preallocate(SceneObject template, int count)
    {
        var pool = FindOrCreatePool(template);
        for (var i = 0; i < count; i++)
            Recycle(pool.NewInstance(), null);
    }

    public void Recycle(SceneObject instance, LinkedList<HidePoolObject>? owner = null) => Recycle(
        instance.Get<HidePoolObject>() ?? throw new ArgumentException($"{instance} was not spawned by a hide pool."), owner);

    public void Recycle(HidePoolObject hpo, LinkedList<HidePoolObject>? owner)
    {
        hpo.Owner.SetParent(hpo.Home.root.Owner, keepWorldPlacement: true);
        hpo.Transform.WorldPosition = offscreenPosition;
        owner?.Remove(hpo.Node);
        hpo.Home.free.AddFirst(hpo.Node);
    }

    public Pool FindOrCreatePool(SceneObject template)
    {
        if (!_pools.TryGetValue(template, out var pool))
            _pools[template] = pool = new Pool(template, new SceneObject(template.Name, Owner).Transform);
        return pool;
    }

    /// <summary>The instances of one template.</summary>
    public sealed class Pool(SceneObject template, Transform root)
    {
        /// <summary>The parent of all instances that are not attached elsewhere.</summary>
        public Transform root { get; } = root;

        public LinkedList<HidePoolObject> free { get; } = [];

        public HidePoolObject Spawn()
        {
            while (free.First is { Value: var instance })
            {
                free.RemoveFirst();
                if (instance.IsAlive())
                    return instance;
            }
            return NewInstance();
        }

        public HidePoolObject NewInstance()
        {
            var instance = template.Instantiate(root.Owner).FindOrCreate<HidePoolObject>();
            instance.Home = this;
            return instance;
        }
    }
}
