using Game.Online.GameServer;

namespace Game.Idle;

/// <summary>Claims the rewards of milestones, which the server holds until then.</summary>
public static class UnitTargetController
{
    /// <summary>Claims for one generator, or for all with a <paramref name="generatorId"/> of 0.</summary>
    public static void ClaimRewards(
        Content content, long generatorId, Action<UnitTargetClaimResults> onSuccess, CallbackDelegate? onError, Action? onCancel)
    {
        var results = new UnitTargetClaimResults { rewardCount = content.PendingUnitTargetRewards };
        var request = NetMsg.Post("idle/claim_unit_target_rewards").Param("content_id", content.id);
        if (generatorId > 0)
            request.Param("generator_id", generatorId);
        IdleControllerQueue.Current.SendWhenReady(request, OnClaimed, onError, onCancel, ignoreCurrencyCheck: false);

        void OnClaimed(Response response)
        {
            content.ResetPendingRewards(generatorId);
            results.Read(response, "unit_target_rewards", () => onSuccess(results));
        }
    }
}
