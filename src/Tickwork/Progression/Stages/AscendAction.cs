/*
 * Carries out an ascension in a fixed order: rewards, reset of the saved progress, end of the
 * stage, step to the next position, load of the stage there. Load must run while the content has a
 * current stage, and the steps up to EndStage need that stage to be there still. The result is
 * left in nextStage.
 */
namespace Tickwork;

/// <summary>Rewards, resets and ends the current stage and loads the next one. Beginning that is left to the host.</summary>
public class AscendAction(
    ILoaderService loaderService,
    IStaticDataManager staticDataManager,
    IRewardManager rewardManager,
    IEconomy economy,
    ICurrencyManager currencyManager) : GrantRewardAction(rewardManager, currencyManager)
{
    public override Type[] dispatchAs { get; } = [typeof(AscendAction)];
    public virtual IContent content { get; protected set; } = null!;

    /// <summary>Null when the content has no position left.</summary>
    public virtual IStage? nextStage { get; protected set; }

    public virtual string ascendedStageId { get; protected set; } = null!;

    protected ILoaderService loaderService { get; } = loaderService;

    private IStage CurrentStage =>
        content.currentStage ?? throw new InvalidOperationException($"{content.contentData.id} has no stage to ascend from.");

    public virtual void Load(IContent content)
    {
        this.content = content;
        // Kept apart, because the content no longer has this stage as its current one after
        // EndStage.
        ascendedStageId = CurrentStage.stageData.id;
    }

    public override void Do()
    {
        if (!string.IsNullOrEmpty(CurrentStage.stageData.ascensionRewardId))
            GrantRewards();
        AscendCurrentStage();
        EndCurrentStage();
    }

    public override void OnReturnToPool()
    {
        base.OnReturnToPool();
        (content, nextStage, ascendedStageId) = (null!, null, null!);
    }

    protected virtual void GrantRewards()
    {
        // Failing here leaves the stage as it is, rather than have the player ascend for nothing.
        var record = staticDataManager.GetData<AscensionRewardData>(CurrentStage.stageData.ascensionRewardId ?? "")
            ?? throw new RewardException($"The stage {ascendedStageId} cannot be ascended without the record of its rewards.");

        // The power is taken before the Ascend calls change the records of the generators and the
        // stage.
        var power = economy.GetAscensionPower(CurrentStage, true);
        // TakeWhile stops at the first group not reached, and the last one taken counts alone. For
        // requirements 0, 10 and 100 and a power of 50 the rewards are those of the 10 group;
        // below the first requirement there are none.
        var reached = record.ascensionRewardGroups.TakeWhile(group => group.ascendPowerRequired <= power);
        GrantRewards(reached.Select(group => group.rewardIds).LastOrDefault([]), Random.Next());
    }

    protected virtual void AscendCurrentStage()
    {
        foreach (var generator in CurrentStage.generators)
            generator.generatorSavedData.Ascend();
        CurrentStage.stageSavedData.Ascend();
    }

    protected virtual void EndCurrentStage()
    {
        content.EndStage();
        // Moves the saved position, so it has to come before LoadStage, which reads it.
        content.contentSavedData.IncrementPlaythrough(content.contentData);
        if (content.contentSavedData.currentStageIndex >= 0)
            nextStage = loaderService.LoadStage(content.contentData);
    }
}
