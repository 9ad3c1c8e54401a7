using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>
/// A flat world seen through a camera. What stands on this object is measured in world units, y up; the layer scales and moves
/// its own object to show them, so that the camera's position lies on the object's anchor.
/// </summary>
public sealed class WorldLayer : Visual
{
    /// <summary>Units of the canvas to one of the world.</summary>
    [Authored] public float UnitSize { get; set => Change(ref field, value); } = 1;

    /// <summary>The camera's position, in world units.</summary>
    [Authored] public Vector2 Camera { get; set => Change(ref field, value); }

    /// <summary>Something of the interface that takes the world along by its position: the content of a scroll view.</summary>
    [Authored] public Transform? Follows { get; set => Change(ref field, value); }

    public Vector2 ToScreen(Vector2 world)
    {
        Align();
        return Transform.ToWorld(world);
    }

    protected override void OnEnabled()
    {
        Runtime.Renderer.Worlds.Add(this);
        Align();
    }

    protected override void OnDisabled() => Runtime.Renderer.Worlds.Remove(this);

    /// <summary>The renderer calls this last of all, so that the world is never a frame behind what it follows.</summary>
    internal void Align()
    {
        Transform.Scale = new Vector2(UnitSize);
        Transform.Position = (Follows?.Position ?? default) - Camera * UnitSize;
    }
}
