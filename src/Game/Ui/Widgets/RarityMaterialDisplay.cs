using Engine.Drawing;

namespace Game.Ui;

/// <summary>Gives a graphic the material of a rarity.</summary>
public sealed class RarityMaterialDisplay : Component
{
    [Authored(Required = true)] public Graphic graphic = null!;
    [Authored(Required = true)] public RarityMaterialConfig config = null!;

    /// <summary>What is written on the graphic, and so needs a colour that can be read on it.</summary>
    [Authored] public Graphic[] lettering = [];

    public void Set(int rarity)
    {
        graphic.Material = config.GetMaterial(rarity);
        foreach (var label in lettering)
            label.Color = config.GetTextColor(rarity) ?? label.Color;
    }
}
