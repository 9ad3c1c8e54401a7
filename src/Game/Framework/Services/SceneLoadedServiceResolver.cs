namespace Game.Framework;

/// <summary>
/// Base class of a component that is its own service, from its creation to its destruction.
/// A subclass that overrides either of those callbacks calls the base.
/// </summary>
public abstract class SceneLoadedServiceResolver<T> : Component, IServiceResolver<T> where T : class
{
    public bool CanResolve() => this is T;

    public bool Exists() => this is T && !ApplicationLifetime.isQuitting;

    public T? Resolve()
    {
        ApplicationLifetime.ComplainIfQuitting(typeof(T));
        return this as T;
    }

    public void OnTeardown() => (this as T as IDisposable)?.Dispose();

    protected override void OnCreated() => ServiceManager.Provide(this, overrideExisting: true);

    protected override void OnDestroyed() => ServiceManager.Remove(this);
}
