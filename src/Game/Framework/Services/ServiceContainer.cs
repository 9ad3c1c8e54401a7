namespace Game.Framework;

/// <summary>Owns a plain object as a service, and disposes it on teardown.</summary>
public sealed class ServiceContainer<T>(T? instance) : IServiceResolver<T> where T : class
{
    private T? _instance = instance;

    public bool CanResolve() => _instance is not null;

    public bool Exists() => _instance is not null;

    public T? Resolve() => _instance;

    public void OnTeardown()
    {
        try
        {
            (_instance as IDisposable)?.Dispose();
        }
        finally
        {
            _instance = null;
            ServiceManager.Remove(this);
        }
    }
}
