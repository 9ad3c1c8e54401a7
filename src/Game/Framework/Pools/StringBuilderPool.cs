using System.Text;

namespace Game.Framework;

/// <summary>Reusable string builders: <c>using var text = StringBuilderPool.StaticPool.Spawn();</c></summary>
public sealed class StringBuilderPool
{
    private readonly Stack<PooledStringBuilder> _builders;
    private readonly int _startingCapacity;
    private readonly EmptyPoolBehavior _emptyBehavior;

    /// <param name="builderCapacity">How many builders are made up front.</param>
    /// <param name="startingCapacity">How many characters each has room for.</param>
    /// <param name="emptyBehavior">What becomes of the builders made while all others are in use.</param>
    public StringBuilderPool(int builderCapacity, int startingCapacity, EmptyPoolBehavior emptyBehavior)
    {
        _startingCapacity = startingCapacity;
        _emptyBehavior = emptyBehavior;
        _builders = new Stack<PooledStringBuilder>(builderCapacity);
        for (var i = 0; i < builderCapacity; i++)
            _builders.Push(new PooledStringBuilder(this, startingCapacity));
    }

    public enum EmptyPoolBehavior
    {
        /// <summary>An extra builder is dropped after its use.</summary>
        AllocateToHeap,

        /// <summary>An extra builder joins the pool after its use.</summary>
        AllocateToPool,
    }

    /// <summary>The pool for short texts, such as a countdown.</summary>
    public static StringBuilderPool StaticPool { get; } = new(4, 64, EmptyPoolBehavior.AllocateToHeap);

    /// <summary>The pool for longer texts, such as JSON.</summary>
    public static StringBuilderPool LargeStaticPool { get; } = new(3, 512, EmptyPoolBehavior.AllocateToHeap);

    /// <summary>An empty builder, the caller's until it is disposed.</summary>
    public PooledStringBuilder Spawn()
    {
        if (!_builders.TryPop(out var pooled))
        {
            var home = _emptyBehavior == EmptyPoolBehavior.AllocateToPool ? this : null;
            pooled = new PooledStringBuilder(home, _startingCapacity);
        }

        pooled.Active = true;
        pooled.Builder.Clear();
        return pooled;
    }

    /// <summary>Takes a builder back unchecked; prefer disposing it, which is safe to do twice.</summary>
    public void Recycle(PooledStringBuilder poolChild) => _builders.Push(poolChild);

    /// <summary>A builder on loan from a pool.</summary>
    public sealed class PooledStringBuilder : IDisposable
    {
        private readonly StringBuilderPool? _pool;
        private StringBuilder? _builder;

        internal PooledStringBuilder(StringBuilderPool? pool, int capacity)
        {
            _pool = pool;
            _builder = new StringBuilder(capacity);
        }

        public StringBuilder Builder => _builder ?? throw new ObjectDisposedException(nameof(PooledStringBuilder));

        public bool Active { get; internal set; }

        public void Dispose()
        {
            if (!Active)
                return;

            Active = false;
            if (_pool is null)
                _builder = null;
            else
                _pool.Recycle(this);
        }
    }
}
