/*
 * Charges for units, adds them to the generator and grants a reward for each target reached on the
 * way. Do notes the target index before the units are added and compares it with the index
 * afterwards. Both indexes stay readable for listeners until the object returns to its pool.
 */
namespace Tickwork;

/// <summary>Adds units to a generator and hands on the rewards of the milestones that they pass.</summary>
public class IncrementGeneratorUnitAction(ICurrencyManager currencyManager, IEconomy economy, IRewardManager rewardManager)
    : GrantRewardAction(rewardManager, currencyManager)
{
    public override Type[] dispatchAs { get; } = [typeof(IncrementGeneratorUnitAction)];
    public virtual IGenerator generator { get; protected set; } = null!;

    /// <summary>The number of units.</summary>
    public virtual int value { get; protected set; }

    public virtual int startingUnitTargetIndex { get; protected set; }
    public virtual int finalUnitTargetIndex { get; protected set; }

    protected IEconomy economy { get; } = economy;

    public virtual void Load(IGenerator generator, int value) => (this.generator, this.value) = (generator, value);

    public override void Do()
    {
        // The cost is worked out from the generator as it stands, so this has to precede the added
        // units.
        PayForIncrement();
        // Must be read before the next call, which can move it on; read later, it would equal the
        // final index and no reward would be granted.
        startingUnitTargetIndex = generator.generatorSavedData.generatorUnitTargetHit;
        generator.generatorSavedData.IncrementGeneratorUnit(value, generator.generatorUnitTargetSequence);
        generator.RefreshCache();
        CheckGeneratorUnitTargetHit();
    }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        generator = null!;
        value = startingUnitTargetIndex = finalUnitTargetIndex = 0;
    }

    protected virtual void PayForIncrement() => currencyManager.RemoveCurrencyAmount(
        generator.generatorBalanceData.generatorUnitCurrencyId, economy.GetIncrementGeneratorUnitCost(value, generator, true));

    protected virtual void CheckGeneratorUnitTargetHit()
    {
        finalUnitTargetIndex = generator.generatorSavedData.generatorUnitTargetHit;
        // Going from index 2 to 4 covers targets 2 and 3; the final index itself is left out. With
        // no target reached the range is empty, and a target that is null passes on a null reward
        // id.
        var rewardIds = Enumerable.Range(startingUnitTargetIndex, finalUnitTargetIndex - startingUnitTargetIndex)
            .Select(generator.generatorUnitTargetSequence.GetGeneratorUnitTarget)
            .Select(milestone => milestone?.generatorUnitTargetData.rewardId);
        GrantRewards([.. rewardIds], Random.Next());
    }
}
