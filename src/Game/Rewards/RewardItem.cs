using Engine;
using Engine.Authoring;
using Engine.Typography;
using Game.Rewards.Core.Loot;
using Game.Ui;

namespace Game.Rewards;

/// <summary>Stand-in: shows one reward. It knows only the plain kind, by its icon and its number.</summary>
public class RewardItem : Component
{
    [Authored] public WebSprite? icon;
    [Authored] public Text? quantityText;

    public virtual void Set(Reward reward)
    {
        icon?.ImageRef = reward.Resource?.Icon;
        quantityText?.Value = $"{reward.quantity}";
    }
}
