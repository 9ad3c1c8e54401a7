using Game.Rewards.Core.Loot;

namespace Game.Rewards;

/// <summary>A definition whose rewards are not counted in plain whole numbers.</summary>
public interface IRewardQuantityFormatter
{
    string FormatRewardQuantity(Reward reward);
}
