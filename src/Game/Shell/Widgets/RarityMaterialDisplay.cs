using Engine;
using Engine.Authoring;
using Engine.Drawing;

namespace Game.Shell;

/// <summary>Gives a graphic the material of a rarity.</summary>
public sealed class RarityMaterialDisplay : Component
{
    [Authored(Required = true)] public Graphic graphic = null!;
    [Authored(Required = true)] public RarityMaterialConfig config = null!;

    public void Set(int rarity) => graphic.Material = config.GetMaterial(rarity);
}
