using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>Draws an object and all below it as one picture through a material.</summary>
public sealed class MaterialGroup : Visual, IShaded
{
    [Authored] public Material? Material { get; set => Change(ref field, value); }

    /// <summary>The next group above, as the draw list last found it.</summary>
    internal MaterialGroup? Outer { get; set; }

    /// <summary>The mask that its object is in, as the draw list last found it.</summary>
    internal Mask? Mask { get; set; }

    /// <summary>
    /// The group that applies: of this one and those around it inside <paramref name="within"/>, the outermost whose material
    /// has an effect.
    /// </summary>
    internal MaterialGroup? OutermostActive(MaterialGroup? within) =>
        this == within ? null : Outer?.OutermostActive(within) ?? (Material is { IsPlain: false } ? this : null);
}
