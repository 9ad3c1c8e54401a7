using Engine.Drawing;

namespace Game.Ui;

/// <summary>Moves a graphic between the material that it shares with others and a copy that may be changed.</summary>
public sealed class MaterialSwapper(Graphic graphicTarget, Material original, Material unique)
{
    public Material OriginalMaterial => original;

    public Material UniqueMaterial => unique;

    public void MakeUnique() => graphicTarget.Material = unique;

    public void MakeOriginal() => graphicTarget.Material = original;
}
