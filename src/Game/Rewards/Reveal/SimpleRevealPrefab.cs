using Engine.Drawing;

namespace Game.Rewards;

/// <summary>Where a <see cref="SimpleRevealAsset"/> puts its pictures.</summary>
public sealed class SimpleRevealPrefab : Component
{
    [Authored(Required = true)] public Image openImage = null!;
    [Authored(Required = true)] public Image closedImage = null!;
}
