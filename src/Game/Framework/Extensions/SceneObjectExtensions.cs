namespace Game.Framework;

/// <summary>Changes to an object that its components should see only when they are complete.</summary>
public static class SceneObjectExtensions
{
    /// <summary>Switches the object off for the length of a <c>using</c> block.</summary>
    public static SceneObjectDeactivateSection Deactivate(this SceneObject owner) => new(owner);

    /// <summary>Adds a component and lets <paramref name="action"/> set it up before it is created.</summary>
    public static T AddComponent<T>(this SceneObject owner, Action<T>? action) where T : Component, new()
    {
        using var section = owner.Deactivate();
        var component = owner.Add<T>();
        action?.Invoke(component);
        return component;
    }
}

/// <summary>Keeps an object switched off until it is disposed, then puts the switch back as it was.</summary>
public sealed class SceneObjectDeactivateSection : IDisposable
{
    private readonly SceneObject _owner;
    private readonly bool _oldState;

    public SceneObjectDeactivateSection(SceneObject owner)
    {
        (_owner, _oldState) = (owner, owner.ActiveSelf);
        owner.ActiveSelf = false;
    }

    public void Dispose() => _owner.ActiveSelf = _oldState;
}
