using Engine.Drawing;

namespace Game.Live;

/// <summary>
/// The camera of a plot point. It shows the world layer of its object from a camera angle. A window narrower than
/// <see cref="minAspect"/> keeps the authored width in view, and a wider one the authored height.
/// </summary>
public sealed class PlotPointFovCam : Component
{
    [Authored] public Vector2 minAspect = new(16, 9);
    [Authored(Required = true)] private WorldLayer _world = null!;

    public void LookThrough(Transform angle)
    {
        _world.Camera = angle.LocalPosition;
        _world.UnitSize = 1 / angle.Scale.X;
    }

    protected override void OnCreated()
    {
        // A canvas always shows all of its reference size.
        var height = Canvas.ReferenceScreen.Y;
        Owner.GetInParents<Canvas>()?.ReferenceSize = new Vector2(height * minAspect.X / minAspect.Y, height);
    }
}
