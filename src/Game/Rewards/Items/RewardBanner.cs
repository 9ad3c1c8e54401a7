using Engine.Drawing;

namespace Game.Rewards;

/// <summary>The parts that mark a <see cref="BannerableRewardItem"/> as new. Some lie behind the item, some before it.</summary>
public sealed class RewardBanner : Component
{
    [Authored(Required = true)] public Graphic BannerHalo = null!;
    [Authored(Required = true)] public Graphic BannerIcon = null!;
    [Authored(Required = true)] public Text BannerText = null!;
    [Authored(Required = true)] public Graphic Sunburst = null!;
}
