using Engine.Drawing;

namespace Game.Collection;

/// <summary>Draws its object so many places in front of a canvas, whatever order that was given.</summary>
public sealed class CanvasSortOrderOffset : Component
{
    [Authored(Required = true)] private Canvas _parentCanvas = null!;
    [Authored] public int offset;

    protected override void OnFirstFrame()
    {
        var canvas = Owner.GetOrAdd<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortOrder = _parentCanvas.SortOrder + offset;
    }
}
