namespace Game.Framework;

/// <summary>Creates a component on an object of its own when it is first asked for, and again if that was destroyed.</summary>
public sealed class LazyComponentServiceResolver<T> : IServiceResolver<T> where T : Component, new()
{
    private T? _service;

    public bool CanResolve() => !ApplicationLifetime.isQuitting;

    public bool Exists() => _service.IsAlive() && !ApplicationLifetime.isQuitting;

    public T? Resolve()
    {
        ApplicationLifetime.ComplainIfQuitting(typeof(T));
        if (_service.IsAlive() || ApplicationLifetime.isQuitting)
            return _service;

        var owner = new SceneObject(typeof(T).Name);
        ServiceManager.PlaceUnderServiceRoot(owner);

        // Held before it wakes, so that a component that looks itself up does not make a second one.
        _service = new T();
        return owner.Add(_service);
    }

    public void OnTeardown()
    {
        if (_service.IsAlive())
        {
            // Destruction waits for the end of the frame, which the component must not spend without the other services.
            _service.Owner.ActiveSelf = false;
            _service.Owner.Destroy();
        }

        _service = null;
        ServiceManager.Remove(this);
    }
}
