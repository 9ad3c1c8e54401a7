/*
 * Shows one event threshold as its caller judges it: Set takes the reward and a flag for whether
 * it is met, and does not compare it with the score itself.
 */
using Engine.Drawing;
using Game.Idle;
using Game.Online.Platform.Events;
using Game.Rewards;

namespace Game.Live;

/// <summary>One threshold of an event: its score, its prize, and whether it is reached.</summary>
public sealed class EventThresholdDisplay : Component
{
    [Authored(Required = true)] public Graphic markerBackground = null!;
    [Authored(Required = true)] public Graphic markerCheck = null!;
    [Authored] public Material? fullMaterial;
    [Authored] public Material? emptyMaterial;
    [Authored(Required = true)] public Text amountText = null!;
    [Authored(Required = true)] public RewardItem rewardDisplay = null!;

    public void Set(EventReward reward, bool met)
    {
        markerBackground.Material = met ? fullMaterial : emptyMaterial;
        markerCheck.Alpha = met ? 1 : 0;
        // The lower bound of the reward is the score that reaches it.
        amountText.Value = Util.ToIdleCurrencyString(reward.min);
        rewardDisplay.Set(reward);
    }
}
