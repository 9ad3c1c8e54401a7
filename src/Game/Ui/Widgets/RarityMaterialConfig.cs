using Engine.Drawing;

namespace Game.Ui;

/// <summary>A material for each rarity, from the commonest on. The last serves for all that are rarer.</summary>
public sealed class RarityMaterialConfig : DataAsset
{
    [Authored(Required = true)] public Material[] rarityMaterials = [];
    [Authored] public Color[] textColors = [];

    public Material GetMaterial(int rarity) => rarityMaterials[Math.Clamp(rarity, 0, rarityMaterials.Length - 1)];

    public Color? GetTextColor(int rarity) => textColors is [] ? null : textColors[Math.Clamp(rarity, 0, textColors.Length - 1)];

    protected override void OnLoaded()
    {
        if (rarityMaterials is [])
            throw new FormatException("Expected at least one material.");
    }
}
