namespace Engine;

public static class ComponentExtensions
{
    /// <summary>Instantiates the component's object and returns this component's copy.</summary>
    public static T Instantiate<T>(this T original, SceneObject? parent = null) where T : Component
    {
        // Taken before the copy wakes: its callbacks may add and remove components.
        var copy = Cloner.Copy(original.Owner);
        var counterpart = (T)copy.Components[original.Owner.Components.IndexOf(original)];
        copy.SetParent(parent);
        return counterpart;
    }
}
