namespace Game.Framework;

/// <summary>
/// Base class of plain objects that are reused instead of allocated, with one free list per class.
/// Take one with <see cref="Spawn"/>; a <c>using</c> block gives it back.
/// </summary>
public abstract class ClassPool<T> : IDisposable where T : ClassPool<T>, new()
{
    private static readonly LinkedList<T> Free = [];

    protected ClassPool() => poolNode = new LinkedListNode<T>((T)this);

    /// <summary>
    /// Links the object into the free list or, while it is in use, into an intrusive list of its owner. A node can be in one
    /// list only, so recycling an object twice throws instead of handing it to two users.
    /// </summary>
    public LinkedListNode<T> poolNode { get; }

    /// <summary>The object recycled last, as <see cref="OnRecycle"/> left it, or a new one.</summary>
    public static T Spawn()
    {
        if (Free.First is not { } node)
            return new T();

        Free.RemoveFirst();
        return node.Value;
    }

    /// <summary>Stocks an empty pool; a pool that holds anything is left alone.</summary>
    public static void Preallocate(int count)
    {
        if (Free.Count > 0)
            return;

        for (var i = 0; i < count; i++)
            Free.AddFirst(new T().poolNode);
    }

    public static void Recycle(T obj) => obj.Recycle();

    /// <summary>Empties the caller's list and recycles what it held.</summary>
    public static void ClearList(LinkedList<T> list)
    {
        while (list.First is { } node)
        {
            list.RemoveFirst();
            node.Value.Recycle();
        }
    }

    public void Recycle()
    {
        OnRecycle();
        Free.AddFirst(poolNode);
    }

    public virtual void Dispose() => Recycle();

    /// <summary>Drops the references and the state of the last use.</summary>
    public virtual void OnRecycle()
    {
    }
}
