namespace Game.Framework;

/// <summary>Holds a component as a service. Teardown destroys the component and leaves its object.</summary>
public sealed class ComponentServiceContainer<T>(T service) : IServiceResolver<T> where T : Component, new()
{
    private T? _service = service;

    /// <summary>Adds a new component to <paramref name="owner"/> and holds it.</summary>
    public static ComponentServiceContainer<T> CreateComponent(SceneObject owner) => new(owner.Add<T>());

    public bool CanResolve() => _service.IsAlive();

    public bool Exists() => _service.IsAlive() && !ApplicationLifetime.isQuitting;

    public T? Resolve()
    {
        ApplicationLifetime.ComplainIfQuitting(typeof(T));
        return _service;
    }

    public void OnTeardown()
    {
        if (_service.IsAlive())
        {
            // Destruction waits for the end of the frame, which the component must not spend without the other services.
            _service.Enabled = false;
            _service.StopAllRoutines();
            _service.Destroy();
        }

        _service = null;
        ServiceManager.Remove(this);
    }
}
