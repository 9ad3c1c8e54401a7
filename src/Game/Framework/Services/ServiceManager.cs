using System.Text;

namespace Game.Framework;

/// <summary>
/// Finds services by their type. Each is registered with a resolver that decides how long it lives, and a restart replaces
/// them all: look a service up when you need it, and keep it no longer than you live yourself.
/// </summary>
public static class ServiceManager
{
    private const string ServiceRootName = "Services";

    private static readonly Dictionary<Type, Registration> Registrations = [];

    /// <summary>Keeps an earlier resolver unless told otherwise; one that is replaced is not torn down.</summary>
    public static void Provide<T>(IServiceResolver<T> resolver, bool overrideExisting = false) where T : class
    {
        if (!overrideExisting && Registrations.ContainsKey(typeof(T)))
            return;

        ServicesLogger.LogFormat("Providing {0}", typeof(T).Name);
        Registrations[typeof(T)] = new Registration(resolver, static () => Slot<T>.Resolver = null);
        Slot<T>.Resolver = resolver;
    }

    public static void ProvideWithDefaultContainer<T>(T service) where T : class =>
        Provide(new ServiceContainer<T>(service), overrideExisting: true);

    /// <summary>Ends the registration, unless a resolver is given and has been replaced meanwhile.</summary>
    public static void Remove<T>(IServiceResolver<T>? resolver = null) where T : class
    {
        if (resolver is not null && resolver != Slot<T>.Resolver)
            return;

        Registrations.Remove(typeof(T));
        Slot<T>.Resolver = null;
    }

    /// <summary>
    /// The service. Clean-up code asks <see cref="Exists"/> first: by then a resolver may have nothing to give.
    /// </summary>
    /// <exception cref="InvalidOperationException">Nothing is registered for the type.</exception>
    public static T Resolve<T>() where T : class => Slot<T>.Resolver is { } resolver
        ? resolver.Resolve()!
        : throw new InvalidOperationException($"No service found of type {typeof(T).Name}");

    /// <inheritdoc cref="IServiceResolver{T}.CanResolve"/>
    public static bool CanResolve<T>() where T : class => Slot<T>.Resolver?.CanResolve() ?? false;

    /// <inheritdoc cref="IServiceResolver{T}.Exists"/>
    public static bool Exists<T>() where T : class => Slot<T>.Resolver?.Exists() ?? false;

    /// <summary>The service if it <see cref="Exists{T}"/>, else null.</summary>
    public static T? Find<T>() where T : class => Exists<T>() ? Resolve<T>() : null;

    /// <summary>Ends every service in the order of registration. The application is one, so the game restarts.</summary>
    public static void OnTeardown()
    {
        foreach (var registration in Registrations.Values.ToArray())
            Guard.Raise(registration.Resolver.OnTeardown);
    }

    /// <summary>Appends one line for each registration.</summary>
    public static void LogResolvers(StringBuilder? builder)
    {
        foreach (var (type, registration) in Registrations)
            builder?.Append($"{registration.Resolver.GetType().Name.Split('`')[0]} -> {type.Name}\n");
    }

    /// <summary>Moves the object under the root "Services", where it survives scene loads.</summary>
    public static void PlaceUnderServiceRoot(SceneObject service)
    {
        var root = Runtime.Scenes.FindRoot(ServiceRootName) ?? new SceneObject(ServiceRootName);
        root.KeepAcrossScenes();
        service.SetParent(root);
    }

    /// <summary>Where an editor would withdraw the services that it lends to a scene. The running game has none.</summary>
    public static void DisableEditorResolvers()
    {
    }

    /// <summary>Forgets even the registrations that outlast a teardown.</summary>
    internal static void Clear()
    {
        foreach (var registration in Registrations.Values)
            registration.EmptySlot();
        Registrations.Clear();
    }

    private readonly record struct Registration(IServiceResolver Resolver, Action EmptySlot);

    // A static field for each service type makes a lookup one load instead of a search.
    private static class Slot<T> where T : class
    {
        public static IServiceResolver<T>? Resolver;
    }
}
