using Game.Framework;
using Game.Idle;

namespace Game.Rewards;

/// <summary>Stand-in: claims the rewards of milestones, without showing them.</summary>
public static class ZinnowRewardMoment
{
    public static void Show(Content content, long generatorId, Action? next, bool wait) =>
        UnitTargetController.ClaimRewards(content, generatorId, _ => next?.Invoke(), ErrorLogger.HandleError, null);
}
