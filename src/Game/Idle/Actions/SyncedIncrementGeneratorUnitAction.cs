/*
 * Sends a unit purchase to the server's command queue and then applies it through the base action.
 * CheckGeneratorUnitTargetHit sets the final milestone index, which Do reads after base.Do to
 * count the milestones passed as pending rewards.
 */
using System.Globalization;
using Tickwork;

namespace Game.Idle;

/// <summary>
/// Adds units, and tells the server. The milestones that they pass are paid later, when the player claims them.
/// </summary>
public sealed class SyncedIncrementGeneratorUnitAction(
    ICurrencyManager currencyManager, IEconomy economy, IRewardManager rewardManager)
    : IncrementGeneratorUnitAction(currencyManager, economy, rewardManager)
{
    public override void Do()
    {
        var (queue, serverId) = (IdleControllerQueue.Current, generator.ServerId());
        // The cost is computed before base.Do adds the units, so it is the price at the old count.
        queue.OnIncrementGeneratorUnit(serverId, value, economy.GetIncrementGeneratorUnitCost(value, generator, true));
        base.Do();
        if (finalUnitTargetIndex > startingUnitTargetIndex)
            queue.Content.IncrementPendingRewards(serverId, finalUnitTargetIndex - startingUnitTargetIndex);
    }

    protected override void CheckGeneratorUnitTargetHit()
    {
        finalUnitTargetIndex = generator.generatorSavedData.generatorUnitTargetHit;
        // The final index is excluded: from 2 to 4, events fire for 2 and 3, and Do adds 2 pending
        // rewards.
        for (var index = startingUnitTargetIndex; index < finalUnitTargetIndex; index++)
        {
            TutorialEvents.Fire(
                "unit_target_hit",
                ("generator", generator.generatorData.id),
                ("unit_target_index", index.ToString(CultureInfo.InvariantCulture)));
        }
    }
}
