namespace Game.Framework;

/// <summary>What the resolvers of all service types have in common.</summary>
public interface IServiceResolver
{
    /// <summary>Ends the service. A resolver that does not unregister itself here stays until it is replaced.</summary>
    void OnTeardown();
}

/// <summary>Decides how the instance of a service is obtained and how long it lives.</summary>
public interface IServiceResolver<T> : IServiceResolver where T : class
{
    /// <summary>Whether <see cref="Resolve"/> would give an instance now, possibly by creating it.</summary>
    bool CanResolve();

    /// <summary>Whether there is an instance now. Never creates one.</summary>
    bool Exists();

    T? Resolve();
}
