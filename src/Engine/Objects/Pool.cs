namespace Engine;

/// <summary>Instances of one template, switched off instead of destroyed, so that they can be used again.</summary>
public sealed class Pool<T>(T template, SceneObject? parent = null) where T : Component
{
    private readonly Stack<T> _resting = [];

    /// <summary>An active instance: the one that came back last, or a new one.</summary>
    public T Take()
    {
        T? instance;
        while (_resting.TryPop(out instance) && instance.IsDestroyed) { }

        instance ??= template.Instantiate(parent);
        instance.Owner.ActiveSelf = true;
        return instance;
    }

    public void Return(T instance)
    {
        if (instance.IsDestroyed || _resting.Contains(instance))
            return;

        // In this order, as an instance may give itself back when it is disabled.
        _resting.Push(instance);
        instance.Owner.ActiveSelf = false;
    }
}
