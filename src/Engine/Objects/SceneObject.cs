namespace Engine;

/// <summary>A named rectangle in a tree. All it does, it does through its components.</summary>
public sealed partial class SceneObject : IDestroyable
{
    // Replaced, never changed: whoever walks it may call code that adds and removes components.
    private Component[] _components = [];
    private bool _activeSelf = true;
    private bool _isBeingDestroyed;

    /// <summary>Makes an active object under <paramref name="parent"/>, or at the root of the active scene.</summary>
    public SceneObject(string name, SceneObject? parent = null)
        : this(name, parent, parent is null ? Runtime.Scenes.Active : null) { }

    private SceneObject(string name, SceneObject? parent, Scene? scene)
    {
        ObjectDisposedException.ThrowIf(parent is { IsDestroyed: true }, parent!);
        Name = name;
        Transform = new Transform(this);
        MoveTo(parent, scene);
    }

    public string Name { get; set; }

    public Transform Transform { get; }

    /// <summary>A number that the game may sort objects by. The engine does not read it.</summary>
    public int Layer { get; set; }

    /// <summary>The object's own switch. Creation, enabling and disabling of all below it happen inside the setter.</summary>
    public bool ActiveSelf
    {
        get => _activeSelf;
        set
        {
            if (value == _activeSelf)
                return;

            _activeSelf = value;
            Activation.Refresh([this]);
            Parent?.Notify(Hook.ChildrenChanged);
        }
    }

    /// <summary>True in a scene, while it and everything above it is switched on.</summary>
    public bool IsActive { get; internal set; }

    public bool IsDestroyed { get; private set; }

    public ReadOnlySpan<Component> Components => _components;

    internal bool ShouldBeActive => _activeSelf && !_isBeingDestroyed && (Parent?.IsActive ?? _scene is not null);

    /// <summary>
    /// An object that belongs to no scene. It can be built at leisure: nothing in it wakes until it is given a place.
    /// </summary>
    public static SceneObject Detached(string name) => new(name, null, null);

    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type, nonPublic: true)!);

    /// <summary>Adds a component that was made by hand, so that its fields are set before it is created.</summary>
    public T Add<T>(T component) where T : Component => (T)Attach(component);

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component that is a <typeparamref name="T"/>, which may be a base class or an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    /// <summary>The component on this object or the nearest one above it, active or not.</summary>
    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <summary>The component on this object or the first one below it, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class =>
        GetAllInChildren<T>(includeInactive).FirstOrDefault();

    public IEnumerable<T> GetAllInChildren<T>(bool includeInactive = false) where T : class =>
        Walk(includeInactive).SelectMany(found => found._components.OfType<T>());

    /// <summary>
    /// A deep copy with the authored fields of all components. References to things inside the original lead to their copies.
    /// It goes under <paramref name="parent"/> with the original's local placement, or to the root of the active scene.
    /// </summary>
    public SceneObject Instantiate(SceneObject? parent = null)
    {
        var copy = Cloner.Copy(this);
        copy.SetParent(parent);
        return copy;
    }

    public void Destroy() => Runtime.LifeCycle.Condemn(this);

    public void DestroyNow()
    {
        if (_isBeingDestroyed)
            return;

        // All are disabled before the first is destroyed, and all still know their path while they are.
        _isBeingDestroyed = true;
        Activation.Refresh([this]);
        DestroyComponentsDownwards();
        MoveTo(null, null);
        foreach (var each in Walk(includeInactive: true))
            each.IsDestroyed = each._isBeingDestroyed = true;
    }

    public override string ToString() => Path;

    internal void Forget(Component component) => _components = Array.FindAll(_components, other => other != component);

    internal void Notify(Hook hook)
    {
        foreach (var component in _components)
        {
            if (component.IsRunning)
                component.Call(hook);
        }
    }

    private void DestroyComponentsDownwards()
    {
        _isBeingDestroyed = true;
        foreach (var component in _components)
            component.DestroyNow();

        // A callback may take a child to safety, as one does that gives its cells back to a pool.
        foreach (var child in _children.ToArray())
        {
            if (child.Parent == this)
                child.DestroyComponentsDownwards();
        }
    }

    private Component Attach(Component component)
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        if (component.Owner is not null)
            throw new InvalidOperationException($"{component} cannot be added to {this} as well.");

        component.Owner = this;
        _components = [.. _components, component];
        component.Create();
        component.Reconcile();
        return component;
    }
}
