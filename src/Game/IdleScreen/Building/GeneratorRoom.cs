namespace Game.IdleScreen;

/// <summary>The root of a room's template: says where people stand in it.</summary>
public sealed class GeneratorRoom : Component
{
    /// <summary>The layer between the room's light and its foreground.</summary>
    [Authored(Required = true)] public SceneObject people = null!;

    /// <summary>Where the feet of its agents go, in their order.</summary>
    [Authored] public Transform[] places = [];
}
