namespace Game.Framework;

/// <summary>Ties an instance to the <see cref="HidePool"/> that made it.</summary>
public sealed class HidePoolObject : Component
{
    public HidePoolObject() => Node = new LinkedListNode<HidePoolObject>(this);

    internal HidePool.Pool Home { get; set; } = null!;

    /// <summary>Its link in the pool's free list or in a caller's list of live instances, never both.</summary>
    internal LinkedListNode<HidePoolObject> Node { get; }
}
