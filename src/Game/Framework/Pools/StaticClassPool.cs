namespace Game.Framework;

/// <summary>An object that <see cref="StaticClassPool"/> can keep.</summary>
public interface IStaticClassPoolObject
{
    /// <summary>Drops the references and the state of the last use.</summary>
    void OnRecycle();
}

/// <summary>A pool by run-time type, for classes that cannot derive from <see cref="ClassPool{T}"/>.</summary>
public static class StaticClassPool
{
    private static readonly Dictionary<Type, Stack<IStaticClassPoolObject>> Pool = [];

    public static T Spawn<T>() where T : IStaticClassPoolObject, new() =>
        StackOf(typeof(T)).TryPop(out var instance) ? (T)instance : new T();

    public static void Recycle(IStaticClassPoolObject instance)
    {
        instance.OnRecycle();
        StackOf(instance.GetType()).Push(instance);
    }

    /// <summary>Tops the pool up to <paramref name="count"/> free instances.</summary>
    public static void Preallocate<T>(int count) where T : IStaticClassPoolObject, new()
    {
        var stack = StackOf(typeof(T));
        while (stack.Count < count)
            stack.Push(new T());
    }

    public static void ClearPool<T>() => Pool.Remove(typeof(T));

    public static void Clear() => Pool.Clear();

    private static Stack<IStaticClassPoolObject> StackOf(Type type)
    {
        if (!Pool.TryGetValue(type, out var stack))
            Pool[type] = stack = [];
        return stack;
    }
}
