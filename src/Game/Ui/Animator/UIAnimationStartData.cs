/*
 * Records the targets' values on construction, so it must be built before a state first moves
 * them. A missing target gives a neutral value, such as scale One or alpha 1, and is skipped by
 * Restore. A graphic's material is also copied here, and the swapper holds both.
 */
using Engine.Drawing;

namespace Game.Ui;

/// <summary>The values at rest: what an animator's targets had before it first moved them.</summary>
public sealed class UIAnimationStartData(Transform? rect, Graphic? graphic, CanvasGroup? group)
{
    public Vector2 startPos { get; } = rect?.Position ?? Vector2.Zero;
    public Vector2 startScale { get; } = rect?.Scale ?? Vector2.One;
    public float startRotation { get; } = rect?.Rotation ?? 0;
    public Color startColor { get; } = graphic?.Color ?? Color.White;
    public float startCanvasGroupAlpha { get; } = group?.Alpha ?? 1;

    /// <summary>Null unless there is a graphic with a material.</summary>
    public MaterialSwapper? materialSwapper { get; } = SwapperOf(graphic);

    public void Restore()
    {
        rect?.Position = startPos;
        rect?.Scale = startScale;
        rect?.Rotation = startRotation;
        graphic?.Color = startColor;
        group?.Alpha = startCanvasGroupAlpha;
        materialSwapper?.MakeOriginal();
    }

    private static MaterialSwapper? SwapperOf(Graphic? graphic)
    {
        if (graphic?.Material is not { } shared)
            return null;

        // Material channels write to this copy, so that other graphics with the shared material
        // keep their look.
        var copy = shared.Copy();
        copy.Name = $"(Animator:{graphic.Owner.Name}){shared.Name}";
        return new MaterialSwapper(graphic, shared, copy);
    }
}
